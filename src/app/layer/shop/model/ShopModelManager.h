// What an offer looks like on its card and in the confirmation. Each picture is centred on its position; there is none
// for an offer without a look of its own.
#pragma once

#include <memory>

class Node;
class ShopItemData;

namespace ShopModelManager {

std::shared_ptr<Node> getShopItemNodeBy(const ShopItemData& data);
std::shared_ptr<Node> getShopBigItemNodeBy(const ShopItemData& data);
std::shared_ptr<Node> getDoubleBoxPiece();

} // namespace ShopModelManager

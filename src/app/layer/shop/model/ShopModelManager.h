// The picture of an offer for its card and for the confirmation, centered on its position; null if it has none.
#pragma once

#include <memory>

class Node;
class ShopItemData;

namespace ShopModelManager {

std::shared_ptr<Node> getShopItemNodeBy(const ShopItemData& data);
std::shared_ptr<Node> getShopBigItemNodeBy(const ShopItemData& data);
std::shared_ptr<Node> getDoubleBoxPiece();

} // namespace ShopModelManager

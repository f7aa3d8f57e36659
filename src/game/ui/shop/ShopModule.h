// Purchases from any screen. This asks the server and handles the answer exactly once, even if the screen has been
// closed meanwhile, so no screen needs to listen to GC_BUY_ITEM.
//
//     G_ShopModule::Buy({.pageType = offer.pageType, .id = offer.shopId, .number = 1});
#pragma once

#include <functional>

#include "app/messages_cn/shop/ShopMessages.h"

struct GC_GET_BOX_REWARD;

namespace G_ShopModule {

// False while an earlier purchase is still waiting for its answer: nothing has been sent then.
bool Buy(const CG_BUY_ITEM& order, std::function<void()> onAnswered = {});
// Gems replace missing tokens.
bool Buy(const CG_BUY_ITEM_WITH_GEMS& order, std::function<void()> onAnswered = {});

// Asks for the list, which DataManager then holds.
void Refresh(std::function<void()> onList = {});
void SetSource(const GC_SHOPPING_ITEMS& list);

// Marks as owned what a box from the trophy road has brought.
void CheckPackageItemOwned(const GC_GET_BOX_REWARD& grant);

} // namespace G_ShopModule

#include "app/utility/Purchase.h"

#include "app/manager/GameManager.h"
#include "game/ui/shop/ShopModule.h"

void buyItem(int id) {
    const auto finish = [] { GameManager::setBusyForInvite(false); };
    if (G_ShopModule::Buy(CG_BUY_ITEM{.id = id, .number = 1}, finish)) GameManager::setBusyForInvite(true);
}

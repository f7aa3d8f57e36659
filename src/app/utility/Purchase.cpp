#include "app/utility/Purchase.h"

#include "app/manager/GameManager.h"
#include "game/ui/shop/ShopModule.h"

void buyItem(int id) {
    if (G_ShopModule::Buy(CG_BUY_ITEM{.id = id, .number = 1}, [] { GameManager::setBusyForInvite(false); }))
        GameManager::setBusyForInvite(true);
}

#include "app/utility/Purchase.h"

#include "app/manager/GameManager.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/AskServer.h"

void buyItem(int id) {
    const auto finish = [] { GameManager::setBusyForInvite(false); };
    if (askServer<GC_BUY_ITEM>(CG_BUY_ITEM{.id = id, .number = 1}, finish, {.onGivenUp = finish}))
        GameManager::setBusyForInvite(true);
}

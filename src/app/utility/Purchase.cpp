#include "app/utility/Purchase.h"

#include "app/layer/LoadingSign.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/shop/ShopMessages.h"

void buyItem(int id) {
    GameManager::setBusyForInvite(true);
    LoadingSign::show();
    SendCG_BUY_ITEM({.id = id, .number = 1});
}

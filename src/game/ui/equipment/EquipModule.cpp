#include "game/ui/equipment/EquipModule.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/utility/UserInfo.h"

void EquipModule::GetList() {
    _owned.clear();
    _page = 0;
    _pages = EventManager::addEventListener<GC_GET_USER_EQUIP_LIST>(this, &EquipModule::_OnReceiveList);
    SendCG_GET_USER_EQUIP_LIST({.page = _page});
}

void EquipModule::_OnReceiveList(const GC_GET_USER_EQUIP_LIST& reply) {
    UserInfo::setOre(reply.soul);
    _owned.insert(_owned.end(), reply.userEquip.begin(), reply.userEquip.end());
    if (++_page < reply.totlePage) return SendCG_GET_USER_EQUIP_LIST({.page = _page});
    _pages.disconnect();
    if (const auto callback = _onListComplete) callback();
}

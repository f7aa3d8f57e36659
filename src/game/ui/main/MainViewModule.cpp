#include "game/ui/main/MainViewModule.h"

#include "app/events/LobbyEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Modules.h"
#include "game/GameDefined.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/Globe.h"

MainViewModule& MainViewModule::get() { return Modules::get<MainViewModule>(); }

void MainViewModule::OnReceiveLogin(const GC_REQUEST_LOGIN& reply) {
    UserInfo::setIsValidate(reply.isValidate == 1);
    UserInfo::setSex(reply.userInfo.sex);
    _validateFailCount = reply.idValFailCount;
    _team.Reset();
    _redStates.clear();
}

void MainViewModule::SetRedTips(int type, bool light) {
    _redStates[type] = light;
    EventManager::dispatchEvent(MainMapRedTips{.type = type, .light = light});
}

void MainViewModule::_OnReceiveEequipState() {
    const auto* equipment = Globe::get<EquipModule>();
    const bool light = equipment && equipment->CheckRedTips();
    if (_redStates[G_GameDefined::TriggerTypes::Equip] != light) SetRedTips(G_GameDefined::TriggerTypes::Equip, light);
}

#include "game/ui/main/MainViewModule.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/result/main/MainResultManager.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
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
    // The server pays what an interrupted run has earned before this reply or soon after it.
    seenLevel = MainResultManager::getInstance().levelBefore().value_or(UserInfo::getLevel());
}

void MainViewModule::OnEnter() {
    _comments = EventManager::addEventListener<GC_SEND_BARRAGE>(&_barrage, &BarrageFeed::Push);
}

// The view is built while the previous scene is still running, so the invitation waits for the first frame.
void MainViewModule::OnUpdate(float /*dt*/) { OfferValidation(); }

void MainViewModule::OnExit() { _comments.disconnect(); }

bool MainViewModule::checkUnlockState(int matchTimes, bool quiet) const {
    const bool isLocked = UserInfo::getmatchTimes() < matchTimes;
    if (isLocked && !quiet) Toast::show({"UnlockedByMatches", {matchTimes}});
    return isLocked;
}

void MainViewModule::SetRedTips(int type, bool light) {
    _redStates[type] = light;
    EventManager::dispatchEvent(MainMapRedTips{.type = type, .light = light});
}

void MainViewModule::_OnReceiveEequipState() {
    const auto* equipment = Globe::get<EquipModule>();
    _UpdateRedTips(G_GameDefined::TriggerTypes::Equip, equipment && equipment->CheckRedTips());
}

void MainViewModule::_OnReceiveSkinState() {
    const SkinDataManager& heroes = SkinDataManager::getInstance();
    _UpdateRedTips(G_GameDefined::TriggerTypes::Skin, heroes.GetNewCount() > 0 || heroes.CheckHeroUnLockOrUp());
}

void MainViewModule::_UpdateRedTips(int type, bool light) {
    if (_redStates[type] != light) SetRedTips(type, light);
}

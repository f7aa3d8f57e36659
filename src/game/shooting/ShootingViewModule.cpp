#include "game/shooting/ShootingViewModule.h"

#include "app/events/LinkEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/MessageJson.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/debug/KestDebug.h"
#include "game/shooting/ShootingReplies.h"
#include "game/shooting/ShootingView.h"
#include "game/ui/Announcements.h"
#include "game/ui/main/ViewManager.h"

ShootingViewModule& G_ShootingVM() { return Modules::get<ShootingViewModule>(); }

void ShootingViewModule::Open() {
    OnEnter();
    SendGetInfo();
}

void ShootingViewModule::OnEnter() {
    if (std::exchange(_isEntered, true)) return;
    _events += EventManager::addEventListener<GC_GET_RODEO_INFO_MESSAGE>(this, &ShootingViewModule::_OnReceiveInfo);
    _events += EventManager::addEventListener<ASK_ANEW>([] { SendCG_GET_RODEO_INFO_MESSAGE(); });
}

void ShootingViewModule::OnExit() {
    _isEntered = false;
    _events.clear();
}

void ShootingViewModule::SendGetInfo() {
    logInfo("[ShootingViewModule] asks for the range");
    askServer<GC_GET_RODEO_INFO_MESSAGE>(CG_GET_RODEO_INFO_MESSAGE{}, [] {}, {.onGivenUp = [this] {
                                             if (!_inGame) OnExit();
                                         }});
}

void ShootingViewModule::_OnReceiveInfo(const GC_GET_RODEO_INFO_MESSAGE& info) {
    if (!_inGame && Announcements::isInMatch()) return OnExit(); // a match has begun meanwhile
    KestDebug::WriteTabelToFile(MessageJson::toJson(info), "ShootingInfo");
    _shopVM.SetSource(info);
    _buyTimesPrice = info.timesCost;
    leftTimes.set(info.leftTimes + info.free);
    if (!std::exchange(_inGame, true)) G_ViewManager::Push(ShootingView::Create());
}

void ShootingViewModule::SendGameStart() {
    logInfo("[ShootingViewModule] asks for a duel");
    _game.Settle();
    const auto onReply = [this, request = ++_startRequest](const GC_RODEO_START_MESSAGE& reply) {
        KestDebug::WriteTabelToFile(MessageJson::toJson(reply), "ShootingStart");
        // A late reply is ignored, because the server sends the same duel again next time.
        if (request == _startRequest) EventManager::dispatchEvent(SHOOT_START{.begun = OnReceiveGameStart(reply)});
    };
    const auto onGivenUp = [this] {
        ++_startRequest;
        EventManager::dispatchEvent(SHOOT_START{.begun = false});
    };
    askServer<GC_RODEO_START_MESSAGE>(CG_RODEO_START_MESSAGE{}, onReply, {.onGivenUp = onGivenUp});
}

bool ShootingViewModule::OnReceiveGameStart(GC_RODEO_START_MESSAGE reply) {
    if (ShootingReplies::IsRefused(reply, "no duel")) return false;
    reply.leftTimes += std::max(0, reply.freeTimes);
    leftTimes.set(reply.leftTimes);
    if (_game._OnReceiveGameStart(reply)) return true;
    logError("[ShootingViewModule] a duel with {} levels can't be played", reply.rodeoInfos.size());
    Toast::show("ShootingNoDuel");
    return false;
}

void ShootingViewModule::SendBuyTimes(int times) {
    logInfo("[ShootingViewModule] buys {} tries", times);
    askServer<GC_BUY_RODEO_TIMES_MESSAGE>(CG_BUY_RODEO_TIMES_MESSAGE{.buyTimes = times},
                                          [this](const auto& reply) { _OnReceiveBuyTimes(reply); });
}

void ShootingViewModule::_OnReceiveBuyTimes(const GC_BUY_RODEO_TIMES_MESSAGE& reply) {
    KestDebug::WriteTabelToFile(MessageJson::toJson(reply), "ShootingBuyGameTimes");
    if (ShootingReplies::IsRefused(reply, "no tries")) return;
    leftTimes.set(reply.leftTimes);
    bought.emit();
}

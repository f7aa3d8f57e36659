#include "game/ui/main/MainViewDeprecated.h"

#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/utility/Sound.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "game/ClientConfig.h"
#include "game/MatchEntry.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/RewardDialog.h"
#include "game/ui/dialog/real/RealNameRewards.h"
#include "game/ui/fight/MainController.h"
#include "game/ui/main/CCYBar.h"
#include "game/ui/main/JoystickDialog.h"
#include "game/ui/main/MainMatchingBox.h"
#include "game/ui/main/MainMenu.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ViewManager.h"

namespace {
// Above the screens that the view holds.
constexpr int MatchingBoxZ = 100;
constexpr int TouchMaskZ = 101;

constexpr int MailBox = 0;
constexpr int RealNameBox = 1;

std::string_view mainPurse() { return G_ClientConfig::IsCanPay() ? "main" : "luck_draw"; }

// Either dialog credits what it shows.
void showReward(const GC_GET_REWARD& message) {
    G_HideLoadSign();
    if (message.boxType == RealNameBox) return Popup::Enqueue(RealNameRewards::Create(message));
    if (message.boxType != MailBox) return;
    RewardDialogData data;
    for (const record::Reward& reward : message.rewards) {
        data.rewards.push_back({.itemType = reward.itemType, .id = reward.id, .count = reward.count});
    }
    Popup::Enqueue(RewardDialog::Create(std::move(data)));
}
} // namespace

void MainViewDeprecated::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    G_ViewManager::SetMainView(*Root());
    AddEventListener();
    Add(MainController::Create());
    Add(MainMenu::Create());
    const auto purse = Add(CCYBar::Create());
    const auto showPurse = [purse = purse.get()](const CCY_BAR_TYPE& layout) {
        purse->ShowType(layout.type == "main" ? mainPurse() : layout.type);
    };
    showPurse({"main"});
    Listen<CCY_BAR_TYPE>(showPurse);
    // The view is built while the scene before is still running.
    Root()->after(0, [] {
        playMusic("music_cn/music_background_main.wav", true);
        MainViewModule::get().OfferValidation();
    });
}

void MainViewDeprecated::OnExitContext() {
    ViewContext::OnExitContext();
    G_ViewManager::OnExit();
    stopMusic();
}

void MainViewDeprecated::AddEventListener() {
    Listen<GC_YOU_ARE_MATCHING>([this] { _OnMatching(); });
    Listen<GC_MATCH_TIME_OUT>([] { Toast::show("SearchingTimeOut"); });
    Listen<GC_MATCH_OVER_TIME>([] { Toast::show("MatchRefused"); });
    Listen<GC_BATTLE_KEY>([](const GC_BATTLE_KEY& key) { MatchEntry::ConnectBattleLink(key); });
    Listen<BATTLE_CONNECT_SUCCESS>([] { NetworkManager::SendCheckBattleKey(); });
    Listen<BATTLE_CONNECT_FAIL>([] { logError("[MainViewDeprecated] the battle link could not be opened"); });
    Listen<GC_SWITCH_TO_BATTLE_GROUND>(this, &MainViewDeprecated::_OnSwitchToBattle);
    Listen<GC_GET_REWARD>(&showReward);
    // A search may have begun or ended, and its match started, while the link was down.
    Listen<GC_RECONNECT>([](const GC_RECONNECT& reply) {
        if (reply.success == 1) SendCG_MATCHING_STATE();
    });
    Listen<MAIN_VIEW_TRANSFER>([this](const MAIN_VIEW_TRANSFER& event) { _OnTransfer(event.isTaransfer); });
}

void MainViewDeprecated::_OnMatching() {
    if (_matchingBox) return Toast::show("进入游戏中……");
    _matchingBox = Add(MainMatchingBox::Create(), MatchingBoxZ);
}

void MainViewDeprecated::_OnSwitchToBattle(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    // After a reconnect the server may tell it twice in one frame.
    if (Director::isReplacingScene()) return;
    if (MatchEntry::Enter(match)) return SendCG_LEAVE_SCENE();
    if (_matchingBox) _matchingBox->removeFromParent();
    Toast::show("MatchRefused");
}

void MainViewDeprecated::_OnTransfer(bool isTaransfer) {
    if (isTaransfer == static_cast<bool>(_touchMask)) return;
    if (!isTaransfer) return _touchMask->removeFromParent();
    const auto mask = Add(JoystickDialog::Creater(), TouchMaskZ);
    mask->registerEndEventHandler([] { Toast::show("正在传送中..."); });
    _touchMask = mask;
}

#include "game/ui/main/MainViewDeprecated.h"

#include "app/events/InventoryEvents.h"
#include "app/events/LinkEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/events/ShopEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/luckdraw/data/LuckDrawDataManager.h"
#include "app/layer/mail/MailLayer.h"
#include "app/layer/promotion/PromotionDataManager.h"
#include "app/layer/result/main/MainResultManager.h"
#include "app/layer/task/TaskDataManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/box/BoxMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/scenes/LoadGameScene.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "game/ClientConfig.h"
#include "game/GameDefined.h"
#include "game/guide/GuideInfomationBar.h"
#include "game/guide/GuideLayerView.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/guide/GuideUnLockDialog.h"
#include "game/scenes/MatchEntry.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/Popup.h"
#include "game/ui/barrage/BarrageArea.h"
#include "game/ui/bubble/ChatBubbleView.h"
#include "game/ui/dialog/real/RealNameRewards.h"
#include "game/ui/fight/MainController.h"
#include "game/ui/main/CCYBar.h"
#include "game/ui/main/JoystickDialog.h"
#include "game/ui/main/LobbyReplies.h"
#include "game/ui/main/MainMatchingBox.h"
#include "game/ui/main/MainMenu.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/PowerRiseToast.h"
#include "game/ui/main/TreasureBox.h"
#include "game/ui/main/ViewManager.h"
#include "game/utility/SceneRoots.h"

namespace {
// Above the screens that the view holds.
constexpr int MatchingBoxZ = 100;
constexpr int TouchMaskZ = 101;

constexpr int MailBox = 0;
constexpr int RealNameBox = 1;

std::string_view mainPurse() { return G_ClientConfig::IsCanPay() ? "main" : "luck_draw"; }

void showReward(const GC_GET_REWARD& message) {
    LoadingSign::hide();
    if (message.boxType == MailBox) return LobbyReplies::showReward(message);
    if (message.boxType != RealNameBox) return;
    if (message.success == 0) return Toast::show(LocalText(message.msg));
    Popup::Enqueue(RealNameRewards::Create());
}

// Notes in the guide record that the first battle is over.
void noteFirstBattle() {
    constexpr std::string_view Flag = "isFirstPvpEnd";
    const auto& guide = MainViewModule::get().getNewGuide();
    if (DataManager::getBattleType() != G_GameDefined::GameTypes::S_Sports || !guide || (*guide)[Flag].asInt() != 1)
        return;
    GuideLayerViewData::sendUpdateNewGuide(Json(*guide).set(Flag, 2));
}

void showUnlocked() { Popup::Enqueue(GuideUnLockDialog::Create(UserInfo::getmatchTimes())); }
} // namespace

void MainViewDeprecated::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    MainViewModule::get().OnEnter();
    G_ViewManager::SetMainView(*Root());
    AddEventListener();
    _ListenForGuides();
    noteFirstBattle();
    _AddStandingParts();
    Random::seedFromClock();
    // The view is built while the previous scene is still running.
    Root()->after(0, [] { playMusic("music_cn/music_background_main.wav", true); });
    Root()->scheduleUpdate([](float dt) { MainViewModule::get().OnUpdate(dt); });
    _StartStepGuide();
    SendCG_MAIL_LIST();
    TaskDataManager::getInstance().ask();
    PromotionDataManager::ask();
    LuckDrawDataManager::getInstance().AskForRest();
    G_ShootingVM().Game().Settle();
    if (DataManager::roleList().roleList.empty()) SendCG_GET_ROLE_LIST();
    Root()->every(1, &MainViewDeprecated::_TellNewLevel);
    if (MainViewModule::get().errand)
        Root()->after(0.5f, [] { std::exchange(MainViewModule::get().errand, nullptr)(); });
}

// The player may also reach a level in a fight, where nothing tells about it. The notice waits until all dialogs are
// closed, since it would cover their titles.
void MainViewDeprecated::_TellNewLevel() {
    if (Popup::IsAnyShown()) return;
    const int level = UserInfo::getLevel();
    const int seen = std::exchange(MainViewModule::get().seenLevel, level);
    if (seen > 0 && level > seen) Toast::show({"LevelReached", {level}});
    MainResultManager::getInstance().dropLevelUp();
}

void MainViewDeprecated::_AddStandingParts() {
    Add(MainController::Create());
    Add(ChatBubbleView::Create());
    Add(MainMenu::Create());
    Add(BarrageArea::Create());
    G_Utility::AddToScene(BarrageAreaAward::Create());
    const auto purse = Add(CCYBar::Create());
    const auto showPurse = [purse = purse.get()](const CCY_BAR_TYPE& layout) {
        purse->ShowType(layout.type == "main" ? mainPurse() : layout.type);
    };
    showPurse({"main"});
    Listen<CCY_BAR_TYPE>(showPurse);
}

void MainViewDeprecated::Spectate() {
    Director::replaceScene(LoadGameScene::create(LoadGameScene::Target::SpectateScene));
}

void MainViewDeprecated::OnExitContext() {
    ViewContext::OnExitContext();
    MainViewModule::get().OnExit();
    stopMusic();
}

void MainViewDeprecated::AddEventListener() {
    Listen<GC_YOU_ARE_MATCHING>([this] { _OnMatching(); });
    Listen<GC_MATCH_TIME_OUT>([] { Toast::show("SearchingTimeOut"); });
    Listen<GC_MATCH_OVER_TIME>([](const GC_MATCH_OVER_TIME& refusal) {
        Toast::show(refusal.errMsg.empty() ? "MatchRefused" : LocalText(refusal.errMsg));
    });
    Listen<GC_BATTLE_KEY>([](const GC_BATTLE_KEY& key) { MatchEntry::ConnectBattleLink(key); });
    Listen<BATTLE_CONNECT_SUCCESS>([] { NetworkManager::SendCheckBattleKey(); });
    Listen<BATTLE_CONNECT_FAIL>([] { logError("[MainViewDeprecated] the battle link could not be opened"); });
    Listen<GC_SWITCH_TO_BATTLE_GROUND>(this, &MainViewDeprecated::_OnSwitchToBattle);
    Listen<GC_GET_REWARD>(&showReward);
    Listen<SHOW_REWARD>([](const SHOW_REWARD& event) { showReward(*event.reward); });
    Listen<GC_OPEN_BIG_BOX>(&LobbyReplies::showBigBox);
    Listen<GC_OPEN_TREASURE_BOX_MESSAGE>(&showTreasure);
    Listen<GC_MAIL_LIST>(&LobbyReplies::keepMails);
    Listen<ASK_ANEW>([] { SendCG_MAIL_LIST(); });
    Listen<OPEN_MAIL_VIEW>(this, &MainViewDeprecated::_OpenMail);
    Listen<ForceShowUp>(&showPowerRise);
    Listen<GC_ADD_USER_BOUNDID>([this](const GC_ADD_USER_BOUNDID& reply) { _binding.receiveAddUserBoundID(reply); });
    Listen<GameReConnect>([this] {
        _isCatchingUp = true;
        LobbyReplies::catchUp();
    });
    Listen<MAIN_VIEW_TRANSFER>([this](const MAIN_VIEW_TRANSFER& event) { _OnTransfer(event.isTaransfer); });
}

void MainViewDeprecated::_ListenForGuides() {
    Listen<SHOW_UNLOCK_DIALOG>(&showUnlocked);
    Listen<CREADE_GUIDE_LAYER>([this] {
        const auto layer = GuideLayerView::Create();
        if (_guideLayerView) _guideLayerView->removeFromParent();
        _guideLayerView = layer;
        layer->addToScene();
    });
    Listen<REMOVE_GUIDE_LAYER>([this] {
        if (_guideLayerView) _guideLayerView->removeFromParent();
    });
    Listen<GUIDE_COMPLETED>([this] {
        if (_guideInfomationBar) _guideInfomationBar->removeFromParent();
    });
}

void MainViewDeprecated::_StartStepGuide() {
    const GuideLayerViewData& guide = GuideLayerViewData::getInstance();
    if (!guide.isNeedGuide()) return;
    _guideInfomationBar = Add(GuideInfomationBar::Create());
    _guideInfomationBar->UpdateView();
    if (guide.getGuideStep() == GuideLayerViewData::ViewStepID::LotteryStep1)
        EventManager::dispatchEvent(CREADE_GUIDE_LAYER{});
}

void MainViewDeprecated::_OnMatching() {
    const bool isRepeated = std::exchange(_isCatchingUp, false);
    if (_matchingBox) return isRepeated ? void() : Toast::show("进入游戏中……");
    _matchingBox = Add(MainMatchingBox::Create(), MatchingBoxZ);
}

void MainViewDeprecated::_OpenMail() {
    Add(MailLayer::Create())->show();
    SendCG_MAIL_LIST();
}

void MainViewDeprecated::_OnSwitchToBattle(const GC_SWITCH_TO_BATTLE_GROUND& match) {
    // After a reconnect the server may send this twice in one frame.
    if (Director::isReplacingScene()) return;
    GuideManager::NextStep();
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

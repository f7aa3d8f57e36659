#include "app/scenes/MainScene.h"

#include "app/belongings/Belongings.h"
#include "app/dialog/NoviceSignDialog.h"
#include "app/dialog/SignDialog.h"
#include "app/layer/box/OpenBoxDefined.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/main/MainLayer.h"
#include "app/layer/promotion/FirstPayDialog.h"
#include "app/layer/promotion/PromotionWinterLayer.h"
#include "app/layer/result/main/MainResultManager.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/manager/data/SceneResources.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/scenes/MainTopUI.h"
#include "app/scenes/MatchingBanner.h"
#include "app/utility/Sound.h"
#include "engine/Director.h"
#include "engine/Modules.h"
#include "engine/Pictures.h"
#include "game/GameDefined.h"
#include "game/ui/Announcements.h"
#include "game/ui/Popup.h"
#include "game/ui/RouteTable.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/ViewManager.h"
#include "game/utility/SceneRoots.h"
#include "varogame/Globe.h"
#include "varogame/MVC.h"

namespace classic {
namespace {
// Until the next login.
struct Entries {
    bool mayHaveMatch = true;
};

// Read ahead, or the trophy road and the VIP page would open with a pause.
constexpr const char* PageSheets[] = {"ui_honor", "ui_item", "ui_openbox", "ui_shop", "ui_vip"};

// Loads one sheet after the other, so that no frame takes in several.
void readAhead(Node& lobby, size_t next = 0) {
    if (next == std::size(PageSheets)) return;
    lobby.keep(Pictures::loadSheetAsync(fmt::format("plist/{}", PageSheets[next]),
                                        [&lobby, next](bool) { readAhead(lobby, next + 1); }));
}

// Above the pages.
constexpr int TopUIZ = 9;
constexpr int ViewsZ = 10;
} // namespace

std::shared_ptr<MainScene> MainScene::Create() {
    auto scene = std::make_shared<MainScene>();
    // The parts that are built next look for the scene there.
    Globe::lend(scene);
    scene->_Build();
    return scene;
}

void MainScene::Open() {
    SendCG_LEAVE_SCENE();
    Director::replaceScene(Create());
}

void MainScene::AskForMatch() { Modules::get<Entries>().mayHaveMatch = true; }

MainScene::MainScene() : BaseScene(GAME_STATE_MAIN), _route(ViewRoute::Create()) {
    setName("MainScene");
    MVC::CreateQueue(ShowPopup::Queue);
}

void MainScene::_Build() {
    G_Utility::SetGameScene(this);
    addChild(OpenBoxDefined::CreateBg(), Director::center());
    G_ViewManager::SetMainView(*addChild(Node::create()));
    addChild(std::make_shared<MainTopUI>(), TopUIZ);
    _route->Run(*addChild(Node::create(), ViewsZ), classicRoutes());
    _route->GoTo("MainViewDeprecated");
    addChild(Popup::Create());
    DataManager::initTeamMembersInfo();
    DataManager::gameModeData().isMatching = false;
    G_ViewManager::PushRoot(std::make_shared<MainLayer>());
    DataManager::cleanResultData();
    ChatDataManage::savaAllChatData();
}

void MainScene::onEnterTransitionFinish() {
    BaseScene::onEnterTransitionFinish();
    keepLinkAlive();
    playMusic(localSound("music_background_main"), true);
    readAhead(*this);
    _ListenForSignIns();
    _ListenForMatches();
    _ListenForReplies();
    every(0.5F, [this] { _ShowResults(); });
    Belongings::askAnew(); // a match only shows its rewards, and doesn't add them to the belongings
    askForLobby();
    Announcements::showWaiting();
    if (NetworkManager::getServerCloseData()) return;
    if (std::exchange(Modules::get<Entries>().mayHaveMatch, false)) SendCG_MATCHING_STATE();
}

// Only this lobby asks for these, so they tell the server where the player is.
void MainScene::askForLobby() {
    SendCG_GET_USER_ADDITION();
    SendCG_GET_SHOPPING_ITEMS();
}

// Another lobby may already be in place.
void MainScene::onExit() {
    BaseScene::onExit();
    _route->Exit();
    MVC::RemoveQueue(ShowPopup::Queue);
    DataManager::releaseMainSceneResources();
    if (G_GameDefined::slots().Scene.get() == this) G_Utility::SetGameScene(nullptr);
    if (Globe::get<MainScene>() != this) return;
    Globe::clear<MainScene>();
    stopMusic();
}

void MainScene::pushLayer(std::shared_ptr<StackView> layer) { G_ViewManager::Push(std::move(layer)); }
void MainScene::popLayer() { G_ViewManager::Pop(); }
void MainScene::replaceLayer(std::shared_ptr<StackView> layer) { G_ViewManager::Replace(std::move(layer)); }
void MainScene::popToRootLayer() { G_ViewManager::PopToRoot(); }
StackView* MainScene::topLayer() const { return G_ViewManager::Top(); }
StackView* MainScene::getLayer(std::string_view name) const { return G_ViewManager::Find(name); }

void MainScene::_ListenForSignIns() {
    pushEventListener<GC_ROOKIE_EVENT>(this, &MainScene::receiveRookieEvent);
    pushEventListener<GC_PERDAY_EVENT>(this, &MainScene::receivePerdayEvent);
    keep(MVC::receive<ShowPopup>(ShowPopup::Queue, [this](const ShowPopup& popup) { onFMessage_showPopup(popup); }));
    keep(DialogManager::addRemoveListener([this](const std::string& name) { removeDialogCallBack(name); }));
}

// With `force`, the screen that asked for the days shows them.
void MainScene::receiveRookieEvent(const GC_ROOKIE_EVENT& message) {
    if (message.force == 0) MVC::SendMsg(ShowPopup::Queue, ShowPopup{"NoviceSignDialog", {message.rewards}});
}

void MainScene::receivePerdayEvent(const GC_PERDAY_EVENT& message) {
    if (message.force == 0) MVC::SendMsg(ShowPopup::Queue, ShowPopup{"SignDialog", {message.rewards}});
}

void MainScene::onFMessage_showPopup(const ShowPopup& popup) {
    const auto known = std::ranges::find(_popupMsgs, popup.key, &ShowPopup::key);
    known == _popupMsgs.end() ? _popupMsgs.push_back(popup) : void(*known = popup);
    if (_popupMsgs.front().key == popup.key) _OpenPopup();
}

void MainScene::_OpenPopup() {
    const ShowPopup popup = _popupMsgs.front(); // a copy, as the dialog may close at once
    if (popup.key == "NoviceSignDialog") DialogManager::openDialog<NoviceSignDialog>(popup.data, this);
    if (popup.key == "SignDialog") DialogManager::openDialog<SignDialog>(popup.data, this);
    if (popup.key == "FirstPayDialog") {
        const auto topUp = DataManager::promotions().firstPayPromotionData.value_or(record::Promotion{});
        DialogManager::openDialog<FirstPayDialog>({topUp.id, topUp.state}, this);
    }
    if (popup.key == "PromotionWinter") {
        PromotionWinterLayer::create([self = Weak<MainScene>(this), key = popup.key] {
            if (self) self->removeDialogCallBack(key);
        });
    }
}

void MainScene::removeDialogCallBack(const std::string& dialogName) {
    if (_popupMsgs.empty() || _popupMsgs.front().key != dialogName) return;
    _popupMsgs.pop_front();
    if (!_popupMsgs.empty()) _OpenPopupAfterReward();
}

// A reward claimed in the last dialog arrives a moment later, and is shown first.
void MainScene::_OpenPopupAfterReward() {
    constexpr float Pause = 0.4F;
    after(Pause, [this] {
        if (_popupMsgs.empty()) return;
        Popup::Count() > 0 ? _OpenPopupAfterReward() : _OpenPopup();
    });
}

// Shows the results of matches and tasks one after the other, each when nothing else needs the player's attention.
void MainScene::_ShowResults() {
    const bool isFree =
        topLayer() == getLayer("MainLayer") && !Popup::IsAnyShown() && !_match_bg && !GetGuideInstance().IsGuideing();
    if (isFree) MainResultManager::getInstance().checkResult();
}

} // namespace classic

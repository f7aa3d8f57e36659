#include "app/layer/setting/SettingLayer_en.h"

#include "Settings.h"
#include "app/events/PlayerEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/setting/FeedbackPage.h"
#include "app/layer/setting/SettingParts.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/sdk/GameCenterManager.h"
#include "app/ui/GeneralButton.h"
#include "app/ui/Tips.h"
#include "app/utility/AskServer.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/Look.h"

namespace {
// After Game Center has refused once, it must not be asked again before the next start of the application.
struct GameCenterRefusal {
    bool cannotBindGameCenter = false;
};

// The player's account on a platform, as the next login will send it.
struct PlatformAccount {
    std::string platformId = GameInfo::getPlatformId();
    std::string boundId = GameInfo::getBoundId();
    std::string channel = GameInfo::getChannel();
    bool autoLogin = GameInfo::isAutoLogin();
    int tempBoundState = UserInfo::tempBoundState();

    void restore() const {
        GameInfo::setPlatformId(platformId);
        GameInfo::setBoundId(boundId);
        GameInfo::setChannel(channel);
        GameInfo::setAutoLogin(autoLogin);
        UserInfo::setTempBoundState(tempBoundState);
    }
};

// The device and the server name the channel differently.
void bindTo(const std::string& playerId, const char* storedChannel, const char* sentChannel) {
    const PlatformAccount former;
    GameInfo::setPlatformId(playerId);
    GameInfo::setChannel(storedChannel);
    const auto onReply = [former](const GC_ACCOUNT_BOUND_RESULT& reply) {
        if (reply.success != 1) former.restore();
    };
    const CG_ACCOUNT_BOUND request{playerId, sentChannel};
    if (!askServer<GC_ACCOUNT_BOUND_RESULT>(request, onReply, {.onGivenUp = [former] { former.restore(); }}))
        former.restore();
}

void bindToGameCenter(const std::string& playerId) {
    if (playerId != "-1") return bindTo(playerId, "game_center", "gameCenter");
    Modules::lasting<GameCenterRefusal>().cannotBindGameCenter = true;
    Toast::show("connect Game Center error");
}

void openCommunity() {
    if (!Platform::openUrl(Settings::current().communityUrl)) Toast::show("敬请期待");
}

std::shared_ptr<GeneralButton> createPlatformButton(const char* text, bool isConnected) {
    const auto button = getGeneralButton({.text = text,
                                          .buttonSize = {380, 60},
                                          .index = ButtonColour::Grey,
                                          .color = isConnected ? Palette::Silver : Palette::Red,
                                          .outlineColor = isConnected ? Colors::Black : Colors::White,
                                          .clickSelector = classic::SettingLayer::connectPlatformSelector});
    button->setEnabled(!isConnected);
    return button;
}
} // namespace

namespace classic {

SettingLayer::SettingLayer() : StackView("hide") {
    initTop();
    initUI();
}

void SettingLayer::initTop() {
    addChild(PageFrame::create("setting", [] { G_ViewManager::Pop(); }));
}

void SettingLayer::initUI() {
    _music = createMusicToggle();
    _sound = createSoundToggle();
    const auto community = getGeneralButton(
        {.text = "Join in", .buttonSize = {150, 60}, .index = ButtonColour::Yellow, .clickSelector = openCommunity});
    _streamer = AddStreamerSection();
    addSettingBoard(*this, {{createSettingSection("language_selection", label("English", Style::Body)),
                             createSettingSection("sound_effect_setting",
                                                  createSettingSwitches({{"bgm", _music}, {"sound_effect", _sound}})),
                             _streamer},
                            {AddFeedback(), createSettingSection("Discord", community), AddBinding()}});
}

std::shared_ptr<Node> SettingLayer::AddFeedback() {
    _feedback = getGeneralButton(
        {.text = "feedback", .buttonSize = {210, 60}, .index = ButtonColour::Yellow, .clickSelector = [] {
             G_ViewManager::Push(FeedbackPage::CreateStacked());
         }});
    return createSettingSection("contact_customer_service", _feedback);
}

std::shared_ptr<Node> SettingLayer::AddBinding() {
    if (Platform::isDesktop()) return nullptr;
    const bool isIos = Platform::isIos();
    _connected = createPlatformButton(isIos ? "GameCenter connected" : "google connected", true);
    _disconnected = createPlatformButton(isIos ? "GameCenter disconnected" : "google disconnected", false);
    const auto both = Node::create(_connected->size());
    for (const auto& button : {_connected, _disconnected}) both->addChild(button, both->size().center());
    return createSettingSection("account_setting", both);
}

std::shared_ptr<Node> SettingLayer::AddStreamerSection() {
    _enemyNames =
        std::make_shared<SettingToggle>("enemyNames", GameInfo::getHideEnemyName(), GameInfo::setHideEnemyName);
    _partnerNames =
        std::make_shared<SettingToggle>("partnerNames", GameInfo::getHideParterName(), GameInfo::setHideParterName);
    return createSettingBar(column({createSettingSwitches({{"Hide enemy name", _enemyNames}}),
                                    createSettingSwitches({{"Hide parter name", _partnerNames}})},
                                   6));
}

void SettingLayer::onEnterTransitionFinish() {
    StackView::onEnterTransitionFinish();
    pushEventListener<CHANGE_BOUND_STATE>(this, &SettingLayer::initBoundState);
    pushEventListener<FEEDBACK_STATE>(this, &SettingLayer::feedbackState);
}

void SettingLayer::Show() {
    initSoundAndMusic();
    initBoundState();
    initLiveStremUI();
    feedbackState();
    StackView::Show();
}

void SettingLayer::initSoundAndMusic() {
    _music->setOn(GameInfo::getMusicState());
    _sound->setOn(GameInfo::getSoundState());
}

void SettingLayer::initBoundState() {
    if (!_connected) return;
    const bool isBound = UserInfo::getUserBoundState() != 0;
    _connected->setVisible(isBound);
    _disconnected->setVisible(!isBound);
}

void SettingLayer::initLiveStremUI() {
    _streamer->setVisible(GameManager::isLiveStream());
    _enemyNames->setOn(GameInfo::getHideEnemyName());
    _partnerNames->setOn(GameInfo::getHideParterName());
}

void SettingLayer::feedbackState() { showRedTip(_feedback.get(), UserInfo::getFeedback(), 0.95f, 0.95f); }

void SettingLayer::connectPlatformSelector() {
    if (Modules::lasting<GameCenterRefusal>().cannotBindGameCenter)
        return Toast::show("cannot bind until relaunch game");
    if (Platform::isIos()) return GameCenterManager::loginGameCenter(bindToGameCenter);
    GameManager::googleLogout();
    GameManager::googleLogin([](const std::string& openId) { bindTo(openId, "google", "google"); },
                             [] { Toast::show("connect google error"); });
}

} // namespace classic

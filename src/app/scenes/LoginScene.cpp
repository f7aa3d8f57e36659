#include "app/scenes/LoginScene.h"

#include "Settings.h"
#include "app/dialog/PrivacyDialog.h"
#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/manager/DialogManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/sdk/JVAuthorization.h"
#include "app/sdk/LoginWays.h"
#include "app/sdk/UShare.h"
#include "app/utility/GameInfo.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Json.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Arrange.h"
#include "engine/ui/CheckBox.h"
#include "game/ClientConfig.h"
#include "game/esc/system/HeartBeatSystem.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "game/ui/fight/DesktopKeys.h"
#include "host/Analytics.h"
#include "host/Device.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"

namespace {
constexpr float BackgroundWidth = 1620;
constexpr Color LinkColor{255, 192, 0};
constexpr const char* PolicyTitle = "《隐私政策》";
constexpr const char* AgreementTitle = "《游戏许可及服务协议》";

// Survives the restart through the loading scene.
struct Return {
    bool isDue = false;
};

std::shared_ptr<Node> createLink(const LocalText& title, float size, TapHandler onTap) {
    auto link = UIButton::create(std::move(onTap));
    link->initLabel({.text = title, .size = size, .color = LinkColor, .outline = {Palette::Ink, 2}});
    return link;
}

void openPolicyPage(std::string_view path) {
    if (!Platform::openUrl(Settings::current().policyHostUrl + std::string(path))) Toast::show("NoBrowser");
}

// A player who has a platform account isn't offered a second one as a visitor, unless nothing else is left.
std::vector<std::string> offeredModes() {
    std::vector<std::string> modes;
    for (const std::string& mode : GameInfo::getLoginModes()) {
        const bool hasButton =
            mode == LoginChannel::Visitor || mode == LoginChannel::Phone || mode == LoginChannel::WeChat;
        if (hasButton && std::find(modes.begin(), modes.end(), mode) == modes.end()) modes.push_back(mode);
    }
    const std::string channel = GameInfo::getChannel();
    if (!channel.empty() && channel != LoginChannel::Visitor && modes.size() > 1) {
        std::erase(modes, LoginChannel::Visitor);
    }
    return modes;
}
} // namespace

void LoginScene::logInAgain() {
    Modules::lasting<Return>().isDue = true;
    GameManager::logout(0);
}

std::shared_ptr<LoginScene> LoginScene::create() { return std::make_shared<LoginScene>(); }

LoginScene::LoginScene() {
    setName("LoginScene");
    UserInfo::cleanUserToken();
    _AddBackground();
    DataManager::cleanAccountData();
    initBtn();
    addPrivacyPolicy();
    addChild(Popup::Create());
    _TrackExitGameTime();
}

LoginScene::~LoginScene() = default;

void LoginScene::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    _ListenToServer();
    pushEventListener<JV_SNED_LOGIN_MESSAGE>(this, &LoginScene::_OnReceiveJVSendLoginMessage);
    _heartSystem = HeartBeatSystem::Create();
    showLoginBtn();
}

void LoginScene::onExit() {
    BaseLayer::onExit();
    if (_heartSystem) _heartSystem->Destroy();
    Pictures::removeSheet(fmt::format("plist/ui_load_{}", i18n::getLangageFolder()));
}

void LoginScene::_AddBackground() {
    const float scale = std::max(1.f, width() / BackgroundWidth);
    const Vec2 corner = Director::center() + Vec2{-BackgroundWidth / 2, height() / 2} * scale;
    Skeleton* picture =
        addChild(Skeleton::createUnshared("spine/mainUI/loading_wc"), {.at = corner, .scale = scale}).get();
    picture->play("start1", false);
    picture->onComplete([picture](const SkeletonEvent& event) {
        if (event.animation == "start1") picture->play("start2", true);
    });
}

void LoginScene::initBtn() {
    const auto onStart = [this] { _OnClickStart(); };
    if (G_ClientConfig::IsAudit()) {
        _btn_yk = ButtonFactory::createNormalYellowLabelButton({214, 76}, "开始游戏", onStart);
    } else {
        _btn_yk = ButtonFactory::pictureButton(i18n::getSpriteName("#button_dl_yk.png"), onStart);
    }
    _btn_wx = ButtonFactory::pictureButton("#button_dl_wx.png", [this] { _OnClickOAuthLogin(); });
    _btn_phone = getPhoneLoginButton([this] { _OnClickPhoneLogin(); });
    DesktopKeys::AddShortcut(*_btn_yk, Key::Enter, onStart);
    addChild(_btn_yk, {.name = "visitor"});
    addChild(_btn_wx, {.name = "wechat"});
    addChild(_btn_phone, {.name = "phone"});
    _HideButtons();
}

std::shared_ptr<UIButton> LoginScene::getPhoneLoginButton(std::function<void()> callback) {
    constexpr Size FaceSize{298, 75};
    const Vec2 centre = FaceSize.at(Anchor::Center);
    const auto face = Node::create(FaceSize);
    face->addChild(plate({245, 40}, Palette::shade(0.5f)), centre + Vec2{0, 40});
    face->addChild(Sprite::create("#button_dl_phone.png"), centre)->setSize(FaceSize);
    face->addChild(label("原游客登录", {20, Colors::White, 2, Colors::Black}), centre + Vec2{0, 47});
    return ButtonFactory::faceButton(face, std::move(callback));
}

void LoginScene::addPrivacyPolicy() {
    const float middle = Director::center().x;
    _checkBox = addChild(CheckBox::create({.box = "#privacy_bg.png", .tick = "#privacy_cross.png", .selected = true}),
                         {.at = Vec2{middle - 310, 68}, .name = "consent"});
    addChild(row({label("我已经详细阅读并同意", {20}), createLink(PolicyTitle, 20, _OnClickPPUrl), label("和", {20}),
                  createLink(AgreementTitle, 20, _OnClickSPUrl)},
                 6),
             {.at = Vec2{middle - 280, 68}, .anchor = Anchor::Left});

    const Settings& settings = Settings::current();
    for (const auto& [notice, y] : {std::pair{settings.approvalNotice, 36.f}, {settings.publisherNotice, 16.f}}) {
        addChild(label(ReadyText(notice), {15, Colors::White, 1}), Vec2{middle, y});
    }
    _OnCheckShowPrivacy();
}

void LoginScene::_OnCheckShowPrivacy() {
    if (!G_ClientConfig::IsAudit() || GameInfo::IsHidePrivacy()) return;
    const auto dialog = Dialog::Create("隐私协议和隐私政策", "");
    const auto text = [](const LocalText& words) { return paragraph(words, {22}, {580, 0}); };
    dialog->AddToRoot(
        column(
            {text("　　请你务必审慎阅读、充分理解“服务协议”和“隐私政策”各条款，包括但不限于：为了更好的向你提供服务，"
                  "我们需要收集你的设备标识、操作日志等信息用于分析、优化应用性能。你可阅读"),
             row({createLink(AgreementTitle, 22, _OnClickSPUrl), text("和"),
                  createLink(PolicyTitle, 22, _OnClickPPUrl)},
                 6),
             text("了解详细信息。如果你同意，请点击下面按钮开始接受我们的服务。")},
            0, Align::Left),
        {.at = Vec2{-290, 100}, .anchor = Anchor::TopLeft});
    dialog->AddAgreeButton("同意", [this](Dialog& self) { _OnClickAgree(self); });
    dialog->AddCustomBackButton(ButtonFactory::createNormalGrayLabelButton({262, 82}, "不同意"),
                                [this](Dialog& self) { _OnClickIgnore(self); });
    addChild(dialog)->PopUp();
}

void LoginScene::_OnClickAgree(Dialog& dialog) {
    _checkBox->setSelected(true);
    dialog.OnClose();
}

void LoginScene::_OnClickIgnore(Dialog& dialog) {
    _checkBox->setSelected(false);
    dialog.OnClose();
}

void LoginScene::_OnClickPPUrl() { openPolicyPage("/web/policy/ppIndex.html"); }

void LoginScene::_OnClickSPUrl() { openPolicyPage("/web/policy/serviesIndex.html"); }

void LoginScene::privacyCallback2() { DialogManager::openDialog<PrivacyDialog>(); }

void LoginScene::_TrackExitGameTime() {
    const int64_t seconds = GameInfo::BackgroundTime();
    if (!Platform::isAndroid() || seconds == 0) return;
    GameInfo::CleanBackgroundTime();
    Host::analytics().track("exitGame", Json::object({{"active", ""}, {"SessionTime", seconds}}).dump());
}

void LoginScene::showLoginBtn() {
    const bool isReturning = std::exchange(Modules::lasting<Return>().isDue, false);
    if (Platform::isAndroid() && !GameInfo::getWeChatBoundID().empty()) {
        return _WhenLinked([this] { _Authorize(umSharePlatform::WEIXIN); });
    }
    _ShowButtons();
    if (isReturning) return _WhenLinked([this] { _LogInAgain(); });
    if (GameInfo::getLoginModes().size() > 1 && GameInfo::isAutoLogin()) _WhenLinked([this] { _AutoLogin(); });
}

void LoginScene::_ShowButtons() {
    constexpr float ButtonWidth = 300, Gap = 80, Stride = 374, Height = 146;
    _HideButtons();
    const auto modes = offeredModes();
    const float reach = (ButtonWidth + Gap) * (static_cast<float>(modes.size()) - 1) / 2;
    // Three buttons move closer together on a narrow screen.
    const float squeeze = std::min(1.f, (width() - ButtonWidth - Gap / 2) / 2 / std::max(reach, 1.f));
    float x = Director::center().x - reach * squeeze;
    for (const std::string& mode : modes) {
        UIButton& button = *(mode == LoginChannel::Visitor ? _btn_yk
                             : mode == LoginChannel::Phone ? _btn_phone
                                                           : _btn_wx);
        button.setVisible(true);
        button.setPosition({x, Height});
        x += Stride * squeeze;
    }
}

void LoginScene::_HideButtons() {
    for (const auto& button : {_btn_yk, _btn_wx, _btn_phone}) button->setVisible(false);
}

// The layer appears while the link is still being opened.
void LoginScene::_WhenLinked(std::function<void()> start) {
    NetworkManager::sendAsyncMessage("automatic login", [layer = Weak<LoginScene>(this), start = std::move(start)] {
        if (layer && layer->_step == Step::Choosing) start();
    });
}

void LoginScene::_AutoLogin() {
    playClick();
    const std::string channel = GameInfo::getChannel();
    if (channel == LoginChannel::WeChat) return _Authorize(umSharePlatform::WechatSession);
    if (channel == LoginChannel::QQ) return _Authorize(umSharePlatform::QQ);
    if (channel != LoginChannel::Phone) return;
    if (!GameInfo::getLocalLoginToken().empty()) return _QuickLogin();
    GameInfo::setAutoLogin(false);
    Toast::show(AuthorisationFailed);
}

void LoginScene::_LogInAgain() { GameInfo::getChannel() == LoginChannel::Visitor ? _OnClickStart() : _AutoLogin(); }

bool LoginScene::_CheckConsent() const {
    if (!_checkBox->isSelected()) Toast::show("请确认及勾选同意用户隐私协议，即可登录游戏");
    return _checkBox->isSelected();
}

// By the time the SDK answers, the player may have logged in another way.
void LoginScene::_Authorize(umSharePlatform platform) {
    const auto isAwaited = [layer = Weak<LoginScene>(this)] { return layer && layer->_step == Step::Choosing; };
    const auto onFailure = [this, isAwaited] {
        if (isAwaited()) _ShowButtons();
    };
    const auto onSuccess = [this, isAwaited](const Host::Authorization& data, umSharePlatform answering) {
        if (!isAwaited()) return;
        if (!GameManager::oauthLogin(data, answering)) return _ShowButtons();
        _step = Step::Requested;
    };
    UShare::OAuth(platform, onSuccess, onFailure);
}

void LoginScene::_QuickLogin() {
    _step = Step::Requested;
    GameManager::localQuickLogin();
}

void LoginScene::_OnClickStart() {
    if (_step != Step::Choosing) return;
    if (GameInfo::getDeviceId().empty()) {
        if (Host::device().getDeviceId() == Host::NothingKept) Toast::show("NothingCanBeSaved");
        return;
    }
    if (G_ClientConfig::IsAudit()) {
        if (!_CheckConsent()) return;
        GameInfo::SetHidePrivacy();
    }
    _step = Step::Requested;
    GameManager::visitorLogin();
}

void LoginScene::_OnClickOAuthLogin() {
    if (_step != Step::Choosing || !_CheckConsent()) return;
    _Authorize(umSharePlatform::WechatSession);
    GameInfo::SetHidePrivacy();
}

void LoginScene::_OnClickPhoneLogin() {
    if (_step != Step::Choosing || !_CheckConsent() || GameInfo::getIsSendNative()) return;
    GameInfo::isSendNative(true);
    GameInfo::SetHidePrivacy();
    if (GameInfo::getLocalLoginToken().empty()) return JVAuthorization::OnClickEasyLogin();
    _QuickLogin();
}

// The request carries the one-click token or the phone number, never both.
void LoginScene::_OnReceiveJVSendLoginMessage(const JV_SNED_LOGIN_MESSAGE& event) {
    if (_step != Step::Choosing) return;
    GameInfo::setLoginType(event.loginType);
    if (event.loginType == LoginType::OneClick) GameInfo::setPhoneNumber("");
    if (event.loginType == LoginType::SmsCode) GameInfo::setPlatformJVAccess_token("");
    _step = Step::Requested;
    GameManager::gamePhoneLogin();
}

void LoginScene::receiveNeedGoogleLogin() {
    _step = Step::Requested;
    const Weak<LoginScene> layer = this;
    const auto signedIn = [layer](const std::string& openId) {
        if (!layer) return;
        LoadingSign::hide();
        GameInfo::setPlatformId(openId);
        NetworkManager::sendLogin();
    };
    GameManager::googleLogin(signedIn, [layer] {
        if (layer) GameManager::visitorLogin();
    });
}

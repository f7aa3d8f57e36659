#include "app/sdk/UShare.h"

#include "Settings.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/utility/BusyHold.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/Random.h"
#include "engine/Scheduler.h"
#include "host/Sharing.h"

namespace UShare {
namespace {
constexpr float PatienceOnReturn = 20;

struct State {
    Authorized callback;
    std::function<void()> onFailure;
    BusyHold sign;
    bool isAway = false; // the player is sent to the platform's application
    Connection watch;    // waits for the player's return, and then for the time limit
};

State& state() { return Modules::get<State>(); }

void end() {
    state().isAway = false;
    state().watch.disconnect();
    state().sign.release();
}

void giveUp() {
    end();
    if (const auto onFailure = state().onFailure) onFailure();
}

Host::ShareCallback logOutcome(std::string_view what) {
    return [what](umSharePlatform platform, Host::ShareStatus status, const std::string&) {
        logInfo("[UShare] {} on platform {}: status {}", what, static_cast<int>(platform), static_cast<int>(status));
    };
}
} // namespace

void OAuth(umSharePlatform platform, Authorized callback, std::function<void()> onFailure) {
    state().callback = std::move(callback);
    state().onFailure = std::move(onFailure);
    state().sign.take();
    const bool isWeChat = platform == umSharePlatform::WechatSession;
    if (isWeChat && Platform::isAndroid() && Host::accounts().isWXAppInstalled() == false) {
        Toast::show("未在您的设备上检测到微信");
        return giveUp();
    }
    state().isAway = true;
    state().watch = Director::onEnterForeground(&limitWait);
    if (Host::accounts().authorize(platform, authCallback)) return;
    Toast::show("LoginWayUnavailable");
    giveUp();
}

void limitWait() {
    if (!std::exchange(state().isAway, false)) return;
    state().watch = Scheduler::once(PatienceOnReturn, [] {
        Toast::show("授权未知错误，请重试");
        giveUp();
    });
}

void authCallback(umSharePlatform platform, Host::ShareStatus stCode, const Host::Authorization& data) {
    logOutcome("authorisation")(platform, stCode, {});
    if (stCode != Host::ShareStatus::Ok) return giveUp();
    end();
    if (const Authorized callback = state().callback) callback(data, platform);
}

void delAuthorize(umSharePlatform platform) { Host::accounts().revoke(platform, logOutcome("revocation")); }

void share() {
    if (Platform::isDesktop()) return;
    constexpr std::pair<const char*, const char*> Texts[] = {
        {"星火乱斗", "组队闯关，一起来挑战地牢吧！"},
        {"来星火乱斗找我", "跳伞、搜装备，看谁能站到最后！"},
    };
    const auto [title, text] = Texts[Random::between(0, 1)];
    using enum umSharePlatform;
    const Settings& settings = Settings::current();
    Host::sharing().openShare(
        {Sina, QQ, WechatCircle, WechatSession},
        {.title = i18n::text(title),
         .text = i18n::text(text),
         .image = settings.shareIconUrl,
         .url = settings.shareLinkUrl},
        [] { logInfo("[UShare] the share board was dismissed"); }, logOutcome("share"));
}

} // namespace UShare

#include "app/sdk/Sharing.h"

#include "Settings.h"
#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/sdk/DeepLinkManager.h"
#include "app/utility/BusyHold.h"
#include "app/utility/TextTools.h"
#include "engine/Files.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "engine/Random.h"
#include "engine/Scheduler.h"
#include "host/Host.h"
#include "host/Sharing.h"

namespace {

using Done = Host::Sharing::Done;

// Lets the busy sign be drawn before the Android host takes the thread.
constexpr float AndroidCallDelay = 0.1f;

// "{}" is the game's international name.
constexpr std::pair<std::string_view, std::string_view> ShareTexts[] = {
    {"私人定制！全新游戏！", "创新吃鸡玩法，超萌超欢乐，看我用皮搋子大杀四方，还不来试试!"},
    {"免费角色上线即送，快来领取！", "老弟快来战斗！完成战斗和每日任务即得金币奖励！升级还送战利品宝箱！"},
    {"@你 速来吃鸡，我保护你", "“鸡”情时刻到！战场集合领福利！花式战旗、伞包及角色、枪械等你来拿"},
    {"我的人生好像到达了巅峰！", "上线即送金币！海量奖励等你拿！快来挑选你喜欢的那个！"},
    {"领到史诗英雄就差你一个！快来帮我", "超好玩的吃鸡游戏！Q萌角色花样枪械随你选！和我一起战斗吧！"},
    {"中国版 {}", "国外账号才能玩的爆款游戏，刚刚开放国内版本，抢先体验"},
};

std::string linkOr(std::string url) { return url.empty() ? GetDeepLinkManager().createInvitation() : url; }
std::string pictureOr(std::string path) {
    return path.empty() ? Files::writableFolder().append(ShareCaptureFile) : path;
}

void reportShare(bool succeeded) {
    if (succeeded) EventManager::dispatchEvent(SHARE_SUCESS{});
}

// `call` answers whether the host took the request; one that it didn't take has failed.
void askHost(bool showBusy, std::function<bool(Done)> call, Done done) {
    if (!canShare()) return Toast::show("ShareUnavailable");
    const auto busy = std::make_shared<BusyHold>();
    if (showBusy) busy->take();
    const Done finish = [busy, done = std::move(done)](bool succeeded) {
        busy->release();
        done(succeeded);
    };
    const auto ask = [call = std::move(call), finish] {
        if (!call(finish)) finish(false);
    };
    if (Platform::isIos()) return ask();
    Modules::keep(Scheduler::once(AndroidCallDelay, ask));
}

void openSharePanel(const Host::ShareContent& content) {
    const auto shareCallback = [busy = std::make_shared<BusyHold>()](umSharePlatform, Host::ShareStatus status,
                                                                     const std::string&) {
        if (status == Host::ShareStatus::Started) return busy->take();
        busy->release();
        reportShare(status == Host::ShareStatus::Ok);
    };
    Host::sharing().openShare({umSharePlatform::WechatSession, umSharePlatform::WechatCircle}, content, {},
                              shareCallback);
}

} // namespace

bool canShare() { return !Platform::isDesktop(); }

void saveShareScreenImage(std::string url, std::string bgPath) {
    const auto save = [link = linkOr(url), picture = pictureOr(bgPath)](Done done) {
        return Host::sharing().savedShareImageToPhotos(link, picture, std::move(done));
    };
    askHost(true, save, [](bool saved) { Toast::show(saved ? "tip_save_photo" : "tip_save_photo_failed"); });
}

void shareQRImage(SharePlatform platformType, std::string url, std::string bgPath) {
    const auto share = [platformType, link = linkOr(url), picture = pictureOr(bgPath)](Done done) {
        return Host::sharing().shareQRImage(link, picture, static_cast<int>(platformType), std::move(done));
    };
    askHost(Platform::isAndroid(), share, reportShare);
}

void shareWeb(std::string url, std::string title, std::string desc) {
    if (title.empty()) {
        const auto& [builtInTitle, builtInText] = ShareTexts[Random::between(0, std::size(ShareTexts) - 1)];
        title = replaceAll(i18n::text(builtInTitle), "{}", Settings::current().internationalName);
        desc = i18n::text(builtInText);
    }
    const Host::ShareContent content{title, desc, Settings::current().shareIconUrl, linkOr(url)};
    if (Platform::isAndroid()) openSharePanel(content);
    if (Platform::isIos()) Host::sharing().shareWeb(content, reportShare);
}

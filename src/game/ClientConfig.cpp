#include "game/ClientConfig.h"

#include <fmt/format.h>

#include <cstdlib>
#include <sstream>

#include "Settings.h"
#include "engine/Director.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Platform.h"
#include "game/tables/GameData.h"
#include "host/Device.h"

namespace G_ClientConfig {
namespace {

constexpr std::string_view PhoneVersion = "3.0.5";
constexpr float WidestProperScreen = 1.78f;

struct State : Values {
    State() {
        const Settings& settings = Settings::current();
        Server = settings.server;
        const bool review = Server == Settings::StoreReview;
        Channel = Platform::name();
        if (!Platform::isDesktop()) AppVersion = PhoneVersion;
        if (Platform::isAndroid()) {
            AndroidChannel = Host::device().getChannelId();
            if (review) Channel = AndroidChannel;
        }
        const std::string& reviewBase = Platform::isIos() ? settings.iosReviewConfigUrl : settings.reviewConfigUrl;
        Url = fmt::format("{}/V/{}/{}-{}.html", review ? reviewBase : settings.configUrl, Server, Channel, AppVersion);
        logInfo("Config.Url: {}", Url);
    }
};

std::string packageName(const std::string& channel) {
    if (channel == "official") return "brisko";
    if (channel == "thwj") return "brisko_thwj";
    return channel;
}

void copyDataFile(Values& config, const Json& file) {
    const Json& hero = file["hero"];
    config.Hero = {hero["MaxHp"].asInt(), hero["MaxDamage"].asInt(), hero["MaxAttackSpeed"].asInt()};
    config.TherapyTime = file["TherapyTime"].asFloat();
    config.ValidateGold = file["ValidateGold"].asInt();
    config.RespawnPrice = file["RespawnPrice"].asInt();
    config.RespawnDelay = file["RespawnDelay"].asFloat();
    config.BackpackAdd = file["BackpackAdd"].asInt();
    config.BlinkCD = file["BlinkCD"].asFloat();
    config.BanfageCD = file["BanfageCD"].asFloat();
    config.PvpTime = file["pvpTime"].asFloat();
}

std::vector<long> versionNumbers(const std::string& version) {
    std::vector<long> numbers;
    std::istringstream text(version);
    for (std::string number; std::getline(text, number, '.');)
        numbers.push_back(std::strtol(number.c_str(), nullptr, 10));
    return numbers;
}

} // namespace

Values& values() { return Modules::get<State>(); }

void Init(const Json& data) {
    Values& config = values();
    config.DownloadUrl = data["downloadUrl"].asString();
    if (!config.AndroidChannel.empty()) config.DownloadUrl += packageName(config.AndroidChannel) + ".apk";
    logInfo("Config.DownloadUrl: {}", config.DownloadUrl);

    config.RemoteAppVersion = data["version"].toText();
    config.CheckHotUpdate = data["needCheckUpdate"].isTruthy();
    config.CheckServerUrl = data["checkServerState"].asString();
    const Json& strict = data["idVerifyReal"];
    config.IsRealVerify = strict.isNull() || strict.asBool();
    config.VerifyFailCount = config.IsRealVerify ? 3 : 100;
    if (const auto file = G_Utility::ReadData("config")) copyDataFile(config, *file);
    config.improperScreen = IsImproperScreen();
    config.BattleUserNum = 10;
}

void SetHotVersion(std::string version) { values().HotVersion = std::move(version); }

bool IsAudit() { return values().Server == Settings::StoreReview; }

bool IsIosAudit() { return IsAudit() && Platform::isIos(); }

bool IsDebug() { return Platform::kind() == Platform::Kind::Mac || (values().Server != "prod" && !IsAudit()); }

bool IsCanPay() { return values().AndroidChannel != "vivo" && values().AndroidChannel != "oppo"; }

bool IsBaseAPK() { return values().BaseAPK; }

bool IsImproperScreen() {
    const Size screen = Director::pixelSize();
    return screen.width > WidestProperScreen * screen.height;
}

bool CheckForceUpdate() {
    if (Platform::isDesktop()) return false;
    const auto remote = versionNumbers(values().RemoteAppVersion);
    auto local = versionNumbers(values().AppVersion);
    local.resize(remote.size());
    return remote > local;
}

} // namespace G_ClientConfig

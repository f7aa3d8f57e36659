#include "app/scenes/StartDocuments.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataTables.h"
#include "app/utility/GameInfo.h"
#include "engine/Clock.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "game/ClientConfig.h"
#include "host/Device.h"

namespace {
constexpr int HighestPort = 65535;
// Beyond this, a double can't hold every whole number, and no real date is that late.
constexpr double LatestTime = 9e15;

// 0 for anything but a port number.
int portOf(std::string_view text) {
    int port = 0;
    const auto [end, error] = std::from_chars(text.begin(), text.end(), port);
    return error == std::errc() && end == text.end() && port > 0 && port <= HighestPort ? port : 0;
}

bool CheckWeChatChannel(const Json& channels) {
    if (channels.isNull()) return true;
    const auto offered = DataManager::split(channels.toText(), ",");
    return std::find(offered.begin(), offered.end(), Host::device().getChannelId()) != offered.end();
}

std::vector<std::string> loginModesOf(const Json& data) {
    if (G_ClientConfig::IsBaseAPK()) return {"visitor"};
    auto modes = DataManager::split(data["loginMode"].asString(), ",");
    const auto wechat = std::find(modes.begin(), modes.end(), "wechat");
    if (wechat != modes.end() && !CheckWeChatChannel(data["wechatChannel"])) modes.erase(wechat);
    return modes;
}

void CheckBattleOpenTime(const std::string& timeString) {
    const auto times = DataManager::split(timeString, "_");
    if (!times.empty()) G_ClientConfig::values().BattleOpenTime = times[0];
    if (times.size() > 1) G_ClientConfig::values().BattleEndTime = times[1];
}
} // namespace

void StartDocuments::applyConfiguration(const Json& data) {
    G_ClientConfig::Init(data);

    NetworkManager::InitTcpIp(data["serverIP"].asString(), portOf(data["serverPort"].toText()));
    NetworkManager::SetBalancingUrl(data["clientListUrl"].optString());
    NetworkManager::setCheckURL(data["checkServerState"].asString());

    GameInfo::setWXAppId(data["wxAppid"].asString());
    GameInfo::setQQNumber(data["loginMessage"].toText());
    GameInfo::setChangeNameMoney(data["reNameMoney"].asInt(GameInfo::getChangeNameMoney()));
    GameInfo::setNeedValidate(data["needValidate"].isTruthy());
    GameInfo::setOpenActivity(data["openActivity"].isTruthy());
    GameInfo::setEnableIAP(data["enableIAP"].isTruthy());
    GameInfo::setCheckJVLoginUrl(data["checkloginip"].asString());
    CheckBattleOpenTime(data["pvpOpenTime"].asString());
    GameInfo::setLoginModes(loginModesOf(data));
    GameInfo::setOpenAppTime(Clock::nowSeconds());
}

std::optional<ServerState> StartDocuments::readServerState(std::string_view text) {
    const Json state = Json::parse(text).value_or(Json());
    if (!state.isObject()) return std::nullopt;
    const double openTime = state["openTime"].toNumber().value_or(0);
    return ServerState{.isOpen = state["isClose"].toNumber() == 0.0,
                       .closeContent = state["closeContent"].toText(),
                       .openTime = std::abs(openTime) < LatestTime ? static_cast<int64_t>(openTime) : 0};
}

std::vector<ServerAddress> StartDocuments::readServerList(std::string_view text) {
    const Json list = Json::parse(text).value_or(Json());
    std::vector<ServerAddress> servers;
    for (const Json& item : list["addrsArr"].items()) {
        const std::string entry = item.asString();
        const size_t colon = entry.find(':');
        const int port =
            colon == std::string::npos || colon == 0 ? 0 : portOf(std::string_view(entry).substr(colon + 1));
        if (port > 0) {
            servers.push_back({entry.substr(0, colon), port});
        } else {
            logError("[LoadScene] the server list's entry \"{}\" is no address", entry);
        }
    }
    return servers;
}

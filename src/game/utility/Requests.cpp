#include "game/utility/Requests.h"

#include "app/events/LinkEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageType.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/CustomHttp.h"
#include "app/utility/GameInfo.h"
#include "engine/Clock.h"
#include "engine/Log.h"
#include "game/prefab/map/info/MapTables.h"
#include "host/Sharing.h"

void G_Utility::PushTcpSafeMsg(int replyId, std::function<void()> send) {
    const MessageType* reply = MessageType::find(replyId);
    if (!reply) return logError("[G_Utility] PushTcpSafeMsg: no message has the id {}", replyId);
    EventManager::dispatchEvent(::PushTcpSafeMsg{std::string(reply->name), std::move(send)});
}

void G_Utility::SendStatisticsEvent(std::string_view eventId, const Json& extra) {
    SendCG_MAIN_SCENE_BUTTON_CLICK({.clikId = std::string(eventId), .clickMsg = extra.dump()});
}

void G_Utility::EnterLobby() {
    constexpr Vec2 At = MapTables::HubEntrance;
    SendCG_SCENE_MOVE({.isFirst = 1, .x = At.x, .y = At.y});
}

void G_Utility::CheckTedayFirstLogin() {
    const std::string today = Clock::format("%Y%m%d", Clock::nowSeconds());
    const bool isFirst = GameInfo::getTodayLoginTime() != today;
    GameInfo::setTodayFirstLogin(isFirst);
    if (isFirst) GameInfo::setTodayLoginTime(today);
}

void G_Utility::nativeShare() {
    const auto report = [](umSharePlatform, Host::ShareStatus status, const std::string&) {
        logInfo("[G_Utility] nativeShare: status {}", static_cast<int>(status));
    };
    if (!Host::sharing().directShare(umSharePlatform::WEIXIN, {.text = "Come and brawl with me!"}, report)) {
        logInfo("[G_Utility] nativeShare: this device can't share");
    }
}

void G_Tools::HttpGet(const std::string& url, std::function<void(const std::string&)> callback) {
    sendCustomHttpRequest({.url = url}, std::move(callback));
}

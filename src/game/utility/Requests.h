// What screens send to servers beside their own messages: safe requests, statistics, a plain GET, an invitation.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Json.h"

namespace G_Utility {

// The scene's heartbeat system calls `send` once the link has proved alive. Without one nothing is sent. It may go out
// twice, if the reply is lost: what the server would book each time is asked for by `askServer` with a `mark`.
//     PushTcpSafeMsg(GC_TABLE_REWARD_BY_ADV::MessageId, [] { SendCG_TABLE_REWARD_BY_ADV(); });
void PushTcpSafeMsg(int replyId, std::function<void()> send);

// `eventId` and the keys of `extra` are agreed with the server.
void SendStatisticsEvent(std::string_view eventId, const Json& extra = Json::object());

// The own player appears at the lobby's entrance; the reply names who is there.
void EnterLobby();

// Notes in GameInfo whether this is the first login of the day.
void CheckTedayFirstLogin();

// Offers the game's invitation to a WeChat chat.
void nativeShare();

} // namespace G_Utility

namespace G_Tools {

// No loading sign; `callback` hears only a reply with status 200.
void HttpGet(const std::string& url, std::function<void(const std::string& response)> callback);

} // namespace G_Tools

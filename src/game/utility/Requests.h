// What screens send to servers besides their own messages: safe requests, statistics, a plain GET, an invitation.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Json.h"

namespace G_Utility {

// The scene's heartbeat system calls `send` once the link has proved alive. Without such a system, nothing is sent. The
// request may go out twice if the reply is lost: if the server would book it each time, use `askServer` with a `mark`.
//     PushTcpSafeMsg(GC_TABLE_REWARD_BY_ADV::MessageId, [] { SendCG_TABLE_REWARD_BY_ADV(); });
void PushTcpSafeMsg(int replyId, std::function<void()> send);

// `eventId` and the keys of `extra` are agreed with the server.
void SendStatisticsEvent(std::string_view eventId, const Json& extra = Json::object());

// Puts the local player at the lobby's entrance; the reply names who is there.
void EnterLobby();

// Notes in GameInfo whether this is the first login of the day.
void CheckTedayFirstLogin();

// Offers the game's invitation to a WeChat chat.
void nativeShare();

} // namespace G_Utility

namespace G_Tools {

// Shows no loading sign. `callback` is called only for a reply with status 200.
void HttpGet(const std::string& url, std::function<void(const std::string& response)> callback);

} // namespace G_Tools

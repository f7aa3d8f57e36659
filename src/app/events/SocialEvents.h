// Events about friends, chat, mail and voice.
// Pointers in a payload are valid only while the event is being delivered.
#pragma once

#include <cstdint>
#include <optional>

#include "app/events/Declare.h"
#include "engine/Geometry.h"

struct ChatRecord;

EVENT(SHOW_FRIENDS_LAYER)
EVENT(FRIEND_LIST_UPDATE)
EVENT(RELOAD_ADD_FRIENDLIST)
// `type` is false after a friend request was answered.
EVENT(UPDATE_FRIEND_LAYER_RED, (std::optional<bool>, type))

EVENT(UPDATE_UNREAD_NUMBER)
EVENT(UPDATE_CHAT_LISTVIEW_DATA)
EVENT(SEND_CHAT_MESSAGE_OVER, (int64_t, userId))
EVENT(CHAT_UNREAD_RED, (bool, visible))
EVENT(CHAT_CLICK_HEAD, (const ChatRecord*, chat), (Vec2, worldPoint))
EVENT(CHAT_CLOSE)
EVENT(UPDATE_MIC_ICON_STATE, (bool, enable))

EVENT(OPEN_MAIL_VIEW)
EVENT(UPDATA_MAIL_LIST)
EVENT(NO_READ_MAIL)
EVENT(CHANGE_MAIL_STATE, (int64_t, mailId), (int, state))

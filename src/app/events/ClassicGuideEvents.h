// Events of the tutorial battle: what its stand-in for the server asks the scene to show.
#pragma once

#include "app/events/Declare.h"
#include "app/messages_cn/MatchRecords.h"
#include "engine/Geometry.h"

namespace classic::GameGuideDefined {
enum class HandTypes;
}

EVENT(GGS_ADD_PLAYER, (record::PlayerCombatInfo, data))
// `id` is the object's number on the map.
EVENT(GGS_ADD_MOVE_TARGET, (int, id), (Rect, box))
EVENT(GGS_ADD_WAY_PATH, (int, id), (Vec2, point), (float, rotation))
EVENT(GGS_ADD_HAND, (classic::GameGuideDefined::HandTypes, type))

// Events of the first generation's match: its map, minimap and notices.
// Pointers in a payload are valid only while the event is being delivered.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/events/Declare.h"
#include "app/messages_cn/MatchRecords.h"
#include "engine/Geometry.h"

class Node;
struct GC_START_AIRBOX;

EVENT(INIT_MAP_ALL_ITEMS, (const std::vector<record::MapItem>*, item))
EVENT(CHANGE_MAPSCALE, (float, scale), (std::optional<bool>, isAction), (std::optional<float>, delay))
EVENT(SHAKE, (std::optional<float>, range))
EVENT(ADD_EXPLOSION, (int, id), (float, x), (float, y))
EVENT(CHANGE_GLASS_NORMAL)
EVENT(REMOVE_DISPLAY_GROWTH_GRASS)

EVENT(ADD_AIRDROP_PLANE, (const GC_START_AIRBOX*, data))
EVENT(ADD_AIRDROP_TIP, (int, key), (int, id), (float, x), (float, y))
EVENT(UPDATE_AIRDROP_TIP)
EVENT(REMOVE_AIRDROP_TIP, (int, key))
EVENT(DELETE_AIRDROP_AREA, (float, x), (float, y))
EVENT(SHOW_AIRDROP_NOTICE, (float, x), (float, y))
EVENT(SHOW_TEXT_NOTICE, (std::string, text))

// `position` in map units, `radius` in minimap units.
EVENT(ADD_ALERT_SIGNAL, (Vec2, position), (float, radius), (int, type))
EVENT(ADD_BOOM_AREA, (Vec2, centerPos), (float, radius))
EVENT(REMOVE_BOOM_AREA)
EVENT(ADD_CHICKEN_AREA, (float, x), (float, y), (float, width), (float, height))
EVENT(REMOVE_CHICKEN_AREA)
EVENT(ADD_MINI_SAFE_AREA, (Vec2, safeCenterPos), (float, safeRadius), (int, tag), (bool, isAddSignal))
EVENT(REMOVE_MINI_SAFE_AREA, (int, tag))
EVENT(SHOW_GAS_CUTDOWN, (int, lastTime))
EVENT(HIDE_GAS_CUTDOWN)

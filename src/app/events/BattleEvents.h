// Events of the last-one-standing battle mode.
// Pointers in a payload are valid only while the event is being delivered.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "app/events/Declare.h"
#include "varogame/Joystick.h"

class BattleBrawlerPrefab;
class BattlePropData;
class Entity;
struct PickupNotice;
struct RoofMask;
namespace component {
struct Clip;
struct FollowTarget;
struct GasCircle;
struct Point;
} // namespace component
namespace G_GameDefined {
enum class BattleState;
}

EVENT(BattleStateChange, (G_GameDefined::BattleState, state), (bool, enable))
// The match starts when `Clock::now()` reaches `time`.
EVENT(BattleWaitCountdown, (int64_t, time))
EVENT(BattleLeftNumber, (int, count))
EVENT(BattleGameExit)
EVENT(BattleUpdateFollow, (component::FollowTarget*, followC), (Entity*, entity))
EVENT(BattleUpdateMemberHead, (BattleBrawlerPrefab*, prefab), (int64_t, userId))
EVENT(BattleTeammateLv, (int, lv), (int64_t, userId))
EVENT(BattleWhiteScreen, (bool, isShow))
EVENT(BattleSendFlash, (float, distance), (float, radian))

EVENT(BattleGasUpdate, (component::GasCircle*, gasC), (component::Point*, pointC), (bool, isSyn))
EVENT(BattleMiniResourcefulArea, (std::vector<int>, highArray))
EVENT(ROOF_MASK_REFRESH, (const RoofMask*, data))
EVENT(BattleAddAirBox, (int, key), (float, x), (float, y), (bool, isSyn))
EVENT(BattleSynAddAirBox, (int, key), (float, x), (float, y))
EVENT(BattleRemoveAirBox, (int, key))

// `state` is 1 on stepping onto the gun or box and 0 on leaving it; `max` is the opening time in seconds.
EVENT(BattleGunArea, (int, state), (int, gunId), (int, key))
EVENT(BattleOpenBox, (int, state), (float, max))
EVENT(BattlePickupItem, (const PickupNotice*, data))
EVENT(BattleInitClipNumber, (int, now), (int, max))
EVENT(BattleUpdateClipMax, (int, max))
EVENT(GamePropRange, (bool, visible), (Joystick::State, touchType), (std::optional<Color>, color), (float, rangeRadius),
      (float, sightRadius), (BattlePropData*, prop), (std::optional<Vec2>, point), (Node*, node))

// The kill feed, which the classic match has too.
EVENT(CHANGE_KILL_NUMBER, (int, killNumber))
EVENT(SHOW_COMBO_MESSAGE, (std::string, userName), (int, comboNumber))
EVENT(SHOW_DEAD_MESSAGE, (std::string, left), (std::string, center), (std::string, right))

// In a namespace, because a view and a widget have the same names.
namespace event {
EVENT(BattleChatView, (bool, isShow))
EVENT(BattlePickupGun, (component::Clip*, clipC))
} // namespace event

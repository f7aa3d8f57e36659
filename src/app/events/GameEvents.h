// Events of a second-generation match that the dungeon and the battle mode share.
// Pointers in a payload are valid only while the event is being delivered.
#pragma once

#include <cstdint>
#include <optional>

#include "app/events/Declare.h"
#include "varogame/Joystick.h"

class BrawlerData;
namespace BrawlerDefined {
enum class AllStateIndex;
}
namespace G_GameDefined {
enum class CleanTaskTypes;
}

EVENT(GameCleanTask, (G_GameDefined::CleanTaskTypes, taskType), (int, exp))
EVENT(GameOpenDoor)
// The local player's hero stands in the open door, but the partner isn't ready to go on.
EVENT(GameWaitAtDoor)
EVENT(GameLoadNextFinish)
EVENT(GameRefreshExp)
EVENT(GameExpDropOut, (Vec2, point), (int, count))

EVENT(GameAddBrawlerPhoto, (BrawlerData*, data))
EVENT(GameAddBossPhoto, (BrawlerData*, data))
EVENT(GameBrawlerExit, (int64_t, userId))
EVENT(GameBrawlerSuicide, (int64_t, userId))
EVENT(GameCallRemoveBrawler)
// A state flag of the local player's brawler.
EVENT(GameBrawlerState, (BrawlerDefined::AllStateIndex, state), (bool, enable))
EVENT(GamePlayRedEffect)

EVENT(GameControllerRefresh)
EVENT(GameOnSkillRelease, (int64_t, time))
// `node` is the stick, or null if only the color changes.
EVENT(GameSkillRange, (bool, visible), (Joystick::State, touchType), (std::optional<Color>, color),
      (std::optional<Vec2>, sight), (Node*, node))

// A hit in a dungeon, for the roster to report. `powerId` is 0 for a plain attack; `hitType` is 0 bullet, 1 buff or
// 2 missile; `buffType` is the buff that the hit carries, or 0; `distance` is 1 in the far band of a damage area.
EVENT(Debug_Hit, (int64_t, hitBrawler), (int64_t, shootBrawler), (int, launcher), (int, powerId), (int, hitType),
      (int, buffType), (int, distance))

// `number` is how many shots the clip now holds.
EVENT(BattleClipSub, (int, number))
EVENT(LoadBulletClip)
EVENT(LoadBulletClipFinish)
EVENT(NoBulletAni)

// In a namespace, because the effect's class has the same name.
namespace event {
EVENT(BloodSuckingEffect, (int64_t, userId))
} // namespace event

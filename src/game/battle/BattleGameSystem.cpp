#include "game/battle/BattleGameSystem.h"

#include "game/battle/system/AirHeightSystem.h"
#include "game/battle/system/BattleBombAreaSys.h"
#include "game/battle/system/BattleBuffSys.h"
#include "game/battle/system/BattleGreenSystem.h"
#include "game/battle/system/BattleGuideIconSys.h"
#include "game/battle/system/BattleItemsSystem.h"
#include "game/battle/system/BattleMoveVisibleSys.h"
#include "game/battle/system/BattleRoomSystem.h"
#include "game/battle/system/BattleVisibleSys.h"
#include "game/battle/system/ScaleSystem.h"
#include "game/esc/system/AttackEveryTimeSystem.h"
#include "game/esc/system/BattleAutoAimSystem.h"
#include "game/esc/system/BattleBulletContactSystem.h"
#include "game/esc/system/BattleHeartBeatSystem.h"
#include "game/esc/system/ContactSystem.h"
#include "game/esc/system/LauncherSystem.h"
#include "game/esc/system/MoveSystem.h"
#include "game/esc/system/MoveToSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/esc/system/TimerSystems.h"

namespace {
constexpr int BattleUpdatesPerPosition = 5;
}

// The order matters. The camera moves by the zoom of the update before; the height in the air changes before the map
// takes its zoom from it. Ground items are placed before the guide icons look for guns and before the view grid shows
// them, and the grass is looked at before the houses.
BattleGameSystem::BattleGameSystem() : SystemList(Digest::Sent) {
    Add<BattleHeartBeatSystem>();
    Add<ContactSystem>();
    Add<MoveToSystem>();
    Add<MoveSystem>(BattleUpdatesPerPosition);
    Add<AirHeightSystem>();
    Add<PrefabSystem>();
    Add<BattleAttackEveryTimeSys>();
    Add<LauncherSystem>();
    Add<DurationDestorySystem>();
    Add<DelaySystem>();
    Add<BattleBulletContactSystem>();
    Add<DelayArraySystem>();
    Add<ScaleSystem>();
    Add<BattleGreenSystem>();
    Add<BattleRoomSystem>();
    Add<BattleAutoAimSystem>();
    Add<BattleItemsSystem>();
    Add<BattleGuideIconSys>();
    Add<BattleVisibleSys>();
    Add<BattleBombAreaSys>();
    Add<BattleMoveVisibleSys>();
    Add<BattleBuffSys>();
}

#include "game/esc/system/GameSystem.h"

#include "game/esc/system/AttackEveryTimeSystem.h"
#include "game/esc/system/BulletContactSystem.h"
#include "game/esc/system/ChaserSystem.h"
#include "game/esc/system/ContactSystem.h"
#include "game/esc/system/HeartBeatSystem.h"
#include "game/esc/system/LauncherSystem.h"
#include "game/esc/system/MainAutoPathSystem.h"
#include "game/esc/system/MoveSystem.h"
#include "game/esc/system/MoveToSystem.h"
#include "game/esc/system/PrefabSystem.h"
#include "game/esc/system/ShowMonsterSystem.h"
#include "game/esc/system/TimerSystems.h"

namespace {
constexpr int UpdatesPerPosition = 20;
}

// The order matters: steering comes before movement, movement before the prefabs place their nodes, launching before
// the bullets' timers and hits.
GameSystem::GameSystem() : SystemList(Digest::Sent) {
    Add<HeartBeatSystem>();
    Add<ContactSystem>();
    Add<ChaserSystem>();
    Add<MoveToSystem>();
    Add<MoveSystem>(UpdatesPerPosition);
    Add<PrefabSystem>();
    Add<MainAutoPathSystem>();
    Add<AttackEveryTimeSystem>();
    Add<LauncherSystem>();
    Add<DurationDestorySystem>();
    Add<DelaySystem>();
    Add<BulletContactSystem>();
    Add<DelayArraySystem>();
    Add<ShowMonsterSystem>();
}

#include "game/ui/level/LevelViewModule.h"

#include <algorithm>

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Modules.h"
#include "game/GameDefined.h"
#include "game/tables/GameData.h"

namespace {
constexpr int WinningRank = 1;
}

LevelViewModule& LevelViewModule::get() { return Modules::get<LevelViewModule>(); }

LevelViewModule::LevelViewModule() {
    _events += EventManager::addEventListener<GC_SWITCH_TO_BATTLE_GROUND>([this](const auto& start) {
        _runRaidsId = start.raidsId;
        _EnterRoom(start.levelId);
    });
    _events += EventManager::addEventListener<GC_NEXT_LEVEL>([this](const GC_NEXT_LEVEL& next) {
        if (next.errorCode == 0) _EnterRoom(next.levelId);
    });
    _events += EventManager::addEventListener<GameCleanTask>([this](const GameCleanTask& step) {
        if (step.taskType == G_GameDefined::CleanTaskTypes::Clean) _runCleared = _runLevel;
    });
}

void LevelViewModule::SetData(const GC_REQUEST_LOGIN& reply) {
    _best.clear();
    _maxRaidsId = std::max(Tutorial + 1, reply.userInfo.maxRaidsId);
    _Record(reply.userInfo.maxRaidsId, reply.userInfo.maxRaidsLv);
    for (const record::RaidsInfo& info : reply.raidsInfos) _Record(info.raidsId, info.maxLevel);
}

void LevelViewModule::_EnterRoom(int levelId) {
    _runLevel = levelId;
    _runCleared = levelId - 1;
}

void LevelViewModule::UpdateLevel(const GC_PVE_GAME_OVER& result) {
    const int raidsId = _runRaidsId != 0 ? _runRaidsId : result.raidsId;
    _Record(raidsId, std::max(_runCleared, result.rank == WinningRank ? G_Utility::MapLevelsCount(raidsId) : 0));
}

void LevelViewModule::_Record(int raidsId, int clearedLevels) {
    if (!G_Utility::MapRaidsData().contains(raidsId)) return;
    int& best = _best[raidsId];
    best = std::max(best, clearedLevels);
    if (best >= G_Utility::MapLevelsCount(raidsId)) _maxRaidsId = std::max(_maxRaidsId, raidsId + 1);
}

std::vector<DungeonProgress> LevelViewModule::Dungeons() const {
    std::vector<DungeonProgress> dungeons;
    for (const auto& [raidsId, data] : G_Utility::MapRaidsData()) {
        const auto known = _best.find(raidsId);
        int best = known == _best.end() ? 0 : known->second;
        // A dungeon opens only when the one before is cleared; the tutorial may be skipped.
        if (raidsId != Tutorial && raidsId < _maxRaidsId) best = std::max(best, data.count);
        dungeons.push_back({.raidsId = raidsId, .levels = data.count, .best = best, .locked = raidsId > _maxRaidsId});
    }
    return dungeons;
}

int LevelViewModule::Recommended(bool alone) const {
    int newest = Tutorial;
    bool newcomer = true;
    for (const DungeonProgress& dungeon : Dungeons()) {
        if (!dungeon.locked) newest = dungeon.raidsId;
        if (dungeon.raidsId == Tutorial ? dungeon.IsCleared() : dungeon.best > 0) newcomer = false;
    }
    return newcomer && alone ? Tutorial : newest;
}

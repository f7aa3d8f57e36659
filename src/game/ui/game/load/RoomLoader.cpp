#include "game/ui/game/load/RoomLoader.h"

#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/utility/UserInfo.h"
#include "game/dungeon/GameModule.h"
#include "game/prefab/brawler/BrawlerManager.h"

namespace {
constexpr float AskInterval = 0.4f;
} // namespace

RoomLoader::RoomLoader(GameModule& game, Params params) : _game(game), _params(std::move(params)) {
    listen<GC_ADD_PVE_ROLE>(this, [this](const GC_ADD_PVE_ROLE& message) {
        if (message.level == _params.level) _heard.emplace_back(message);
    });
    // A full list replaces everything before it.
    listen<GC_SYN_PVE_PLAYER>(this, [this](const GC_SYN_PVE_PLAYER& message) {
        if (message.levelId == _params.level) _heard = {message};
    });
}

void RoomLoader::Start() {
    for (const auto& resource : _game.Res().RemoveTextureDict()) _game.Res().Release(resource);
    _resources = _game.Res().LoadTextureDict();
    scheduleUpdate([this](float dt) { _Step(dt); });
    if (_params.rosterPatience <= 0) return;
    // If this digest is out of date, the server answers with the full list.
    every(AskInterval, [this] {
        if (_heard.empty()) SendCG_BATTLE_STATE(_game.SyncData());
    });
}

std::vector<record::PvePlayerCombatInfo> RoomLoader::Announced() const {
    std::vector<record::PvePlayerCombatInfo> all;
    for (const auto& heard : _heard) {
        const auto& infos = std::visit([](const auto& message) { return message.playerInfos; }, heard);
        all.insert(all.end(), infos.begin(), infos.end());
    }
    return all;
}

void RoomLoader::_Step(float dt) {
    _elapsed += dt;
    if (_loaded < _resources.size()) _game.Res().Load(_resources[_loaded++]);

    float share = _resources.empty() ? 1 : static_cast<float>(_loaded) / static_cast<float>(_resources.size());
    if (_elapsed < _params.shortest) share = std::min(share, _elapsed / _params.shortest);
    if (_params.onProgress) _params.onProgress(share);
    if (share >= 1 && (!_heard.empty() || _elapsed >= _params.rosterPatience)) _Finish();
}

void RoomLoader::_Finish() {
    unscheduleUpdate();
    _game.UpdateMap();
    for (const auto& heard : _heard)
        std::visit([this](const auto& message) { _game.LoadBrawlersToCache(message); }, heard);
    _game.Brawlers()._AddCacheBrawlers();
    SendCG_REAL_ADD_TO_BATTLE({.userId = UserInfo::getUserId(), .levelId = _params.level});
    _params.onLoaded();
}

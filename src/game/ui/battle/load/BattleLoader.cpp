#include "game/ui/battle/load/BattleLoader.h"

#include <algorithm>

#include "app/manager/EventManager.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Clock.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleResModule.h"
#include "game/battle/items/BattleItemModule.h"

namespace {

// Loaded in advance: in the middle of a fight, reading the file would make the game stutter.
constexpr std::string_view BattleSounds[] = {
    "music/battle/effect_gasAlert.wav", "music/battle/effect_bombAlert.wav", "music/battle/effect_run.wav",
    "music/battle/effect_bombing.wav",  "music/battle/effect_wind.wav",
};

} // namespace

BattleLoader::BattleLoader(BattleGameModule& game, Params params) : _game(game), _params(std::move(params)) {
    _Hear();
    _PlanWork();
    scheduleUpdate([this](float dt) { _Step(dt); });
}

void BattleLoader::_Hear() {
    using EventManager::addEventListener;
    auto* roster = &_game.Brawlers();
    keep(addEventListener<GC_SYN_PVP_PLAYER>(roster, &BattleBrawlerManager::OnLoadSynPlayers));
    keep(addEventListener<GC_PVP_PLAYER_JUMP>(roster, &BattleBrawlerManager::OnLoadJump));
    keep(addEventListener<GC_MOVE_POSITION>(roster, &BattleBrawlerManager::OnLoadMove));
    keep(addEventListener<GC_CHANGE_HP>(roster, &BattleBrawlerManager::OnLoadChangeHp));
    keep(addEventListener<GC_SYN_NEW_PVP_BATTLE_BUFF>(roster, &BattleBrawlerManager::OnLoadSynBuff));
    keep(addEventListener<GC_CREATE_BUFF>(roster, &BattleBrawlerManager::OnLoadAddBuff));
    keep(addEventListener<GC_REMOVE_BUFF>(roster, &BattleBrawlerManager::OnLoadRemoveBuff));
    auto* items = &_game.Items();
    keep(addEventListener<GC_SYN_ITEMS>(items, &BattleItemModule::OnLoadSynItems));
    keep(addEventListener<GC_ADD_ITEMS>(items, &BattleItemModule::OnLoadAddItems));
    keep(addEventListener<GC_REMOVE_ITEM>(items, &BattleItemModule::OnLoadRemoveItems));
    keep(addEventListener<GC_SYN_EQUIP>(items, &BattleItemModule::OnLoadSynEquipItems));
    keep(addEventListener<GC_EQUIP_ITEM>(items, &BattleItemModule::OnLoadEquip));
    keep(addEventListener<GC_SYN_PLAYER_EQUIP_LV>(items, &BattleItemModule::OnLoadSynEquipLv));
    keep(addEventListener<GC_START_BATTLE>(this, &BattleLoader::_OnReceiveStart));
}

// A player who came back into a running fight may hear of the start again when the players are already on the field.
void BattleLoader::_OnReceiveStart(const GC_START_BATTLE& message) {
    _startData = {message, Clock::now()};
    if (_game.SceneState() == BattleGameDefined::SceneTypes::Fighting) return;
    _game.SetSceneState(BattleGameDefined::SceneTypes::Fighting);
    _game.Brawlers().OnLoadStartBattle();
}

void BattleLoader::_PlanWork() {
    for (const std::string_view sound : BattleSounds) _game.PreloadAudio(sound);
    for (const auto& resource : _game.Resource().LoadTextureDict())
        _work.emplace_back([this, resource] { _game.Resource().Load(resource); });
    _work.emplace_back([this] {
        _game.Single().Load([self = Weak<BattleLoader>(this)] {
            if (self) self->_isDisplayLoaded = true;
        });
    });
    _pieces = _work.size();
}

void BattleLoader::_Step(float dt) {
    _elapsed += dt;
    if (!_work.empty()) {
        const auto piece = std::move(_work.front());
        _work.pop_front();
        piece();
    }
    const float done = 1 - static_cast<float>(_work.size()) / static_cast<float>(_pieces);
    const float share = std::min(done, _elapsed / _params.shortest);
    if (_params.onProgress) _params.onProgress(std::min(1.f, share));
    if (share < 1 || !_isDisplayLoaded) return;
    unscheduleUpdate();
    _params.onLoaded();
}

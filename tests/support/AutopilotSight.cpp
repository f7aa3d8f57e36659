// How the autopilot plays by what the client shows, against a server in another process.
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/battle/BattleTeamModule.h"
#include "game/battle/GunManager.h"
#include "game/dungeon/GameModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/BrawlerManager.h"
#include "server/battle/Rulebook.h"
#include "tests/support/Autopilot.h"
#include "tests/support/Driver.h"

std::optional<Autopilot::Room> Autopilot::roomInSight() {
    const GameModule* game = GameModule::Current();
    const MapLayout* layout = game && game->IsRuning() ? game->MapInfo() : nullptr;
    if (!layout) return std::nullopt;
    if (std::exchange(_seenLayout, layout) != layout) _seenFloor.emplace(*layout, Vec2{layout->size.width / 2, 120});
    const BrawlerPrefab* self = game->GetBrawler();
    Room room{.floor = &*_seenFloor,
              .level = game->Level(),
              .stands = self && self->Data().Hp() > 0,
              .isBegun = game->Group() > 0,
              .isClear = _driver.shown("card0"),
              .gun = self ? self->Data().GunId() : 0};
    for (const auto& [id, figure] : game->GetAll()) {
        if (id >= 0 || !figure || figure->Data().IsDead()) continue;
        room.monsters.push_back(figure->Point().Get());
        room.hits += figure->Data().Hp();
    }
    return room;
}

bool Autopilot::hasLandedInSight() {
    const BattleGameModule* game = BattleGameModule::Current();
    return game && game->SceneState() == BattleGameDefined::SceneTypes::Fighting &&
           game->HasFlowState(BattleGameModule::BattleState::Down);
}

// Takes the nearest gun, and then attacks the nearest enemy.
void Autopilot::stepInBattleInSight(Vec2 at) {
    const BattleGameModule& game = *BattleGameModule::Current();
    const server::Rulebook& rules = server::battleRules();
    const Floor& floor = *rules.field.floor;
    const BattleBrawlerPrefab* self = BattleGameModule::OwnBrawler();
    if (!self) return;
    const auto isCloser = [at](Vec2 point, const std::optional<Vec2>& best) {
        return !best || at.distanceTo(point) < at.distanceTo(*best);
    };
    const GunManager& guns = *self->GetComponent<GunManager>();
    std::optional<Vec2> goal;
    if (const auto* ground = EntityManager::GetComponent<component::MapItems>(); ground && !guns.IsHavePrimary()) {
        for (const auto& [key, item] : ground->itemsMap) {
            const bool isGun = item.type == BattleGameDefined::ItemTypes::Gun;
            if (isGun && isCloser({item.x, item.y}, goal)) goal = {item.x, item.y};
        }
    }
    std::optional<Vec2> enemy;
    for (const auto& [id, figure] : game.Brawlers().GetAll()) {
        if (!figure || figure.get() == self || game.Team().InTeam(id) || game.Brawlers().GetData(id)->IsInAir())
            continue;
        if (isCloser(figure->Point().Get(), enemy)) enemy = figure->Point().Get();
    }
    const server::BattleGun* gun = findIn(rules.guns, guns.GunId());
    const float reach = gun ? gun->reach : 0;
    const bool isInReach = enemy && at.distanceTo(*enemy) < reach && floor.canShoot(at, *enemy);
    setAttack(isInReach, enemy.value_or(Vec2{}));
    if (!goal && !isInReach) goal = enemy;
    const BattleSingleM::GasStep& gas = game.Single().Step();
    if (gas.curState >= 0 && gas.curCenter.distanceTo(at) > gas.curRadius * 0.9f) goal = gas.curCenter;
    steer(floor, at, goal ? floor.spotNear(*goal) : at);
}

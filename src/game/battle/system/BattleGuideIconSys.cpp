#include "game/battle/system/BattleGuideIconSys.h"

#include "game/battle/BattleGameDefined.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/GunManager.h"
#include "game/esc/BasePrefab.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/StateSender.h"

namespace GuideTypes = BattleGameDefined::GuideTypes;

namespace {

using component::FoodSound;
using component::GuideIconReceiver;
using component::GuideIconSend;

// An entity carries one arrow at most.
void showArrow(GuideIconReceiver& receiverC, int type, Entity& target) {
    if (target.Get<GuideIconSend>()) return;
    receiverC.addArray.push_back({type, &EntityManager::AddComponent<GuideIconSend>(target)});
}

void removeArrow(GuideIconReceiver& receiverC, Entity& target) {
    const auto* sendC = target.Get<GuideIconSend>();
    if (!sendC) return;
    receiverC.removeArray.push_back(sendC->Id());
    EntityManager::RemoveComponent<GuideIconSend>(target);
}

Vec2 placeOf(const Entity& entity) { return entity.Get<component::Point>()->Get(); }

bool isRunningInTheOpen(const Entity& brawler) {
    const auto& stateC = *brawler.Get<component::StateSender>();
    return stateC.HasState(AllStateIndex::Move) && !stateC.HasState(AllStateIndex::InGrass) &&
           !stateC.HasState(AllStateIndex::Invisibility);
}

} // namespace

void BattleGuideIconSys::OnUpdate(float, float) {
    auto* receiverC = EntityManager::GetComponent<GuideIconReceiver>();
    if (receiverC) {
        _UpdateFootsteps(*receiverC);
        _UpdateSafeZone(*receiverC);
        _UpdateWeapon(*receiverC);
    }
    _PlaySteps(receiverC ? receiverC->Entity() : nullptr);
}

// An arrow stays during short stops.
void BattleGuideIconSys::_UpdateFootsteps(GuideIconReceiver& receiverC) const {
    constexpr float Nearest = 1000, Farthest = 1500;
    constexpr int LingerUpdates = 30;
    const Vec2 own = placeOf(*receiverC.Entity());
    for (const auto& stepsC : EntityManager::GetComponentArray<FoodSound>()) {
        Entity& enemy = *stepsC.Entity();
        const float distance = placeOf(enemy).distanceTo(own);
        if (isRunningInTheOpen(enemy) && distance >= Nearest && distance <= Farthest) {
            showArrow(receiverC, GuideTypes::TipsFootSound, enemy);
            enemy.Get<GuideIconSend>()->delay = 0;
        } else if (auto* sendC = enemy.Get<GuideIconSend>(); sendC && ++sendC->delay >= LingerUpdates) {
            removeArrow(receiverC, enemy);
        }
    }
}

void BattleGuideIconSys::_UpdateSafeZone(GuideIconReceiver& receiverC) const {
    const auto* gasC = EntityManager::GetComponent<component::GasCircle>();
    if (!gasC) return;
    const bool isAnnounced = gasC->toPoint && gasC->toRadius > 1;
    if (isAnnounced && placeOf(*receiverC.Entity()).distanceTo(*gasC->toPoint) >= gasC->toRadius) {
        showArrow(receiverC, GuideTypes::TipsSafe, *gasC->Entity());
    } else {
        removeArrow(receiverC, *gasC->Entity());
    }
}

// There may be many guns: while none comes or goes, the search is repeated only now and then.
BasePrefab* BattleGuideIconSys::_NearestGun(Vec2 from) {
    constexpr int UpdatesPerSearch = 10;
    const auto* itemsC = EntityManager::GetComponent<component::MapItems>();
    if (!itemsC) return nullptr;
    const auto guns = itemsC->prefabTypeMap.find(BattleGameDefined::ItemTypes::Gun);
    if (guns == itemsC->prefabTypeMap.end()) return nullptr;
    if (std::exchange(_gunCount, guns->second.size()) == guns->second.size() && _nearest &&
        ++_updatesSinceSearch < UpdatesPerSearch)
        return _nearest.get();
    _updatesSinceSearch = 0;
    _nearest = nullptr;
    float least = 0;
    for (const auto& [key, gun] : guns->second) {
        const float distance = gun->position().distanceTo(from);
        if (_nearest && distance >= least) continue;
        _nearest = gun;
        least = distance;
    }
    return _nearest.get();
}

// A player who has a gun needs no arrow.
void BattleGuideIconSys::_UpdateWeapon(GuideIconReceiver& receiverC) {
    constexpr float Reached = 150;
    const Vec2 own = placeOf(*receiverC.Entity());
    BasePrefab* nearest = receiverC.Entity()->Get<GunManager>()->IsHavePrimary() ? nullptr : _NearestGun(own);
    if (receiverC.nearlyGun && !(receiverC.nearlyGun == nearest)) removeArrow(receiverC, receiverC.nearlyGun->Entity());
    receiverC.nearlyGun = nearest;
    if (!nearest) return;
    if (placeOf(nearest->Entity()).distanceTo(own) > Reached) {
        showArrow(receiverC, GuideTypes::TipsWeapon, nearest->Entity());
    } else {
        removeArrow(receiverC, nearest->Entity());
    }
}

// Without a listener, all fall silent.
void BattleGuideIconSys::_PlaySteps(const Entity* listener) const {
    constexpr float HearingRange = 700;
    BattleGameModule& game = *BattleGameModule::Current();
    for (auto& stepsC : EntityManager::GetComponentArray<FoodSound>()) {
        const Entity& enemy = *stepsC.Entity();
        const bool isHeard =
            listener && isRunningInTheOpen(enemy) && placeOf(enemy).distanceTo(placeOf(*listener)) <= HearingRange;
        if (std::exchange(stepsC.IsPlaying, isHeard) == isHeard) continue;
        if (isHeard) {
            stepsC.PlayId = game.PlayAudio("music/battle/effect_run.wav", true);
        } else {
            game.StopAudio(std::exchange(stepsC.PlayId, {}));
        }
    }
}

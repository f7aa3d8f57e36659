// A lighter record of a brawler, shaped for the battle mode: no skill, grow-up, buffs or endurance.
// Nothing that runs uses it: `BattleBrawlerManager` keeps the players of a battle.
#pragma once

#include <memory>

#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/data/BaseBrawlerData.h"

class BrawlerGrowUp;

class BattleBrawlerData : public BaseBrawlerData, public std::enable_shared_from_this<BattleBrawlerData> {
public:
    static std::shared_ptr<BattleBrawlerData> Create() { return std::make_shared<BattleBrawlerData>(); }

    // Hangs the record on the component. The entity has its state sender already.
    void InitData(const BrawlerSource& source, component::Brawler& brawlerC, Entity& brawlerEntity);

    void setHeroId(int id) { _heroId = id; }
    int Height() const { return Source().height; }
    int BaseHpMax() const { return Source().maxHp; }
    void SetHp(int value);
    bool IsDead() const { return Hp() <= 0; }

    // Only the dungeon's record has these.
    bool IsDurability() const { return false; }
    std::optional<int> HitEffect() const { return std::nullopt; }
    std::shared_ptr<BrawlerGrowUp> GrowUp() const { return nullptr; }
};

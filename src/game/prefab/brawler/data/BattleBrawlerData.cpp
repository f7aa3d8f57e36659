#include "game/prefab/brawler/data/BattleBrawlerData.h"

void BattleBrawlerData::InitData(const BrawlerSource& source, component::Brawler& brawlerC, Entity& brawlerEntity) {
    brawlerC.battleData = shared_from_this();
    _Attach(brawlerEntity);
    _SetSource(source);
    SetHp(source.hp);
    SetHpMax(source.maxHp);
    SetPhoto(source);
    if (!_IsOnLine()) OutLine();
}

void BattleBrawlerData::SetHp(int value) {
    hp.set(value);
    if (IsDead()) showState.set(BrawlerDefined::ShowState::Dead);
}

#include "game/prefab/brawler/data/BaseBrawlerData.h"

#include <algorithm>

namespace {
constexpr size_t LongestPhotoId = 10;
}

void BaseBrawlerData::SetPhoto(const record::PlayerCombatInfo& record) {
    photo.set(record.headImage.size() > LongestPhotoId ? record.headImage : std::to_string(_heroId));
}

void BaseBrawlerData::AddHp(int value) { hp.set(static_cast<int>(std::min<int64_t>(int64_t{Hp()} + value, HpMax()))); }

void BaseBrawlerData::PlayDance(int danceId) {
    _danceId = danceId;
    PushTempState(AllStateIndex::Dance, true); // another dance may follow the first
}

void BaseBrawlerData::_Attach(Entity& brawlerEntity) {
    _brawlerEntity = &brawlerEntity;
    _stateC = brawlerEntity.Get<component::StateSender>();
}

void BaseBrawlerData::_SetSource(const BrawlerSource& source) {
    _source = source;
    _heroId = source.heroId;
}

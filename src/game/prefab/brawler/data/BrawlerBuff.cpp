#include "game/prefab/brawler/data/BrawlerBuff.h"

#include "engine/Find.h"

#include <algorithm>

namespace {
constexpr int FirstValueIndex = 1000;
}

BrawlerBuff::BrawlerBuff(int id, const BuffDefinition& definition)
    : _id(id), _definition(definition), _duration(definition.duration) {
    for (const BuffValueDefinition& record : definition.array) _values.emplace_back(FirstValueIndex + id, record);
}

BrawlerBuffValue* BrawlerBuff::GetValue(BrawlerDefined::BuffTypes type) {
    return findIn(_values, type, &BrawlerBuffValue::Type);
}

void BrawlerBuff::SubDuration(float tick) { _duration = std::max(_duration - tick, 0.0f); }

void BrawlerBuff::Finish() {
    for (const auto& callFunc : std::exchange(_callFuncs, {})) callFunc();
}

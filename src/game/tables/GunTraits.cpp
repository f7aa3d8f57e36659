#include "game/tables/GunTraits.h"

#include <cmath>
#include <sstream>

#include "engine/Log.h"
#include "game/tables/WeaponRows.h"

namespace {

// Each kind has ten ids; the value grows from one id to the next.
struct Kind {
    int firstId;
    GunTrait::Effect effect;
    float first;
    float growth;
    float seconds = 0;
};
constexpr int StepsOfAKind = 10;

constexpr Kind Kinds[] = {
    {7500, GunTrait::Burns, 20, 8, 3},  {7510, GunTrait::Slows, 15, 5, 2},   {7520, GunTrait::Pushes, 1, 1},
    {7530, GunTrait::HitsHard, 6, 3},   {7540, GunTrait::Drains, 4, 2},      {7550, GunTrait::ShootsFar, 8, 4},
    {7580, GunTrait::BlowsWide, 10, 5}, {7590, GunTrait::ReloadsFast, 8, 4}, {7600, GunTrait::Holds, 15, 4, 0.8f},
    {7630, GunTrait::Pushes, 2, 1},     {7650, GunTrait::Poisons, 15, 5, 4}, {7660, GunTrait::Hurries, 5, 2},
    {7680, GunTrait::HoldsMore, 5, 5},  {7690, GunTrait::Holds, 6, 2, 0.8f}, {7730, GunTrait::Slows, 20, 5, 2},
};

} // namespace

std::vector<GunTrait> GunTraits::in(std::string_view ids) {
    std::vector<GunTrait> traits;
    std::istringstream list{std::string(ids)};
    for (std::string word; std::getline(list, word, ',');) {
        const int id = std::atoi(word.c_str());
        const auto* kind = std::ranges::find(Kinds, id - id % StepsOfAKind, &Kind::firstId);
        if (kind == std::end(Kinds)) {
            logError("[GunTraits] nothing does {}", word);
            continue;
        }
        const auto step = static_cast<float>(id - kind->firstId);
        traits.push_back({kind->effect, kind->first + kind->growth * step, kind->seconds});
    }
    return traits;
}

void GunTraits::improve(WeaponLevelRow& gun) {
    for (const GunTrait& trait : in(gun.buffs)) {
        const float share = trait.value / 100;
        if (trait.effect == GunTrait::ShootsFar) {
            gun.range *= 1 + share;
            gun.autoAimRange *= 1 + share;
        } else if (trait.effect == GunTrait::BlowsWide) {
            gun.explosion *= 1 + share;
        } else if (trait.effect == GunTrait::ReloadsFast) {
            gun.powerCD *= 1 - share;
        } else if (trait.effect == GunTrait::HoldsMore) {
            gun.maxPower += static_cast<int>(trait.value);
        }
    }
}

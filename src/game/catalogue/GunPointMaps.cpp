#include "game/catalogue/GunPointMaps.h"

#include <span>

#include "engine/Log.h"
#include "game/tables/RoleIds.h"

namespace {

struct Heights {
    int gun;
    int byHero[HeroCount];
};

constexpr Heights Battle[] = {
    {10001, {26, 26, 26, 26, 26, 26, 26, 30, 26, 26, 26}}, {10002, {32, 26, 26, 26, 26, 33, 33, 40, 37, 30, 33}},
    {10003, {26, 26, 26, 26, 26, 40, 33, 40, 38, 30, 31}}, {10004, {26, 26, 26, 26, 26, 31, 26, 35, 30, 26, 26}},
    {10005, {32, 32, 26, 26, 26, 36, 36, 35, 37, 31, 33}}, {10006, {26, 26, 26, 26, 26, 36, 31, 35, 33, 31, 31}},
    {10007, {26, 26, 26, 26, 26, 36, 31, 35, 33, 31, 31}},
};

constexpr Heights Dungeon[] = {
    {10024, {26, 26, 26, 26, 26, 40, 26, 32, 26, 26, 26}}, {10021, {26, 26, 20, 26, 26, 36, 20, 23, 26, 20, 26}},
    {10017, {26, 35, 26, 26, 26, 36, 26, 36, 26, 26, 26}}, {10022, {26, 26, 26, 26, 26, 36, 26, 26, 26, 26, 26}},
    {10023, {20, 26, 20, 26, 26, 26, 26, 23, 26, 20, 26}},
};

const Heights* rowOf(std::span<const Heights> table, int gun) {
    for (const Heights& row : table) {
        if (row.gun == gun) return &row;
    }
    return nullptr;
}

std::optional<Vec2> pointOf(const Heights* row, int hero) {
    if (!row || hero < 1 || hero > HeroCount) return std::nullopt;
    return Vec2{0, row->byHero[hero - 1]};
}

} // namespace

std::optional<Vec2> BattleGunPointMap::Get(int hero, int gun) {
    const Heights* row = rowOf(Battle, gun);
    if (!row) logInfo("hero: {}, gun: {}", hero, gun);
    return pointOf(row, hero);
}

std::optional<Vec2> DungeonGunPointMap::Get(int hero, int gun) { return pointOf(rowOf(Dungeon, gun), hero); }

#include "game/catalogue/CatalogueTables.h"

namespace CatalogueTables {
namespace {

using element::Gun;

struct Hero {
    int id;
    int modelId;
    float scale;
    int dungeonHpPos;
    int battleHpPos;
    float flashCD;
};

constexpr Hero Heroes[] = {
    {1, 100001, 1, 120, 120, 7},   {2, 100002, 1, 133, 128, 7},    {3, 100003, 1, 126, 126, 7},
    {4, 100004, 1, 133, 130, 7},   {5, 100005, 1, 128, 128, 7},    {6, 100006, 1.2f, 145, 128, 7},
    {7, 100007, 1, 120, 128, 7},   {8, 100008, 1.2f, 138, 128, 7}, {9, 100009, 1, 122, 128, 10},
    {10, 1000010, 1, 138, 128, 7}, {11, 1000011, 1, 150, 150, 10},
};

struct BattleGunRow {
    int id;
    int launcherId;
    int clip;
    float loading;
    float speed;
    float weight;
    int consume;
    float muzzleHeight; // for heroes to whom GunPointMaps gives no other
};

constexpr BattleGunRow BattleGuns[] = {
    {10001, 19, 0, 0, 0.4f, 0, 1, 26},      {10002, 14, 17, 2.2f, 0.3f, 1, 1, 36},
    {10003, 15, 15, 2.5f, 0.1f, 3, 1, 35},  {10004, 16, 27, 3, 0.5f, 5, 3, 31},
    {10005, 17, 5, 4, 0.8f, 4, 1, 36},      {10006, 18, 1, 6, 2.5f, 6.5f, 1, 0},
    {10007, 20, 50, 5, 0.05f, 6.5f, 1, 31},
};

ElementArray skinOf(const Hero& hero, int modelType, Size bodySize) {
    return {
        element::Brawler{.modelId = hero.modelId, .modelType = modelType, .bodySize = bodySize, .scale = hero.scale}};
}

} // namespace

std::vector<ModelEntry> battleHeroes() {
    std::vector<ModelEntry> entries;
    for (const Hero& hero : Heroes) {
        entries.push_back(
            {hero.id, hero.battleHpPos, hero.flashCD, skinOf(hero, element::Brawler::BattleModel, {30, 80})});
    }
    return entries;
}

std::vector<ModelEntry> dungeonHeroes() {
    std::vector<ModelEntry> entries;
    for (const Hero& hero : Heroes) {
        entries.push_back({hero.id, hero.dungeonHpPos, 0, skinOf(hero, element::Brawler::HeroModel, {30, 40})});
    }
    return entries;
}

std::map<int, Gun> battleGuns() {
    std::map<int, Gun> guns;
    for (const BattleGunRow& row : BattleGuns) {
        guns[row.id] = {.id = row.id,
                        .skin = row.id,
                        .gunType = Gun::Battle,
                        .muzzleOffset = {0, row.muzzleHeight},
                        .launcherId = row.launcherId,
                        .clip = row.clip,
                        .loading = row.loading,
                        .speed = row.speed,
                        .weight = row.weight,
                        .consume = row.consume};
    }
    return guns;
}

std::map<int, ElementArray> dungeonGuns() {
    constexpr int GrenadeThrow = 2;
    const auto gun = [](int id, int launcherId) {
        return Gun{.id = id, .skin = id, .muzzleOffset = {0, 21}, .launcherId = launcherId};
    };
    Gun bats = gun(10017, 10);
    bats.resArray = {{.name = "bullet_10017b"}};
    const Gun grenade{.id = 10023,
                      .skin = 10023,
                      .gunType = Gun::Thrown,
                      .muzzleOffset = {0, 31},
                      .launcherId = 12,
                      .resArray = {{.name = "bullet_10076a"}}};
    return {
        {10017, {bats, element::GainEffect{.id = GAINS::BloodSucking}}},
        {10021, {gun(10021, 11)}}, // hair dryer
        {10022, {gun(10022, 9)}},  // boxing glove
        {10023, {grenade, element::Skills{.id = GrenadeThrow}}},
        {10024, {gun(10024, 1)}}, // water gun
    };
}

} // namespace CatalogueTables

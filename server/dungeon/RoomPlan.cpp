#include "server/dungeon/RoomPlan.h"

#include <functional>

#include "server/rules/Tables.h"

namespace server {
namespace {

using Role = Species::Role;

constexpr int EntranceHall = 10000;
constexpr int FirstBossRoom = 10055;
constexpr int EndlessBossInterval = 5;
constexpr int SummonedSlime = 3200013;
constexpr Stand LastStand{32, 35}, MidwayStand{17, 18};

// Factors on an ordinary monster's hit points and damage.
struct Demand {
    float hp;
    float damage;
};
// For each dungeon. Found by playing them in order (`career` of the pilot), so that each asks a little more than the
// one before: the gun that a dungeon lends counts as much as its monsters.
constexpr Demand Demands[]{{1, 0.95f}, {1.13f, 1.2f}, {1.3f, 0.88f},  {1.5f, 2.1f},  {1.72f, 1.45f},
                           {1.97f, 2}, {2.26f, 1.9f}, {2.57f, 2.45f}, {2.92f, 3.5f}, {3.3f, 3.8f}};

// Whether the way from the entrance to the door is free. A player in front of a lone crate there would hide it.
bool isWayFree(const MapLayout* room) {
    constexpr Rect Way{620, 60, 110, 980};
    return std::ranges::none_of(room->bodys.wall, [&](const Rect& wall) { return wall.intersects(Way); });
}

// An `open` room has a free way to the door, and is among the half with the fewest obstacles.
const MapLayout* pickRoom(std::string_view floor, bool forBoss, bool open, Chance& chance) {
    std::vector<const MapLayout*> fitting;
    for (const auto& [id, room] : tables().rooms) {
        if (room.floor == floor && id != EntranceHall && (id >= FirstBossRoom) == forBoss) fitting.push_back(&room);
    }
    if (open) {
        std::erase_if(fitting, std::not_fn(isWayFree));
        std::ranges::stable_sort(fitting, {}, [](const MapLayout* room) { return room->imgLayer.size(); });
        fitting.resize((fitting.size() + 1) / 2);
    }
    return chance.pick(fitting);
}

// Picks one of the list's first few.
int pickAmong(const std::vector<int>& ids, int few, Chance& chance) {
    return ids[chance.between(0, std::min<int>(few, ids.size()) - 1)];
}

MonsterPlan planMonster(int modelId, const Demand& demand, std::optional<Stand> stand = {}) {
    const Species& species = bestiary().at(modelId);
    MonsterPlan plan = species.role == Role::Shooter ? MonsterPlan{&species, 300, 55, 120}
                       : species.role == Role::Charger
                           ? MonsterPlan{&species, 420, 70, 195}
                           : MonsterPlan{&species, modelId == TutorialBoss ? 2400 : 6000, 62, 130};
    plan.hp = std::max(1, static_cast<int>(plan.hp * demand.hp));
    plan.damage = static_cast<int>(plan.damage * demand.damage);
    plan.stand = stand;
    return plan;
}

// Dungeons count from the first one; the tutorial is no harder.
int tierOf(int raidsId) { return std::max(0, raidsId - FirstDungeon); }

Demand demandOf(int raidsId, int level, int players, const Rules& rules) {
    const Demand& dungeon = Demands[std::min<size_t>(tierOf(raidsId), std::size(Demands) - 1)];
    return {rules.monsterHp * (1 + 0.1f * (level - 1)) * dungeon.hp * (players > 1 ? 1.6f : 1),
            rules.monsterDamage * (1 + 0.04f * (level - 1)) * dungeon.damage};
}

void planMidwayBoss(RoomPlan& room, int boss, const Demand& demand) {
    const Demand half{demand.hp / 2, demand.damage};
    room.waves = {{planMonster(boss, half, MidwayStand)}};
    if (boss == SlimeKing) room.summoned = planMonster(SummonedSlime, half);
}

// Each dungeon of a region ends with another of its bosses. A player who goes on after the end meets them all in turn.
MonsterPlan planLastBoss(int raidsId, int levelsBeyond, const Demand& demand) {
    if (raidsId == TutorialDungeon) return planMonster(TutorialBoss, demand);
    const Region& region = regionOf(raidsId);
    const int turn = region.bosses.size() - 1 - (region.lastDungeon - raidsId) + levelsBeyond / EndlessBossInterval;
    return planMonster(region.bosses[turn % region.bosses.size()], demand, LastStand);
}

std::vector<std::vector<MonsterPlan>> planWaves(int raidsId, int level, const Demand& demand, float monsterCount,
                                                Chance& chance) {
    const Region& region = regionOf(raidsId);
    const bool tutorial = raidsId == TutorialDungeon;
    const int tier = tierOf(raidsId);
    const int usual = tutorial ? 3 : std::min(3 + (level + tier) / 3, 7);
    const int count = std::max(1, static_cast<int>(std::lround(usual * monsterCount)));
    std::vector<std::vector<MonsterPlan>> waves(tutorial || level < 3 ? 1 : 2);
    for (auto& wave : waves) {
        for (int i = 0; i < count; ++i) {
            const int modelId = i % 3 == 2 ? pickAmong(region.chargers, 1 + level / 3 + 4 * tier, chance)
                                           : pickAmong(region.shooters, 1 + level + 3 * tier, chance);
            wave.push_back(planMonster(modelId, demand));
        }
    }
    return waves;
}

// Each fight brings one level, as it brings one ability, and leaves the experience bar at another place.
int experienceAfter(int fights) {
    constexpr float IntoNextLevel[] = {0, 0.2f, 0.45f, 0.3f, 0.6f, 0.4f, 0.7f, 0.35f};
    const std::vector<int>& levels = tables().levelExp;
    const int last = levels.size() - 1;
    if (fights >= last) return levels[last] + (fights - last) * (levels[last] - levels[last - 1]);
    return levels[fights] + IntoNextLevel[fights % std::size(IntoNextLevel)] * (levels[fights + 1] - levels[fights]);
}

void shareExperience(RoomPlan& room, int fightsBefore) {
    int left = experienceAfter(fightsBefore + 1) - experienceAfter(fightsBefore);
    int monsters = 0;
    for (const auto& wave : room.waves) monsters += wave.size();
    for (auto& wave : room.waves) {
        for (MonsterPlan& monster : wave) left -= monster.exp = left / monsters--;
    }
}

} // namespace

std::vector<int> RoomPlan::modelIds() const {
    std::set<int> ids;
    for (const auto& wave : waves) {
        for (const MonsterPlan& monster : wave) ids.insert(monster.species->modelId);
    }
    if (summoned) ids.insert(summoned->species->modelId);
    return {ids.begin(), ids.end()};
}

RoomPlan planRoom(int raidsId, int level, int players, const Rules& rules, Chance& chance) {
    const bool tutorial = raidsId == TutorialDungeon;
    if (tutorial && level == 1) return {&tables().rooms.at(EntranceHall)};

    const Region& region = regionOf(raidsId);
    const Demand demand = demandOf(raidsId, level, players, rules);
    const int lastLevel = tables().dungeons.at(raidsId).levels;
    const int beyond = level - lastLevel;
    const bool isMidway = region.midwayBoss && raidsId > FirstDungeon && level == lastLevel / 2;
    const bool isLast = beyond >= 0 && beyond % EndlessBossInterval == 0;
    RoomPlan room{.isBossRoom = isMidway || isLast};
    room.layout = pickRoom(region.floor, room.isBossRoom, tutorial || level == 1, chance);
    if (isMidway) {
        planMidwayBoss(room, region.midwayBoss, demand);
    } else if (isLast) {
        room.waves = {{planLastBoss(raidsId, beyond, demand)}};
    } else {
        room.waves = planWaves(raidsId, level, demand, rules.monsterCount, chance);
    }
    shareExperience(room, level - (tutorial ? 2 : 1));
    return room;
}

} // namespace server

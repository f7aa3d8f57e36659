#include "server/dungeon/Bestiary.h"

#include <functional>

#include "engine/Log.h"
#include "game/catalogue/CatalogueTables.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

using Role = Species::Role;

constexpr int EntranceHall = 10000;
constexpr int FirstBossRoom = 10055;
constexpr int TutorialBoss = 3300009;
constexpr int EndlessBossInterval = 5;
constexpr int SlimeKing = 3300006, SummonedSlime = 3200013;
// Of an ordinary attack, in seconds.
constexpr float AttackTime = 1.5f;
constexpr Stand LastStand{32, 35}, MidwayStand{17, 18};

// What the monsters of each dungeon have, compared with the first one's. Fitted by playing them in order (`career` of
// the pilot), so that each asks a little more than the one before: the gun that a dungeon lends counts as much as its
// monsters.
struct Demand {
    float hp;
    float damage;
};
constexpr Demand Demands[]{{1, 0.95f}, {1.13f, 1.2f}, {1.3f, 0.88f},  {1.5f, 2.1f}, {1.72f, 1.45f},
                           {1.97f, 2}, {2.26f, 1.9f}, {2.57f, 2.45f}, {2.92f, 6},   {3.3f, 3.8f}};

// Lists begin with the gentlest.
struct Region {
    std::string_view floor;
    int lastDungeon;
    std::vector<int> shooters;
    std::vector<int> chargers;
    std::vector<int> bosses;
    // Awaits the players halfway; 0 is nobody.
    int midwayBoss = 0;
};

// Of the special attacks that the client can show.
struct SkillUse {
    float reach;
    float stands;
    float chases = 0;
};

const std::map<int, SkillUse>& skillUses() {
    using enum element::Skills::Kind;
    static const std::map<int, SkillUse> all{{SelfDestruct, {100, 2}},    {SpinningStorm, {320, 0.6f, 4.6f}},
                                             {ReturningAxe, {450, 1.2f}}, {Missile, {700, 1.5f}},
                                             {MissileRain, {700, 1.5f}},  {Claw, {160, 1.5f}},
                                             {ChasingSlime, {450, 1.2f}}, {Summon, {700, 1.6f}},
                                             {Sickle, {300, 1.5f}},       {Meteors, {700, 2.2f}},
                                             {YoYo, {420, 3.2f}},         {Healing, {700, 6.2f}},
                                             {Laser, {450, 4.4f}},        {PullingStorm, {600, 3.8f}},
                                             {BlackHole, {320, 1.2f}},    {LockedBeam, {400, 3.7f}},
                                             {Burrow, {700, 3}},          {Strikes, {480, 1.5f}},
                                             {GroundSpikes, {600, 2}},    {Blink, {700, 2.2f}},
                                             {IceOrbs, {350, 1.2f}}};
    return all;
}

// A monster that charges has no other attack.
const std::map<int, Species::Ability>& charges() {
    const auto charge = [](int launcherId, int buffId) {
        constexpr float WindUp = 0.4f;
        const float runs = static_cast<float>(tables().buffs.at(buffId).duration) - WindUp;
        return Species::Ability{launcherId, 330, WindUp, false, element::Skills::Charge, runs, buffId};
    };
    static const std::map<int, Species::Ability> all{
        {3100013, charge(10060, 700013)}, {3100015, charge(10084, 700015)}, {3100021, charge(10105, 700017)}};
    return all;
}

const std::vector<Region>& regions() {
    static const std::vector<Region> all{
        {"forest",
         6001002,
         {3100001, 3100002, 3100003, 3100011, 3100005, 3100006, 3100007, 3100012, 3200014, 3200015},
         {3100004, 3200013, 3100009, 3100008, 3100013, 3100015, 3100010, 3200016},
         {3300001, 3300002},
         SlimeKing},
        {"classroom",
         6001004,
         {3200001, 3200002, 3200004, 3200005, 3200006, 3200007, 3200009, 3200010},
         {3200003, 3200011, 3200008, 3200012},
         {3300003, 3300004},
         3300007},
        {"jail",
         6001007,
         {3200018, 3200017, 3200022, 3200021, 3200020, 3200015},
         {3100016, 3200019, 3100014},
         {3300008, 3300012, 3300010}},
        {"snowfield",
         6001010,
         {3100019, 3200026, 3200024, 3100020, 3200025, 3200023},
         {3100017, 3100021, 3100018, 3200027},
         {3300013, 3300011, 3300015},
         3300014}};
    return all;
}

std::map<int, Species> readBestiary() {
    std::map<int, Species> all{{TutorialBoss, {TutorialBoss, Role::Boss}}};
    for (const Region& region : regions()) {
        for (const int id : region.shooters) all[id] = {id, Role::Shooter};
        for (const int id : region.chargers) all[id] = {id, Role::Charger};
        for (const int id : region.bosses) all[id] = {id, Role::Boss};
        if (region.midwayBoss) all[region.midwayBoss] = {region.midwayBoss, Role::Boss};
    }
    for (const auto& entry : CatalogueTables::monsters()) {
        if (!all.contains(entry.id)) {
            logError("[Bestiary] monster {} lives in no region", entry.id);
            continue;
        }
        if (charges().contains(entry.id)) all[entry.id].abilities.push_back(charges().at(entry.id));
        for (const ElementData& data : entry.elementArray) {
            if (const auto* ability = data.As<element::Abilities>()) {
                const Tables::Launcher launcher = tables().launcher(ability->launcherId);
                all[entry.id].abilities.push_back({ability->id,
                                                   launcher.reach + ability->r + std::abs(ability->offset.x),
                                                   AttackTime + ability->delay, launcher.sideways});
            }
            const auto* skill = data.As<element::Skills>();
            if (!skill || skill->id == element::Skills::Charge) continue;
            if (!skillUses().contains(skill->id)) {
                logError("[Bestiary] monster {} has no use for its skill {}", entry.id, skill->id);
                continue;
            }
            const SkillUse& use = skillUses().at(skill->id);
            all[entry.id].abilities.push_back({skill->launcherId, use.reach, use.stands, false, skill->id, use.chases});
        }
    }
    return all;
}

// A lone crate on the way from the entrance up to the door hides behind whoever stands before it.
bool isWayFree(const MapLayout* room) {
    constexpr Rect Way{620, 60, 110, 980};
    return std::ranges::none_of(room->bodys.wall, [&](const Rect& wall) { return wall.intersects(Way); });
}

// `open`: with a free way to the door, among the half with the fewest obstacles.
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

// One of the list's first few.
int pickAmong(const std::vector<int>& ids, int few, Chance& chance) {
    return ids[chance.between(0, std::min<int>(few, ids.size()) - 1)];
}

MonsterPlan planMonster(int modelId, float hpFactor, float damageFactor, std::optional<Stand> stand = {}) {
    const Species& species = bestiary().at(modelId);
    MonsterPlan plan = species.role == Role::Shooter ? MonsterPlan{&species, 300, 55, 120}
                       : species.role == Role::Charger
                           ? MonsterPlan{&species, 420, 70, 195}
                           : MonsterPlan{&species, modelId == TutorialBoss ? 2400 : 6000, 62, 130};
    plan.hp = std::max(1, static_cast<int>(plan.hp * hpFactor));
    plan.damage = static_cast<int>(plan.damage * damageFactor);
    plan.stand = stand;
    return plan;
}

// Each fight brings one level, as it brings one ability, and leaves the bar at another place.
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

const std::map<int, Species>& bestiary() {
    static const std::map<int, Species> all = readBestiary();
    return all;
}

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

    const Region& region = *std::find_if(regions().begin(), regions().end() - 1,
                                         [&](const Region& candidate) { return raidsId <= candidate.lastDungeon; });
    const int beyond = level - tables().dungeons.at(raidsId).levels;
    const int tier = std::max(0, raidsId - FirstDungeon);
    const Demand& demand = Demands[std::min<size_t>(tier, std::size(Demands) - 1)];
    const float hp = rules.monsterHp * (1 + 0.1f * (level - 1)) * demand.hp * (players > 1 ? 1.6f : 1);
    const float damage = rules.monsterDamage * (1 + 0.04f * (level - 1)) * demand.damage;

    const bool midway =
        region.midwayBoss && raidsId > FirstDungeon && level == tables().dungeons.at(raidsId).levels / 2;
    RoomPlan room{.isBossRoom = midway || (beyond >= 0 && beyond % EndlessBossInterval == 0)};
    room.layout = pickRoom(region.floor, room.isBossRoom, tutorial || level == 1, chance);
    if (midway) {
        room.waves = {{planMonster(region.midwayBoss, hp / 2, damage, MidwayStand)}};
        if (region.midwayBoss == SlimeKing) room.summoned = planMonster(SummonedSlime, hp / 2, damage);
    } else if (room.isBossRoom) {
        const int turn = region.bosses.size() - 1 - (region.lastDungeon - raidsId) + beyond / EndlessBossInterval;
        const int boss = tutorial ? TutorialBoss : region.bosses[turn % region.bosses.size()];
        room.waves = {{planMonster(boss, hp, damage, tutorial ? std::nullopt : std::optional(LastStand))}};
    } else {
        const int usual = tutorial ? 3 : std::min(3 + (level + tier) / 3, 7);
        const int count = std::max(1, static_cast<int>(std::lround(usual * rules.monsterCount)));
        room.waves.resize(tutorial || level < 3 ? 1 : 2);
        for (auto& wave : room.waves) {
            for (int i = 0; i < count; ++i) {
                const int modelId = i % 3 == 2 ? pickAmong(region.chargers, 1 + level / 3 + 4 * tier, chance)
                                               : pickAmong(region.shooters, 1 + level + 3 * tier, chance);
                wave.push_back(planMonster(modelId, hp, damage));
            }
        }
    }
    shareExperience(room, level - (tutorial ? 2 : 1));
    return room;
}

} // namespace server

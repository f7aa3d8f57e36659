#include "server/dungeon/Bestiary.h"

#include "engine/Log.h"
#include "game/catalogue/CatalogueTables.h"
#include "server/rules/Tables.h"

namespace server {
namespace {

using Role = Species::Role;

// Seconds that an ordinary attack takes.
constexpr float AttackTime = 1.5f;

// How a monster uses a special attack that the client can show.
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
    static const std::map<int, Species::Ability> all{{3100013 /* Wild Boar */, charge(10060, 700013)},
                                                     {3100015 /* Rolling Beetle */, charge(10084, 700015)},
                                                     {3100021 /* Charging Reindeer */, charge(10105, 700017)}};
    return all;
}

const std::vector<Region>& regions() {
    static const std::vector<Region> all{
        {"forest",
         6001002,
         // Sprout, Toadstool, Thorn Archer, Spitting Slime, Wild Sprout, Spotted Toadstool, Briar Archer, Sticky Slime,
         // Wasp, Goblin Slinger
         {3100001, 3100002, 3100003, 3100011, 3100005, 3100006, 3100007, 3100012, 3200014, 3200015},
         // Bark Brute, Little Slime, Boom Bud, Oak Brute, Wild Boar, Rolling Beetle, Blast Bulb, Old Treant
         {3100004, 3200013, 3100009, 3100008, 3100013, 3100015, 3100010, 3200016},
         // Forest Guardian, Thorn Queen
         {3300001, 3300002},
         SlimeKing},
        {"classroom",
         6001004,
         // Paper Imp, Ink Imp, Chalk Thrower, Bookworm, Crumpled Imp, Blot Imp, Eraser Thrower, Elder Bookworm
         {3200001, 3200002, 3200004, 3200005, 3200006, 3200007, 3200009, 3200010},
         // Hall Monitor, Locker Ghost, Head Monitor, Attic Ghost
         {3200003, 3200011, 3200008, 3200012},
         // The Headmaster, The Class Clown
         {3300003, 3300004},
         // Rocket Baron
         3300007},
        {"jail",
         6001007,
         // Jailbird, Watchful Eye, Cell Spider, Searchlight Guard, Tunneler, Goblin Slinger
         {3200018, 3200017, 3200022, 3200021, 3200020, 3200015},
         // Cell Rat, Chain Guard, Stone Sentry
         {3100016, 3200019, 3100014},
         // Axe Chief, The Warden, The Reaper
         {3300008, 3300012, 3300010}},
        {"snowfield",
         6001010,
         // Snowball Nest, Frost Archer, Yo-yo Elf, Ice Pillar, Spike Yeti, Snow Fox
         {3100019, 3200026, 3200024, 3100020, 3200025, 3200023},
         // Snow Hare, Charging Reindeer, Snow Bomb, Ice Golem
         {3100017, 3100021, 3100018, 3200027},
         // Frost Shaman, Blizzard Witch, Winter King
         {3300013, 3300011, 3300015},
         // Gift Bomber
         3300014}};
    return all;
}

Species::Ability attackOf(const element::Abilities& attack) {
    const Tables::Launcher launcher = tables().launcher(attack.launcherId);
    return {attack.id, launcher.reach + attack.r + std::abs(attack.offset.x), AttackTime + attack.delay,
            launcher.sideways};
}

std::vector<Species::Ability> abilitiesOf(const ModelEntry& monster) {
    std::vector<Species::Ability> abilities;
    if (charges().contains(monster.id)) abilities.push_back(charges().at(monster.id));
    for (const ElementData& data : monster.elementArray) {
        if (const auto* attack = data.As<element::Abilities>()) abilities.push_back(attackOf(*attack));
        const auto* skill = data.As<element::Skills>();
        if (!skill || skill->id == element::Skills::Charge) continue;
        if (!skillUses().contains(skill->id)) {
            logError("[Bestiary] monster {} has no use for its skill {}", monster.id, skill->id);
            continue;
        }
        const SkillUse& use = skillUses().at(skill->id);
        abilities.push_back({skill->launcherId, use.reach, use.stands, false, skill->id, use.chases});
    }
    return abilities;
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
        if (all.contains(entry.id)) {
            all[entry.id].abilities = abilitiesOf(entry);
        } else {
            logError("[Bestiary] monster {} lives in no region", entry.id);
        }
    }
    return all;
}

} // namespace

const Region& regionOf(int raidsId) {
    return *std::find_if(regions().begin(), regions().end() - 1,
                         [&](const Region& region) { return raidsId <= region.lastDungeon; });
}

const std::map<int, Species>& bestiary() {
    static const std::map<int, Species> all = readBestiary();
    return all;
}

} // namespace server

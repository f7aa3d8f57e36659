#include "game/catalogue/CatalogueTables.h"

namespace CatalogueTables {
namespace {

using G_GameDefined::ResRef;
using enum element::Skills::Kind;

ElementData ability(int launcherId, element::Abilities record = {}) {
    record.id = record.launcherId = launcherId;
    return record;
}

ElementData skill(element::Skills::Kind kind, int launcherId, element::Skills record = {}) {
    record.id = kind;
    record.launcherId = launcherId;
    return record;
}

ResRef sheet(std::string_view name) { return {.name = name}; }

// A monster that this one brings into the room. Such references must not form a circle.
ResRef entry(int id) { return {.type = G_GameDefined::ResTypes::Spine, .id = id}; }

ModelEntry monster(int id, int hpPos, Size bodySize, float shadow, ElementArray records,
                   std::vector<ResRef> needs = {}) {
    records.insert(records.begin(), element::Brawler{.modelId = id,
                                                     .path = element::Brawler::MonsterPath,
                                                     .modelType = element::Brawler::MonsterModel,
                                                     .bodySize = bodySize,
                                                     .shadow = shadow,
                                                     .resArray = std::move(needs)});
    return {.id = id, .hpPos = hpPos, .elementArray = std::move(records)};
}

} // namespace

std::vector<ModelEntry> monsters() {
    return {
        monster(3100001 /* Sprout */, 110, {30, 60}, 50, {ability(10001, {.r = 30, .launchAim = true})}),
        monster(3100002 /* Toadstool */, 110, {30, 60}, 50, {ability(10002)}),
        monster(3100003 /* Thorn Archer */, 160, {50, 90}, 50, {ability(10005)}),
        monster(3100004 /* Bark Brute */, 160, {30, 90}, 50, {ability(10006)}),
        monster(3100005 /* Wild Sprout */, 110, {30, 60}, 50, {ability(10001)}),
        monster(3100006 /* Spotted Toadstool */, 110, {30, 60}, 50, {ability(10002)}),
        monster(3100007 /* Briar Archer */, 110, {50, 90}, 50, {ability(10005)}),
        monster(3100008 /* Oak Brute */, 110, {30, 90}, 50, {ability(10006)}),
        monster(3100009 /* Boom Bud */, 110, {30, 60}, 50, {skill(SelfDestruct, 10038, {.delay = 0.5f})}),
        monster(3100010 /* Blast Bulb */, 110, {30, 60}, 50, {skill(SelfDestruct, 10054, {.delay = 0.5f})}),
        monster(3100011 /* Spitting Slime */, 90, {46, 40}, 50,
                {ability(10051, {.r = 50, .delay = 1, .launchAim = true})}),
        monster(3100012 /* Sticky Slime */, 90, {46, 40}, 0,
                {ability(10052, {.r = 50, .delay = 0.5f, .launchAim = true})}),
        monster(3100013 /* Wild Boar */, 110, {90, 70}, 0, {}, {sheet("bullet_10051")}),
        monster(3100014 /* Stone Sentry */, 230, {70, 150}, 80,
                {ability(10039, {.r = 120, .dirType = 2, .audio = false})}),
        monster(3100015 /* Rolling Beetle */, 80, {70, 150}, 86, {}),
        monster(3100016 /* Cell Rat */, 160, {40, 60}, 0, {ability(10066, {.offset = {20, 20}, .launchAim = true})}),
        monster(3100017 /* Snow Hare */, 150, {46, 40}, 0, {ability(10098, {.offset = {70, 50}})}),
        monster(3100018 /* Snow Bomb */, 90, {30, 60}, 0,
                {skill(SelfDestruct, 10101, {.delay = 0.6f, .animate = "attack3"})}),
        monster(3100019 /* Snowball Nest */, 90, {46, 40}, 0,
                {ability(10102, {.r = 70, .delay = 0.5f}), element::BrawlerDead{.id = 2}},
                {sheet("bullet_10070"), entry(3100018)}),
        monster(3100020 /* Ice Pillar */, 340, {50, 90}, 0, {ability(10100, {.offset = {70, 117}})}),
        monster(3100021 /* Charging Reindeer */, 200, {40, 60}, 0, {skill(Charge, 10105)}),
        monster(3200001 /* Paper Imp */, 110, {30, 65}, 50, {ability(10003, {.launchAim = true})}),
        monster(3200002 /* Ink Imp */, 110, {30, 65}, 50, {ability(10004)}),
        monster(3200003 /* Hall Monitor */, 150, {30, 90}, 50, {ability(10008)}),
        monster(3200004 /* Chalk Thrower */, 150, {30, 90}, 50, {ability(10007)}),
        monster(3200005 /* Bookworm */, 172, {30, 90}, 50, {ability(10009), ability(10010)}),
        monster(3200006 /* Crumpled Imp */, 110, {30, 65}, 50, {ability(10003)}),
        monster(3200007 /* Blot Imp */, 110, {30, 65}, 50, {ability(10004)}),
        monster(3200008 /* Head Monitor */, 150, {30, 90}, 50, {ability(10008)}),
        monster(3200009 /* Eraser Thrower */, 150, {30, 90}, 50, {ability(10007)}),
        monster(3200010 /* Elder Bookworm */, 172, {30, 90}, 50, {ability(10009), ability(10010)}),
        monster(3200011 /* Locker Ghost */, 160, {50, 115}, 50, {ability(10010)}),
        monster(3200012 /* Attic Ghost */, 160, {50, 115}, 50, {ability(10010)}),
        monster(3200013 /* Little Slime */, 110, {45, 70}, 0, {ability(10053, {.r = 35, .offset = {0, 30}})}),
        monster(3200014 /* Wasp */, 110, {50, 80}, 50, {ability(10040, {.launchAim = true})}),
        monster(3200015 /* Goblin Slinger */, 120, {40, 70}, 0,
                {ability(10042, {.offset = {14, 68}, .launchAim = true})}),
        monster(3200016 /* Old Treant */, 290, {100, 160}, 50,
                {ability(10041, {.offset = {0, 100}}), ability(10095, {.offset = {0, 100}})}),
        monster(3200017 /* Watchful Eye */, 80, {50, 50}, 0,
                {skill(Laser, 10068, {.offset = {0, 35}, .anim = {"attack", "await"}})}),
        monster(3200018 /* Jailbird */, 160, {40, 60}, 0, {ability(10067, {.offset = {30, 95}})}),
        monster(3200019 /* Chain Guard */, 150, {50, 90}, 0, {ability(10065, {.offset = {145, 42}})}),
        monster(3200020 /* Tunneler */, 180, {70, 150}, 80,
                {skill(Strikes, 10075,
                       {.offset = {52, 66}, .times = 1, .startDelay = 0.5f, .spaceDelay = 0.5f, .explodeDelay = 0}),
                 skill(Burrow, 10085, {.offset = {0, 40}, .r = 60, .inDelay = 1, .outDelay = 0.5f})}),
        monster(3200021 /* Searchlight Guard */, 180, {70, 150}, 80,
                {skill(LockedBeam, 10079, {.offset = {20, 60}, .anim = {"attack1_1", "attack1_2", "attack1_3"}})}),
        monster(3200022 /* Cell Spider */, 100, {70, 150}, 80,
                {ability(10080, {.offset = {60, 20}, .launchAim = true})}),
        monster(3200023 /* Snow Fox */, 150, {46, 40}, 0, {ability(10099, {.offset = {60, 80}})}),
        monster(3200024 /* Yo-yo Elf */, 150, {46, 40}, 0,
                {skill(YoYo, 10097, {.offset = {75, 60}, .delayTime = 0.5f})}),
        monster(
            3200025 /* Spike Yeti */, 250, {46, 40}, 0,
            {skill(GroundSpikes, 10096, {.offset = {100, 0}, .times = 10, .spaceTime = 0.25f, .spaceDistance = 120})}),
        monster(3200026 /* Frost Archer */, 220, {46, 40}, 0,
                {ability(10103, {.offset = {0, 100}, .updateAim = true, .launchAim = true})}),
        monster(3200027 /* Ice Golem */, 230, {40, 60}, 0, {ability(10104, {.offset = {20, 20}})}),
        monster(3300001 /* Forest Guardian */, 240, {35, 150}, 50,
                {ability(10011), ability(10012), ability(10013), ability(10014), ability(10015)}),
        monster(3300002 /* Thorn Queen */, 250, {35, 150}, 50,
                {ability(10015), ability(10016), ability(10017), ability(10018), ability(10019), ability(10020)}),
        monster(3300003 /* The Headmaster */, 250, {35, 150}, 50,
                {ability(10024), ability(10025), ability(10026), ability(10027)}),
        monster(3300004 /* The Class Clown */, 110, {90, 155}, 50,
                {ability(10027), ability(10029), ability(10031), ability(10032), ability(10033), ability(10034),
                 ability(10036)}),
        monster(3300006 /* King Slime */, 280, {160, 160}, 0,
                {skill(ChasingSlime, 10049, {.offset = {160, 0}}),
                 skill(Summon, 10050, {.callRadius = 200, .delay = 0.5f})},
                {entry(3200013)}),
        monster(
            3300007 /* Rocket Baron */, 240, {100, 120}, 50,
            {skill(Missile, 10046, {.offset = {14, 68}}),
             skill(
                 MissileRain, 10047,
                 {.offset = {18, 220}, .times = 15, .spaceTime = 0.1f, .delay = 0.8f, .startDelay = 1, .tail = 10046}),
             skill(Claw, 10048, {.offset = {0, 88}, .r = 80})}),
        monster(3300008 /* Axe Chief */, 350, {140, 200}, 50,
                {skill(SpinningStorm, 10043, {.duration = 5}), skill(ReturningAxe, 10044, {.offset = {14, 68}}),
                 skill(ReturningAxe, 10055, {.offset = {14, 68}}), skill(ReturningAxe, 10056, {.offset = {14, 68}}),
                 ability(10057, {.offset = {0, 100}}), ability(10058, {.offset = {0, 100}}),
                 ability(10059, {.offset = {0, 100}, .isAnim = false}), ability(10061, {.offset = {0, 100}}),
                 ability(10062, {.offset = {14, 68}}), ability(10063, {.offset = {0, 68}, .isAnim = false})}),
        monster(3300009 /* Grumpy Sprout */, 110, {30, 60}, 50, {ability(10001, {.r = 35, .offset = {0, 30}})}),
        monster(3300010 /* The Reaper */, 250, {70, 150}, 80,
                {skill(BlackHole, 10072, {.offset = {150, 40}, .radius = 110, .speed = 40}),
                 skill(Sickle, 10064, {.nextSkill = 2000039, .nextDelay = 1.2f}), skill(Sickle, 10077),
                 ability(10073, {.offset = {110, 60}, .launchAim = true}),
                 ability(10088, {.offset = {110, 60}, .launchAim = true}),
                 ability(10089, {.offset = {110, 60}, .launchAim = true}),
                 skill(Strikes, 10090, {.times = 5, .startDelay = 0.5f, .spaceDelay = 0.5f, .explodeDelay = 1}),
                 ability(10074, {.offset = {30, 70}, .isAnim = false})},
                {sheet("bullet_10059")}),
        monster(3300011 /* Blizzard Witch */, 220, {70, 150}, 80,
                {skill(PullingStorm, 10071,
                       {.offset = {0, 120}, .speed = 65, .anim = {"attack2_1", "attack2_2", "attack2_3"}}),
                 ability(10078, {.offset = {100, 20}, .launchAim = true}), ability(10081, {.offset = {100, 20}}),
                 ability(10082, {.offset = {100, 20}, .isAnim = false}), ability(10083, {.offset = {100, 20}}),
                 ability(10086, {.offset = {100, 20}})},
                {sheet("bullet_10058b")}),
        monster(3300012 /* The Warden */, 220, {70, 150}, 80,
                {skill(Laser, 10070, {.offset = {0, 120}, .anim = {"attack1_1", "attack1_2", "attack1_3"}}),
                 skill(Meteors, 10069, {.times = 4, .spaceTime = 0.4f, .delay = 0.5f}),
                 ability(10076, {.offset = {30, 80}, .launchAim = true}), ability(10092, {.offset = {30, 80}}),
                 ability(10094, {.offset = {30, 80}})}),
        monster(3300013 /* Frost Shaman */, 310, {100, 150}, 0,
                {ability(10117, {.offset = {220, 110}}), skill(Blink, 10118, {.duration = 0.5f}),
                 skill(IceOrbs, 10119, {.duration = 15, .ball = 109, .anim = {"attack2"}}),
                 ability(10121, {.r = 120, .offset = {0, 60}}), ability(10122, {.offset = {200, 74}})},
                {sheet("bullet_10075a"), sheet("bullet_10040")}),
        monster(3300014 /* Gift Bomber */, 290, {40, 60}, 0,
                {skill(MissileRain, 10107,
                       {.offset = {18, 220}, .times = 15, .spaceTime = 0.5f, .delay = 0.8f, .startDelay = 0.1f}),
                 skill(Missile, 10108, {.offset = {14, 68}}),
                 ability(10123, {.r = 70, .offset = {14, 168}, .updateAim = true, .launchAim = true}),
                 skill(Missile, 10125, {.offset = {14, 68}}), skill(Missile, 10126, {.offset = {14, 68}})},
                {sheet("bullet_10074"), sheet("bullet_10075")}),
        monster(3300015 /* Winter King */, 390, {40, 230}, 0,
                {skill(MissileRain, 10109,
                       {.offset = {18, 220}, .times = 15, .spaceTime = 0.1f, .delay = 0.4f, .startDelay = 0.1f}),
                 skill(Meteors, 10110, {.times = 4, .spaceTime = 0.4f, .delay = 0.8f}),
                 ability(10111, {.offset = {0, 280}}), ability(10113, {.offset = {0, 280}}),
                 skill(Healing, 10116, {.delay = 6})}),
    };
}

} // namespace CatalogueTables

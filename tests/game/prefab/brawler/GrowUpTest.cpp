#include <set>

#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Random.h"
#include "game/ControllerMessages.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Bullets.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/growup/BrawlerGUOnePunch.h"
#include "game/prefab/brawler/growup/BrawlerGURed.h"
#include "game/prefab/brawler/growup/BrawlerGUSoldier.h"
#include "game/prefab/brawler/growup/BrawlerGUTony.h"
#include "game/prefab/brawler/growup/BrawlerGUWitch.h"
#include "game/tables/GameData.h"
#include "tests/game/prefab/brawler/RosterTest.h"
#include "varogame/MVC.h"

namespace {

using namespace DungeonGun;
using namespace GrowTypes;
using enum G_GameDefined::CleanTaskTypes;

std::vector<record::Buff> listOf(int gun, const std::vector<int>& types) {
    std::vector<record::Buff> list;
    for (const int type : types) list.push_back({.id = growUpOf(gun, type), .buffType = type});
    return list;
}

class GrowUpTest : public RosterTest {
protected:
    template <class T>
    T& gun() const {
        return *G_SlotUtility::GetElement(brawler().Slot(), G_ELEMENT_TYPES::Gun)->GetComponent<T>();
    }
    template <class T>
    T& grown() const {
        return dynamic_cast<T&>(*data().GrowUp());
    }
    // The first element of the next bullet.
    const ElementData& bullet() const {
        const auto& launcherC = gun<component::Launcher>();
        return (launcherC.skillBullet ? *launcherC.skillBullet : launcherC.data->elementArray).front();
    }
    static size_t bulletsOut() { return EntityManager::GetComponentArray<component::Bullet>().size(); }

    // Everything that abilities and buffs change of the gun.
    std::string gunState() const {
        const Entity& entity = G_SlotUtility::GetElement(brawler().Slot(), G_ELEMENT_TYPES::Gun)->Entity();
        const auto& launcherC = gun<component::Launcher>();
        std::string text = fmt::format("range {} look {}", launcherC.range.value_or(0).number, *bullet().Id());
        const auto note = [&](const char* name, double a, double b) {
            text += fmt::format(" {} {:.2f} {:.2f}", name, a, b);
        };
        for (const auto& buff : launcherC.buffType.list) note("buff", buff.id, buff.probability);
        for (const auto& change : data().GrowUp()->BulletGrowUp())
            note("change", change.id, change.left + change.right);
        if (const auto& boom = launcherC.growExplode)
            note("boom", boom->id.value_or(0), boom->nextProbability.value_or(0));
        if (const auto* punch = bullet().As<element::SectorBullet>()) note("punch", punch->radius, punch->wall);
        if (const auto* blast = bullet().As<element::FixedBullet>()) note("blast", blast->r, blast->scale);
        if (const auto* spreadC = entity.Get<component::SpreadLauncher>())
            note("spread", spreadC->number, spreadC->rad);
        if (const auto* fanC = entity.Get<component::SectorSpreadLauncher>()) note("fan", fanC->number, fanC->rad);
        if (const auto* fixedC = entity.Get<component::FixedLauncher>()) note("grenades", fixedC->spreadCount, 0);
        if (const auto* lineC = entity.Get<component::LineLauncher>()) {
            for (const LauncherLine& line : lineC->lineArray) note("line", line.lineCount, line.rad);
        }
        note("interval", brawler().GetComponent<component::AttackEveryTime>()->everyTime, 0);
        return text;
    }
};

// --- Every ability at work: the hero attacks monsters that stand still, and the server hears of the hits.

using HitTest = std::function<bool(const CG_PLAYER_HIT&)>;

struct Ability {
    const char* name;
    int gun;
    std::vector<int> picks;
    std::vector<Vec2> monsters; // from the hero; ids -1, -2 ...
    HitTest counts;             // the picks must bring more of these hits
    float seconds = 0;          // for which the attack is held
};

void PrintTo(const Ability& ability, std::ostream* out) { *out << ability.name; }

bool anyHit(const CG_PLAYER_HIT&) { return true; }
bool farHit(const CG_PLAYER_HIT& hit) { return hit.distance == 1; }
bool onSecond(const CG_PLAYER_HIT& hit) { return hit.hitUserId == -2; }
HitTest carries(int buffId) {
    return [=](const CG_PLAYER_HIT& hit) { return hit.id == buffId; };
}

const Ability Abilities[] = {
    {"AttackSpeed", Water, {AttackSpeed, AttackSpeed}, {{300, 0}}, anyHit, 3},
    {"FrontBullet", Water, {FrontBullet}, {{300, 0}}, anyHit},
    {"SlantedBullets", Water, {SlantedBullets}, {{300, 0}, {420, 160}}, onSecond},
    {"Through", Water, {Through}, {{250, 0}, {450, 0}}, onSecond},
    {"Ejection", Water, {Ejection}, {{250, 0}, {300, 300}}, onSecond},
    {"FireBall", Water, {FireBall}, {{130, 0}}, carries(5000023)},
    {"IceBall", Bats, {IceBall}, {{130, 0}}, carries(5000024)},
    {"ThunderBall", Glove, {ThunderBall}, {{130, 0}}, carries(5000025)},
    {"GaleBall", Grenade, {GaleBall}, {{130, 0}}, carries(5000026)},
    {"DryerSpread", HairDryer, {Spread}, {{200, 0}, {190, 170}}, onSecond},
    {"DryerRange", HairDryer, {Range}, {{620, 0}}, anyHit},
    {"HotWind", HairDryer, {HotWind}, {{200, 0}}, carries(5000045), 15},
    {"ColdWind", HairDryer, {ColdWind, ColdWind, ColdWind, ColdWind, ColdWind}, {{200, 0}}, carries(5000046)},
    {"ElectricWind", HairDryer, {HotWind, ElectricWind}, {{200, 0}}, carries(5000047), 15},
    {"FarBuff", Bats, {FarBuff}, {{580, 0}}, carries(5000031)},
    {"BatSpread", Bats, {Spread}, {{300, 0}, {480, 190}}, onSecond},
    {"BatRange", Bats, {Range}, {{780, 0}}, anyHit},
    {"FarDamage", Bats, {FarDamage, FarDamage}, {{400, 0}}, carries(5000038)},
    {"PoisonFog", Bats, {PoisonFog}, {{580, 0}}, farHit},
    {"NearDamage", Glove, {NearDamage}, {{120, 0}}, carries(5000036)},
    {"NearDamageB", Glove, {NearDamage, NearDamageB}, {{195, 0}}, carries(5000036)},
    {"PunchRange", Glove, {Range, Range}, {{400, 0}}, anyHit},
    {"WidePunch", Glove, {WidePunch, WidePunch}, {{150, 0}, {200, 165}}, onSecond},
    {"BurningBlast", Grenade, {BurningBlast}, {{350, 0}}, [](const auto& hit) { return hit.hitType == 1; }, 30},
    {"SplitBlast", Grenade, {SplitBlast}, {{350, 0}}, anyHit},
    {"LargeBlast", Grenade, {LargeBlast, LargeBlast}, {{300, 0}, {440, 0}}, onSecond},
    {"FollowUpBlast", Grenade, {FollowUpBlast, FollowUpBlast, FollowUpBlast}, {{350, 0}}, anyHit, 10},
};

class AbilityTest : public GrowUpTest, public testing::WithParamInterface<Ability> {
protected:
    auto hitsWith(const std::vector<int>& picks) {
        const Ability& ability = GetParam();
        arm(ability.gun);
        int64_t id = 0;
        for (const Vec2 offset : ability.monsters) add({monster(--id, Home + offset)});
        for (const int type : picks) pick(type);
        Random::seed(1);
        auto& heldC = *brawler().GetComponent<component::AutoAttack>();
        heldC.run = true;
        brawler().Shoot();
        wait(0.2f);
        picture(std::string("ability-") + ability.name);
        wait(ability.seconds);
        heldC.run = false;
        wait(1.5f);
        return std::ranges::count_if(sent<CG_PLAYER_HIT>(), ability.counts);
    }
};

TEST_P(AbilityTest, BringsHitsThatThePlainGunLacks) {
    const auto plain = hitsWith({});
    EXPECT_GT(hitsWith(GetParam().picks), plain);
}

INSTANTIATE_TEST_SUITE_P(Each, AbilityTest, testing::ValuesIn(Abilities),
                         [](const auto& run) { return run.param.name; });

TEST_F(GrowUpTest, TheTableCoversEveryOfferedAbility) {
    std::set<int> seen{PunchWall};
    for (const Ability& ability : Abilities) seen.insert(ability.picks.begin(), ability.picks.end());
    for (const auto& [id, grow] : G_Utility::AllGrowData()) EXPECT_TRUE(seen.contains(grow.type)) << id;
}

TEST_F(GrowUpTest, TheWindShieldStopsBulletsWhileItLasts) {
    const auto isHit = [&] {
        link.clearSent();
        deliver(GC_PLAYER_SHOOT{.userId = -1, .tarUserId = OwnUserId, .id = 7});
        wait(3);
        return std::ranges::count(sent<CG_PLAYER_HIT>(), OwnUserId, &CG_PLAYER_HIT::hitUserId) > 0;
    };
    arm(DungeonGun::HairDryer, {monster(-1, Home + Vec2{300, 250})});
    deliver(GC_USE_HERO_SKILL{.userId = OwnUserId});
    EXPECT_FALSE(isHit());
    picture("wind_shield");
    wait(2.5f);
    EXPECT_TRUE(isHit());
}

TEST_F(GrowUpTest, SeriousPunchesStopBulletsOnlyIfTheWallWasPickedBefore) {
    const auto isHit = [&] {
        link.clearSent();
        deliver(GC_PLAYER_SHOOT{.userId = -1, .tarUserId = OwnUserId, .id = 7});
        for (int i = 0; i < 25; ++i) {
            brawler().OnReceiveShoot();
            wait(0.1f);
        }
        return std::ranges::count(sent<CG_PLAYER_HIT>(), OwnUserId, &CG_PLAYER_HIT::hitUserId) > 0;
    };
    arm(Glove, {monster(-1, Home + Vec2{420, 0})});
    deliver(GC_USE_HERO_SKILL{.userId = OwnUserId});
    pick(PunchWall);
    EXPECT_TRUE(isHit());
    wait(4);
    deliver(GC_USE_HERO_SKILL{.userId = OwnUserId});
    EXPECT_FALSE(isHit());
    wait(4);
    EXPECT_TRUE(isHit());
}

// --- Rebuilds and buffs.

TEST_F(GrowUpTest, ARebuildAmidBuffsLeavesTheGunAsThePicksAndBuffsAloneWould) {
    struct Case {
        int gun;
        std::vector<int> picks;
        std::function<void()> begin, end;
    };
    const Case cases[] = {
        {Water,
         {FrontBullet, SlantedBullets, SlantedBullets, Through, AttackSpeed},
         [&] { grown<BrawlerGURed>().InBig(); },
         [&] { grown<BrawlerGURed>().OutBig(); }},
        {HairDryer,
         {Range, Spread, HotWind, HotWind, ColdWind},
         [&] { grown<BrawlerGUTony>().AddSpreadRad(); },
         [&] { grown<BrawlerGUTony>().RemoveSpreadRad(); }},
        {Bats,
         {FarDamage, FarBuff, Range, Spread, AttackSpeed},
         [&] { grown<BrawlerGUWitch>().AddWolf(); },
         [&] { grown<BrawlerGUWitch>().RemoveWolf(); }},
        {Glove,
         {Range, WidePunch, NearDamage, PunchWall, Range},
         [&] { grown<BrawlerGUOnePunch>().AddRange(), grown<BrawlerGUOnePunch>().InYellow(); },
         [&] { grown<BrawlerGUOnePunch>().RemoveRange(), grown<BrawlerGUOnePunch>().OutYellow(); }},
        {Grenade,
         {SplitBlast, LargeBlast, FollowUpBlast, BurningBlast, FollowUpBlast},
         [&] { grown<BrawlerGUSoldier>().AddWolf(); },
         [&] { grown<BrawlerGUSoldier>().RemoveWolf(); }},
    };
    for (const Case& run : cases) {
        std::vector<std::string> states[2];
        for (const bool rebuilds : {false, true}) {
            arm(run.gun);
            for (size_t i = 0; i + 1 < run.picks.size(); ++i) pick(run.picks[i]);
            data().GrowUp()->InRed();
            run.begin();
            if (rebuilds) {
                EXPECT_TRUE(data().SynGrowUp(9, listOf(run.gun, run.picks)));
            } else {
                pick(run.picks.back());
            }
            states[rebuilds].push_back(gunState());
            run.end();
            data().GrowUp()->OutRed();
            states[rebuilds].push_back(gunState());
        }
        EXPECT_EQ(states[true], states[false]);
        EXPECT_NE(states[false][0], states[false][1]);
    }
}

TEST_F(GrowUpTest, BuffsColourTheBulletsAndRedWinsOverYellow) {
    const auto looksAfter = [&](auto& growUp, auto... hooks) {
        return std::vector{((growUp.*hooks)(), *bullet().Id())...};
    };
    using Looks = std::vector<int64_t>;
    using Red = BrawlerGURed;
    using Punch = BrawlerGUOnePunch;
    arm(Water);
    EXPECT_EQ(looksAfter(grown<Red>(), &Red::InRed, &Red::InBig, &Red::OutRed, &Red::OutBig), (Looks{88, 90, 89, 5}));
    arm(Glove);
    EXPECT_EQ(looksAfter(grown<Punch>(), &Punch::InYellow, &Punch::InRed, &Punch::OutRed, &Punch::OutYellow),
              (Looks{20, 21, 20, 98}));
    EXPECT_EQ(gun<component::Launcher>().data->elementArray.front().Id(), 98) << "the shared data stays";
}

TEST_F(GrowUpTest, TheSkillsBuffsChangeEveryGunWhileTheyLast) {
    constexpr int WolfTotem = 700026, ThirstyBats = 700027;
    const auto give = [&](int buffId) { deliver(GC_ADD_PVE_BUFF{.userId = OwnUserId, .buffId = buffId}); };
    for (const int gunId : {Water, HairDryer, Bats, Glove, Grenade}) {
        SCOPED_TRACE(gunId);
        arm(gunId);
        const auto plainLook = bullet().Id();
        give(ThirstyBats);
        const std::string red = gunState();
        EXPECT_NE(bullet().Id(), plainLook);
        give(WolfTotem);
        EXPECT_NE(gunState().substr(0, red.rfind("interval")), red.substr(0, red.rfind("interval")));
        wait(0.5f);
        picture(fmt::format("buffs-{}", gunId));
        EXPECT_EQ(standIns(), std::vector<std::string>{});

        give(ThirstyBats);
        wait(7.7f);
        EXPECT_EQ(gunState(), red) << "one stack of bats is left";
        EXPECT_EQ(data().HitEffect(), 1);
        wait(0.5f);
        EXPECT_EQ(bullet().Id(), plainLook);
        EXPECT_EQ(data().HitEffect(), 0);
    }
}

TEST_F(GrowUpTest, RingsLeaveWithTheRoomComeBackAndAreRebuilt) {
    arm(Water);
    pick(FireBall);
    pick(IceBall);
    wait(0.2f);
    EXPECT_EQ(bulletsOut(), 4u);
    picture("rings");
    roster.OnExitLevel();
    wait(0.5f);
    EXPECT_EQ(bulletsOut(), 0u);
    roster.Start();
    wait(0.5f);
    EXPECT_EQ(bulletsOut(), 4u);

    data().SynGrowUp(5, listOf(Water, {FireBall, IceBall, GaleBall}));
    wait(0.5f);
    EXPECT_EQ(bulletsOut(), 6u);
    setHp(OwnUserId, 0);
    frames(2);
    EXPECT_EQ(bulletsOut(), 0u);
}

// --- The choice.

class ChoiceTest : public GrowUpTest {
protected:
    ChoiceTest() {
        add({hero(), hero(Partner), monster(-1)});
        listeners += MVC::receive<controller::Enable>(G_GameDefined::MsgHead::Controller,
                                                      [this](const auto& message) { controlsGiven += message.enable; });
        module.LoadGrowUpToCache({.curState = 1, .buffArr = listOf(Water, {Through, Ejection})});
    }
    int chosen(int64_t userId = OwnUserId) const { return data(userId).GrowUp()->All().length(); }

    BrawlerGrowUpModule& module = dungeon->growUp;
    int controlsGiven = 0;
};

TEST_F(ChoiceTest, APickLeadsToTheExtraOfferAndDecliningThatEndsTheStep) {
    module.ShowGrowUpDialog();
    const GrowUpOffers offers = *argsOf("GrowUpDialog").get<GrowUpOffers>();
    ASSERT_EQ(offers.size(), 2u);
    EXPECT_EQ(offers[1].id, growUpOf(Water, Ejection));
    EXPECT_EQ(offers[1].type, Ejection);

    deliver(GC_CHOICE_BUFF{.userId = Partner, .buffState = 8, .buff = {.id = offers[0].id}});
    EXPECT_EQ(chosen(Partner), 1);
    EXPECT_EQ(module.SynCounter(), 1);
    EXPECT_TRUE(route->IsActive("GrowUpDialog"));

    deliver(GC_CHOICE_BUFF{.userId = OwnUserId,
                           .buffState = 2,
                           .buffs = {{.id = 5000001, .baseType = 1}, {.id = 5000002}},
                           .buff = {.id = offers[1].id}});
    EXPECT_EQ(argsOf("GrowUpDialogAD").get<GrowUpOffers>()->size(), 2u);
    EXPECT_EQ(dungeon->steps, Steps{});

    deliver(GC_CHOICE_BUFF{.userId = OwnUserId, .buffState = 3});
    EXPECT_FALSE(route->IsActive("GrowUpDialogAD"));
    EXPECT_EQ(chosen(), 1);
    EXPECT_EQ(module.SynCounter(), 3);
    EXPECT_EQ(controlsGiven, 1);
    EXPECT_EQ(dungeon->steps, Steps{GrowPopup});
}

TEST_F(ChoiceTest, ARepeatedPickCountsOnce) {
    const GC_CHOICE_BUFF pick{.userId = OwnUserId, .buffState = 2, .buff = {.id = growUpOf(Water, Ejection)}};
    deliver(pick);
    deliver(pick);
    EXPECT_EQ(chosen(), 1);
}

TEST_F(ChoiceTest, ADeadPlayerChoosesNothingButKeepsTheOffers) {
    setHp(OwnUserId, 0);
    module.ShowGrowUpDialog();
    EXPECT_EQ(dungeon->steps, Steps{GrowPopup});
    deliver(GC_RESPAWN{.player = hero()});
    module.ShowGrowUpDialog();
    EXPECT_TRUE(route->IsActive("GrowUpDialog"));
}

TEST_F(ChoiceTest, AResyncMakesUpForALostAnswer) {
    module.ShowGrowUpDialog();
    std::vector<record::Buff> picked = listOf(Water, {Through});
    picked.push_back({.id = 4711});
    const std::vector<record::Buff> extra{{.id = 5000001, .baseType = 1}};
    deliver(GC_SYN_BATTLE_BUFF{.levelId = 2, .curState = 2, .choiseArr = picked});
    deliver(GC_SYN_BATTLE_BUFF{.levelId = 1, .curState = 1, .choiseArr = picked});
    EXPECT_EQ(chosen(), 0);

    deliver(GC_SYN_BATTLE_BUFF{.levelId = 1, .curState = 2, .buffArr = extra, .choiseArr = picked});
    EXPECT_EQ(chosen(), 1);
    EXPECT_TRUE(route->IsActive("GrowUpDialogAD"));

    // The list is as long as before, so the extra offer was declined.
    deliver(GC_SYN_BATTLE_BUFF{.levelId = 1, .curState = 3, .choiseArr = picked});
    EXPECT_FALSE(route->IsActive("GrowUpDialogAD"));
    EXPECT_EQ(controlsGiven, 1);
    EXPECT_EQ(dungeon->steps, Steps{GrowPopup});
}

TEST_F(ChoiceTest, APartnersListIsTakenOncePerState) {
    const auto resync = [&](int state, const std::vector<int>& types) {
        deliver(GC_SYN_OTHERS_BUFFS{.othersBuffds = {{.userId = 77}, {Partner, state, listOf(Water, types)}}});
        return chosen(Partner);
    };
    EXPECT_EQ(resync(4, {Through}), 1);
    EXPECT_EQ(resync(4, {Through, Ejection}), 1);
    EXPECT_EQ(resync(5, {Through, Ejection}), 2);
}

TEST_F(ChoiceTest, ARefusedPickSaysWhy) {
    deliver(GC_COST_ADV_ADD_BUFF{.ErrMsg = "Too poor"});
    wait(0.3f);
    EXPECT_TRUE(shown("Too poor"));
}

} // namespace

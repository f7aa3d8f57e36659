#include "app/events/GameEvents.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BattleBrawlerData.h"
#include "game/prefab/brawler/data/BrawlerBuffArray.h"
#include "game/prefab/brawler/data/HeroSkills.h"
#include "tests/game/prefab/brawler/RosterTest.h"

namespace {

using namespace BrawlerDefined;

constexpr int Wind = 700009, Frozen = 700011, WolfTotem = 700026, SeriousPunches = 1000401;

BuffDefinition buffOf(BuffTypes type, BuffValueTypes stack, double value, int order) {
    return {.id = 1,
            .array = {{static_cast<int>(type), static_cast<int>(stack), value < 0 ? -1 : 1, std::abs(value), order}}};
}

class BrawlerDataTest : public RosterTest {
protected:
    std::vector<int> buffIds() const {
        std::vector<int> ids;
        for (const auto& buff : data().BuffArray().Array()) ids.push_back(buff->BuffId());
        return ids;
    }
    float interval() const { return brawler().GetComponent<component::AttackEveryTime>()->everyTime; }
};

TEST_F(BrawlerDataTest, BuffValuesFoldFromTheHighestOrderDown) {
    using enum BuffValueTypes;
    struct Value {
        BuffValueTypes stack;
        double value;
        int order;
    };
    const std::pair<std::vector<Value>, float> cases[] = {
        {{{Base, 20, 10}, {Percentage, -0.3, 50}, {Percentage, 0.5, 50}}, 335},
        {{{Percentage, -0.3, 50}, {Percentage, 0.5, 50}, {Base, 20, 60}}, 336},
        {{{Percentage, 0.5, 101}}, 300},
        {{{Base, -400, 50}}, 0},
        {{{Base, -400, 50}, {Base, 150, 40}}, 50},
    };
    add({hero()});
    for (const auto& [values, speed] : cases) {
        std::vector<std::shared_ptr<BrawlerBuff>> pushed;
        for (const Value& value : values) {
            const BuffDefinition definition = buffOf(BuffTypes::MoveSpeed, value.stack, value.value, value.order);
            pushed.push_back(data().PushBuff(&definition));
        }
        EXPECT_FLOAT_EQ(data().MoveSpeed(), speed);
        for (const auto& buff : pushed) data().RemoveBuff(*buff);
        EXPECT_FLOAT_EQ(data().MoveSpeed(), 300);
    }
}

TEST_F(BrawlerDataTest, NoAttackWhileTheAttackSpeedIsZeroOrBelow) {
    add({hero()});
    for (const double change : {-1.0, -1.5}) {
        const BuffDefinition numb = buffOf(BuffTypes::AttackSpeed, BuffValueTypes::Percentage, change, 50);
        const auto buff = data().PushBuff(&numb);
        brawler().Shoot();
        EXPECT_FALSE(data().HasState(AllStateIndex::Attack));
        data().RemoveBuff(*buff);
    }
    brawler().Shoot();
    EXPECT_TRUE(data().HasState(AllStateIndex::Attack));
    EXPECT_FLOAT_EQ(interval(), 0.5f);
}

TEST_F(BrawlerDataTest, ServerBuffsRefreshOrStackAndRunOut) {
    add({hero()});
    for (const int id : {Frozen, WolfTotem, 4711}) deliver(GC_ADD_PVE_BUFF{.userId = OwnUserId, .buffId = id});
    wait(1.5f);
    for (const int id : {Frozen, WolfTotem}) deliver(GC_ADD_PVE_BUFF{.userId = OwnUserId, .buffId = id});
    wait(1.5f);
    EXPECT_EQ(buffIds(), (std::vector{0, Frozen, WolfTotem, WolfTotem}));
    EXPECT_FLOAT_EQ(interval(), 1 / (2 * 0.7f * 1.5f * 1.5f));

    deliver(GC_REMOVE_PVE_BUFF{.userId = OwnUserId, .buffId = WolfTotem});
    wait(6);
    EXPECT_EQ(buffIds(), (std::vector{0, WolfTotem})) << "the older stack was the one removed";
    wait(1);
    EXPECT_FLOAT_EQ(interval(), 0.5f);
    EXPECT_EQ(data().SynBuffState().hotBuffState, 6);
}

TEST_F(BrawlerDataTest, ACountedBuffTakesTheServersCountAndActsOnce) {
    add({hero()});
    BuffDefinition counted = buffOf(BuffTypes::MoveSpeed, BuffValueTypes::Base, 10, 50);
    counted.stack = static_cast<int>(BuffStackTypes::StackCount);
    const auto buff = data().PushBuff(&counted, 1);
    EXPECT_FALSE(data().PushBuff(&counted, 3));
    EXPECT_FALSE(data().PushBuff(&counted));
    EXPECT_EQ(buff->Count(), 3);
    EXPECT_FLOAT_EQ(data().MoveSpeed(), 310);
}

TEST_F(BrawlerDataTest, ABuffSyncSparesWhatOnlyTheClientKnows) {
    add({hero()});
    data().AddBuff(SeriousPunches);
    for (const int id : {Frozen, WolfTotem}) deliver(GC_ADD_PVE_BUFF{.userId = OwnUserId, .buffId = id});
    data().SynBuff({.hotBuffInfos = {{.buffId = Frozen, .keepTime = 0}, {.buffId = Wind, .keepTime = 300}}});
    EXPECT_EQ(buffIds(), (std::vector{0, SeriousPunches, Wind}));
    wait(0.4f);
    EXPECT_EQ(buffIds(), (std::vector{0, SeriousPunches}));
}

TEST_F(BrawlerDataTest, ReadsTheHubsRecordWithItsTitleAndPhoto) {
    BrawlerSource source(hero(7, 10002));
    source.headImage = "0123456789";
    source.force = 1200;
    source.title = 3;
    source.titleId = 4;
    const auto walker = BrawlerPrefab::Create();
    walker->InitData(source);
    BrawlerData& record = walker->Data();
    EXPECT_EQ(record.Photo(), "2");
    EXPECT_EQ(record.GetTitle(), 4);
    EXPECT_EQ(record.Power(), 1200);
    EXPECT_FLOAT_EQ(record.MoveSpeed(), 300) << "a gun without a grow-up still carries the base speeds";
    EXPECT_FLOAT_EQ(record.GetSkill().CD(), 15);

    source.headImage += "a";
    record.SetPhoto(source);
    EXPECT_EQ(record.Photo(), "0123456789a");
}

TEST_F(BrawlerDataTest, ASyncThatDownsAPlayerNeverShowsItDead) {
    add({hero()});
    std::vector<ShowState> states;
    listeners += data().showState.bind([&](ShowState state) { states.push_back(state); });
    data().SynData(BrawlerSource(with(hero(), 0, 600)));
    data().SynData(BrawlerSource(with(hero(), 200)));
    data().SynData(BrawlerSource(with(hero(), 0)));
    EXPECT_EQ(states, (std::vector{ShowState::Dying, ShowState::None, ShowState::Dead}));
}

TEST_F(BrawlerDataTest, OrderedAttacksWaitByTypeUntilEachIsReleased) {
    Info info = hero();
    info.skills = {{.skillId = 7, .skillType = 70}, {.skillId = 8, .skillType = 80}};
    add({info});
    for (const int id : {8, 9, 7, 8}) data().ReleaseAbilities({.tarUserId = 5, .id = id});
    EXPECT_TRUE(logged("PushReleaseSkill(9) fail!"));
    EXPECT_EQ(data().AttackTarget(), 5);
    for (const int type : {80, 70, 80, 0}) {
        EXPECT_EQ(data().GetReadyReleaseAbilities(), type);
        data().RemoveReadyReleaseAbilities(type);
    }
    EXPECT_EQ(data().ReleaseAbilitiesId(80), 8);
    EXPECT_EQ(data().ReleaseAbilitiesId(90), std::nullopt);
}

TEST_F(BrawlerDataTest, EachGunBringsItsSkill) {
    struct Case {
        int gun, id;
        float cd, range;
        bool sight, team, pushesBuff;
    };
    const Case cases[] = {
        {DungeonGun::Water, 700026, 18, 0, false, true, false},
        {DungeonGun::HairDryer, 1000201, 18, 200, false, false, true},
        {DungeonGun::Bats, 700027, 20, 0, false, true, false},
        {DungeonGun::Glove, 1000401, 16, 0, false, false, true},
        {DungeonGun::Grenade, 1000601, 1, 300, true, false, false},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.gun);
        Info info = hero(expected.gun, expected.gun);
        info.playerCombatInfo.attribute.push_back({G_GameDefined::BasePropTypes::CD_S, 2500});
        add({info});
        const BaseSkill& skill = data(expected.gun).GetSkill();
        EXPECT_EQ(skill.Id(), expected.id);
        EXPECT_FLOAT_EQ(skill.CD(), expected.cd * 0.75f);
        EXPECT_EQ(skill.RangeRadius(), expected.range);
        EXPECT_EQ(skill.IsSight(), expected.sight);
        EXPECT_EQ(skill.IsGainTeam(), expected.team);
        deliver(GC_USE_HERO_SKILL{.userId = expected.gun});
        EXPECT_EQ(data(expected.gun).BuffArray().Array().length(), expected.pushesBuff ? 2 : 1);
    }
}

TEST_F(BrawlerDataTest, ASkillRunsFromTheServersConfirmationToTheEndOfItsBuff) {
    add({hero(OwnUserId, DungeonGun::Glove)});
    std::vector<int64_t> coolDowns;
    listeners +=
        EventManager::addEventListener<GameOnSkillRelease>([&](const auto& use) { coolDowns.push_back(use.time); });
    const BaseSkill& skill = data().GetSkill();
    deliver(GC_USE_HERO_SKILL{.userId = OwnUserId, .errMsg = "cooling down"});
    EXPECT_FALSE(skill.Running());

    deliver(GC_USE_HERO_SKILL{.userId = OwnUserId, .lastSkillTime = 11});
    wait(4);
    deliver(GC_USE_HERO_SKILL{.userId = OwnUserId, .lastSkillTime = 12});
    wait(4);
    EXPECT_TRUE(skill.Running() && data().HasState(AllStateIndex::ReleaseSkill));
    wait(2.1f);
    EXPECT_FALSE(skill.Running() || data().HasState(AllStateIndex::ReleaseSkill));
    EXPECT_EQ(coolDowns, (std::vector<int64_t>{11, 12}));
}

TEST_F(BrawlerDataTest, TheHeavyGrenadeIsAimedSentAndThrownFromCharges) {
    Info info = hero(OwnUserId, DungeonGun::Grenade);
    info.playerCombatInfo.missileNum = 2;
    info.playerCombatInfo.missileCD = 4500;
    info.playerCombatInfo.attribute.push_back({G_GameDefined::BasePropTypes::CD_S, 2000});
    add({info, monster(-1)});
    BaseSkill& skill = data().GetSkill();
    EXPECT_EQ(skill.PowerCount(), 2);
    EXPECT_EQ(skill.MaxPower(), 3);
    EXPECT_FLOAT_EQ(skill.LeftPowerCD(), 4.5f);
    EXPECT_FLOAT_EQ(skill.PowerCD(), 9 * 0.8f);

    skill.SetWorldSightPoint(10.7f, -3.2f);
    skill.SendReleaseMsg();
    const CG_USE_HERO_SKILL request = sent<CG_USE_HERO_SKILL>().at(0);
    EXPECT_EQ((Vec2{request.x, request.y}), (Vec2{10, -4}));
    EXPECT_EQ(request.effctPartner, 0);

    for (size_t throws = 1; throws <= 2; ++throws) {
        deliver(GC_USE_HERO_SKILL{.userId = OwnUserId, .x = 590, .y = 310});
        wait(1.5f);
        ASSERT_EQ(sent<CG_PLAYER_HIT>().size(), throws);
    }
    EXPECT_EQ(sent<CG_PLAYER_HIT>()[0].id, 700028);
    EXPECT_EQ(sent<CG_PLAYER_HIT>()[0].hitType, 2);
}

TEST_F(BrawlerDataTest, TheBattlesRecordKnowsNoEndurance) {
    const auto player = spawn();
    player->AddComponent<component::StateSender>();
    auto& brawlerC = player->AddComponent<component::Brawler>();
    BrawlerSource source(with(hero(), 40, 500));
    source.maxHp = 90;
    BattleBrawlerData::Create()->InitData(source, brawlerC, player->Entity());
    BattleBrawlerData& record = *brawlerC.battleData;
    record.AddHp(100);
    EXPECT_EQ(record.Hp(), 90);
    record.SetHp(0);
    EXPECT_TRUE(record.IsDead());
    EXPECT_EQ(record.ShowState(), ShowState::Dead);
}

} // namespace

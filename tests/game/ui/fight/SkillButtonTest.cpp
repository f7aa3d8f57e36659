#include "game/ui/fight/SkillButton.h"

#include "app/events/GameEvents.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "game/prefab/brawler/data/BaseSkill.h"
#include "tests/game/ui/fight/ControlsTest.h"

namespace {
constexpr int Thumb = 1;
constexpr Vec2 Centre{1186, 355};
constexpr Vec2 Cancel = Centre + Vec2{80, 180};

class SkillButtonTest : public ControlsTest {
protected:
    void begin(const BrawlerSource& source) {
        addHero(source);
        button = show(SkillButton::Create(), {.at = Centre});
        frames();
    }
    void beginWithGrenades(int charges) {
        BrawlerSource source = player(DungeonGun::Grenade);
        source.missileNum = charges;
        begin(source);
    }
    bool tapCasts() {
        link.clearSent();
        tapAt(Centre);
        return !sent<CG_USE_HERO_SKILL>().empty();
    }
    Vec2 target() const {
        const auto casts = sent<CG_USE_HERO_SKILL>();
        return casts.empty() ? Vec2{-1, -1} : Vec2{casts.back().x, casts.back().y};
    }
    static void accept(int64_t time = 1) { EventManager::dispatchEvent(GameOnSkillRelease{time}); }

    std::shared_ptr<SkillButton> button;
};
} // namespace

TEST_F(SkillButtonTest, OnlyTheServersAnswerStartsTheCoolDown) {
    BrawlerSource source = player();
    source.skillCd = 2000;
    begin(source);
    EXPECT_FALSE(tapCasts());
    wait(2);
    EXPECT_TRUE(tapCasts());
    EXPECT_TRUE(tapCasts());

    accept(0);
    EXPECT_TRUE(shown("skillFlash"));
    EXPECT_TRUE(tapCasts());

    accept();
    wait(own->Data().GetSkill().CD() - 1);
    accept();
    EXPECT_TRUE(shown("#skill_700026_2.png"));
    EXPECT_FALSE(tapCasts());
    wait(1);
    EXPECT_TRUE(shown("#skill_700026_1.png"));
    EXPECT_TRUE(tapCasts());
}

TEST_F(SkillButtonTest, ChargesAreSpentAndComeBackUntilThePoolIsFull) {
    beginWithGrenades(2);
    const BaseSkill& skill = own->Data().GetSkill();
    for (int cast = 0; cast < 2; ++cast) {
        EXPECT_TRUE(tapCasts());
        accept();
        wait(skill.CD() + 0.1f);
    }
    picture("no_charge");
    EXPECT_TRUE(shown("x0"));
    EXPECT_TRUE(shown("#skill_1000601_2.png"));
    EXPECT_FALSE(tapCasts());

    ASSERT_TRUE(waitUntil([&] { return shown("x1"); }, skill.PowerCD()));
    EXPECT_TRUE(shown("#skill_1000601_1.png"));
    EXPECT_TRUE(tapCasts());
    wait(skill.PowerCD() * static_cast<float>(skill.MaxPower() + 1));
    EXPECT_EQ(skill.PowerCount(), skill.MaxPower());
}

TEST_F(SkillButtonTest, TheStickReachesTheCastRangeAndTheCancelButtonCastsNothing) {
    beginWithGrenades(3);
    drag(Centre, Centre + Vec2{-90, 0});
    EXPECT_TRUE(near(target(), Start + Vec2{-300, 0}, 1.5f));

    int colours = 0;
    listeners += EventManager::addEventListener<GameSkillRange>(
        [&](const GameSkillRange& event) { colours += event.touchType == Joystick::State::None; });
    link.clearSent();
    Input::touchBegan(Thumb, Centre);
    Input::touchMoved(Thumb, Cancel);
    picture("cancel");
    Input::touchMoved(Thumb, Cancel + Vec2{-50, 50});
    Input::touchEnded(Thumb, Cancel + Vec2{-50, 50});
    EXPECT_EQ(colours, 1);
    EXPECT_TRUE(sent<CG_USE_HERO_SKILL>().empty());
    EXPECT_FALSE(shown("#skill_range.png"));

    drag(Centre, Cancel + Vec2{-51, 0});
    EXPECT_EQ(sent<CG_USE_HERO_SKILL>().size(), 1u);
}

TEST_F(SkillButtonTest, TheKeysCastAtThePointerWithinTheRange) {
    beginWithGrenades(3);
    Input::pointerMoved(onScreen(Start + Vec2{100, 50}));
    press(Key::MouseRight);
    EXPECT_TRUE(near(target(), Start + Vec2{100, 50}, 1.5f));

    key(Key::Space, true);
    Input::pointerMoved(onScreen(Start + Vec2{-500, 0}));
    frames();
    picture("key_aim");
    key(Key::Space, false);
    EXPECT_TRUE(near(target(), Start + Vec2{-300, 0}, 1.5f));
}

TEST_F(SkillButtonTest, AnInterruptedAimEndsWithoutACast) {
    beginWithGrenades(3);
    const std::function<void()> interruptions[] = {[&] { button->Enable(false); }, [&] { button->OnDying(); },
                                                   [&] { button->OnDead(); }};
    for (const auto& interrupt : interruptions) {
        Input::touchBegan(Thumb, Centre);
        EXPECT_TRUE(shown("#skill_range.png"));
        interrupt();
        EXPECT_FALSE(shown("#skill_range.png"));
        button->Enable(true);
        button->OnNormal();
        Input::touchEnded(Thumb, Centre);
        EXPECT_TRUE(sent<CG_USE_HERO_SKILL>().empty());
    }
}

TEST_F(SkillButtonTest, MadeBeforeTheHeroItWorksFromTheRefreshOn) {
    button = show(SkillButton::Create(), {.at = Centre});
    EXPECT_FALSE(tapCasts());
    addHero();
    button->Refresh(own->Data());
    EXPECT_TRUE(tapCasts());
    accept();
    EXPECT_FALSE(tapCasts());
}

TEST_F(SkillButtonTest, TheTutorialKeepsItBackUntilItsStep) {
    dungeon->guide.Start({.raidsId = GameGuideModule::GuideIndex});
    begin(player());
    button->Enable(true);
    button->OnNormal();
    EXPECT_FALSE(shown("skillButton"));
    EXPECT_FALSE(tapCasts());
    dungeon->guide.step.set(GameGuideModule::SkillOffered);
    EXPECT_TRUE(tapCasts());
}

TEST_F(SkillButtonTest, ATapAimsAtTheNearestEnemyUntilTheStickLeavesIt) {
    beginWithGrenades(3);
    add({monster(-1, Start + Vec2{-180, 0})});
    frames(2);
    const std::pair<Vec2, Vec2> cases[] = {{{-31, 0}, {-180, 0}}, {{0, -25}, {0, -150}}};
    tapAt(Centre + Vec2{20, 20});
    EXPECT_TRUE(near(target(), Start + Vec2{-180, 0}, 1.5f));
    for (const auto& [push, offset] : cases) {
        drag(Centre, Centre + push, 0);
        EXPECT_TRUE(near(target(), Start + offset, 1.5f));
    }
}

TEST_F(SkillButtonTest, ATeamSkillNamesThePartnerOnlyWhileThatIsInTheRoom) {
    roster.SetTeam({.partnerInfos = {{.userId = OwnUserId}, {.userId = Partner}}});
    begin(player());
    add({hero(Partner)});
    ASSERT_TRUE(tapCasts());
    EXPECT_EQ(sent<CG_USE_HERO_SKILL>().at(0).effctPartner, 1);
    setHp(Partner, 0);
    ASSERT_TRUE(tapCasts());
    EXPECT_EQ(sent<CG_USE_HERO_SKILL>().at(0).effctPartner, 0);
}

#include <set>

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/GameInfo.h"
#include "engine/Clock.h"
#include "engine/text/Label.h"
#include "game/tables/Numbers.h"
#include "game/utility/Display.h"
#include "game/utility/RandomSpec.h"
#include "game/utility/Requests.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/MatchTest.h"

namespace {

using UtilityTest = MatchTest;
using namespace G_Utility;

TEST_F(UtilityTest, LowerOnTheMapIsInFront) {
    for (const auto& [y, z] : {std::pair{0.f, 1000}, {15.9f, 1000}, {16.f, 999}, {-1.f, 1001}, {800.f, 950}}) {
        EXPECT_EQ(GetZorder(y), z) << y;
    }
    EXPECT_LT(GetZorder(1e30f), 0);
    EXPECT_EQ(GetZorder(std::nanf("")), 1000);
}

TEST_F(UtilityTest, OnlyThePrefabRootOutlastsItsCleaning) {
    const auto& slots = G_GameDefined::slots();
    const auto old = spawn();
    RootMove(40, 20);
    CleanPrefabRoot();
    CleanBodyRoot();
    CleanBodyRoot();

    EXPECT_TRUE(old->HasEnded());
    EXPECT_EQ(slots.RootPoint, Vec2());
    EXPECT_TRUE(spawn()->isOnStage());
    AddBodyToRoot(Node::create());
    EXPECT_TRUE(logged("no body root"));
    SetScale(0.5f);
    EXPECT_EQ(FollowCameraRect(), Rect(0, 0, 2668, 1500));
}

TEST_F(UtilityTest, RandomSpecsDrawFromTheirForm) {
    const std::pair<const char*, std::set<float>> cases[] = {
        {"600.5", {600.5f}}, {"[2, 4]", {2, 3, 4}}, {R"("3,,5,8")", {3, 5, 8}},
        {"[1, 2, 3]", {0}},  {R"(",,")", {0}},      {"null", {0}},
    };
    for (const auto& [text, expected] : cases) {
        const RandomSpec spec = RandomSpec::read(*Json::parse(text));
        std::set<float> drawn;
        for (int i = 0; i < 100; ++i) drawn.insert(ParseRandom(spec));
        EXPECT_EQ(drawn, expected) << text;
    }
}

TEST_F(UtilityTest, NumbersRoundAndPack) {
    EXPECT_EQ(ParseFloat(2.346), 2.35);
    EXPECT_TRUE(IsInt(3.001));
    EXPECT_TRUE(IsInt(-2.001));
    EXPECT_FALSE(IsInt(2.999));
    EXPECT_FALSE(IsInt(-1.999));
    EXPECT_EQ(NewState(0x123, 0x040, 2), 0x143);
    EXPECT_EQ(percentValue(2, 1250), "12.5%");
    EXPECT_EQ(percentValue(1, 1250), "1250");
    EXPECT_EQ(ParsePosKey(CreatePosKey({8000, 7})), Vec2(8000, 7));
}

TEST_F(UtilityTest, TextsAreMadeToFit) {
    const auto label = Node::create({200, 30});
    AutoScaleXLabel(*label, 250);
    EXPECT_EQ(label->scale(), 1);
    AutoScaleXLabel(*label, 150);
    EXPECT_EQ(label->scaleY(), 0.75f);

    EXPECT_EQ(CheckStringWidth("乱斗者", 20, 200), std::nullopt);
    EXPECT_EQ(CheckStringWidth("乱斗者乱斗者", 20, Label::measure("乱斗...", 20).width + 1), "乱斗...");
}

TEST_F(UtilityTest, RingsCloseInAndThenPulseAgain) {
    const auto first = show(Node::create()), second = show(Node::create());
    tipAniNodePlayAction2({first, second});
    EXPECT_EQ(second->scale(), 10);
    wait(1);
    EXPECT_EQ(second->scale(), 0);
    wait(0.7f);
    EXPECT_NEAR(first->scale(), 1, 0.1);
    EXPECT_NEAR(second->scale(), 0.5, 0.1);
}

TEST_F(UtilityTest, TheFirstLoginOfEachDayIsMarked) {
    std::vector<bool> marks;
    for (const int hours : {0, 0, 24}) {
        Clock::advance(hours * 3600);
        CheckTedayFirstLogin();
        marks.push_back(GameInfo::getTodayFirstLogin());
    }
    EXPECT_EQ(marks, (std::vector{true, false, true}));
}

TEST_F(UtilityTest, StatisticsCarryTheirExtrasAsJson) {
    SendStatisticsEvent("login", Json::object({{"type", 3}}));
    SendStatisticsEvent("wx_invite_friend");
    const auto events = sent<CG_MAIN_SCENE_BUTTON_CLICK>();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].clikId, "login");
    EXPECT_EQ(events[0].clickMsg, R"({"type":3})");
    EXPECT_EQ(events[1].clickMsg, "{}");
}

} // namespace

#include "app/layer/guide/GuideManager.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/guide/view/LobbyGuides.h"
#include "app/utility/UserInfo.h"
#include "engine/Scene.h"
#include "game/ControllerMessages.h"
#include "game/guide/GameGuideNPC.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/ClientTest.h"
#include "varogame/UIButton.h"

namespace {
using Types = GuideManager::Types;

class GuideManagerTest : public ClientTest {
protected:
    GuideManagerTest() {
        UserInfo::setUserId(1001);
        G_Utility::SetGameScene(&scene());
    }

    // A screen with a button that counts its taps.
    std::shared_ptr<UIButton> addButton(Node& screen, Vec2 at) {
        const auto button = screen.addChild(UIButton::create([this] { ++taps; }), at);
        button->initNode(Node::create({80, 80}));
        return button;
    }

    static BaseGuideLayer* guide() { return GetGuideInstance().NowGuide(); }
    static void start(Types type) { GetGuideInstance().guideByType(type); }
    static void goOn() {
        GuideManager::NextStep();
        GuideManager::Play();
    }

    int taps = 0;
};

TEST_F(GuideManagerTest, PlayersMeetOnlyTheGuideToTheBattleAndOnlyOnce) {
    GameInfo::setGuide({});
    EXPECT_EQ(GuideManager::TeamLockCups(), 12);
    EXPECT_FALSE(GuideManager::IsShowBackButton());
    EXPECT_EQ(GuideManager::TeamLockCups(), 100);
    const GuideRecord record = *GameInfo::getGuide();
    EXPECT_TRUE(record.honor && record.weaponsEquip && record.shop && record.fragmentBox && record.resultCups &&
                record.resultFragment && record.shooting);
    EXPECT_FALSE(record.goToSports);

    GuideManager::CheckBattle();
    EXPECT_EQ(guide(), nullptr);
    GuideManager::CheckMain();
    ASSERT_NE(guide(), nullptr);
    EXPECT_EQ(guide()->getType(), Types::GoToSports);
    const auto beneath = addButton(scene(), {700, 300});
    beneath->setZ(-1);
    tap(*beneath);
    EXPECT_EQ(taps, 1) << "the hint stops nobody";
    wait(10);
    EXPECT_EQ(guide(), nullptr);
    EXPECT_TRUE(GameInfo::getGuide()->goToSports);
    EXPECT_TRUE(GuideManager::IsShowBackButton());
    GuideManager::CheckMain();
    EXPECT_EQ(guide(), nullptr);
}

TEST_F(GuideManagerTest, ALitControlKeepsWorkingAndGoesBackToItsScreen) {
    const auto screen = show(Node::create(), {.at = Vec2{100, 50}, .scale = 0.5f});
    const auto lit = addButton(*screen, {600, 700});
    const auto sibling = addButton(*screen, {1400, 700});
    start(Types::WeaponsEquip);
    GuideManager::CacheHonor(sibling.get());
    GuideManager::CacheWeaponNode(lit.get());
    GuideManager::CacheWeaponNode(sibling.get(), 4);
    GuideManager::CacheWeaponNode(nullptr);
    GuideManager::CacheWeaponNode(sibling.get());
    GuideManager::Play();
    EXPECT_EQ(lit->parent(), guide());
    EXPECT_TRUE(near(lit->worldBox().center(), {400, 400}));
    tap(*sibling);
    EXPECT_EQ(taps, 0);
    tap(*lit);
    EXPECT_EQ(taps, 1);

    GuideManager::NextStep();
    EXPECT_EQ(lit->parent(), screen.get());
    EXPECT_EQ(lit->position(), (Vec2{600, 700}));
    EXPECT_EQ(screen->children().back(), lit);
    EXPECT_EQ(findOfType<GameGuideNPC>(), nullptr);
    GuideManager::Play();
    tap(*sibling);
    EXPECT_EQ(taps, 2) << "a step that lights nothing holds nobody";

    for (const int step : {2, 3, 4, 5, 6}) {
        goOn();
        EXPECT_EQ(sibling->parent() == guide(), step == 4 || step == 6) << step;
    }
    goOn();
    EXPECT_EQ(guide(), nullptr);
}

TEST_F(GuideManagerTest, EachGuideEndsWhenItsScreensAreThrough) {
    const auto& opened = heard<OPEN_BOX>();
    int shownAgain = 0;
    MVC::CreateQueue(G_GameDefined::MsgHead::Controller);
    const Connection hub = controller::receive<controller::TrggerShow>([&](const auto&) { ++shownAgain; });
    // How each step is completed: by its control (c), by a tap anywhere (a), or by its screen (s).
    struct Case {
        Types type;
        std::string_view steps;
    };
    for (const auto& [type, steps] : {Case{Types::Honor, "ccccccc"},
                                      {Types::WeaponsEquip, "cccccc"},
                                      {Types::Shop, "ccc"},
                                      {Types::FragmentBox, "cca"},
                                      {Types::BattleResultCups, "a"},
                                      {Types::BattleResultFragment, "a"},
                                      {Types::Shooting, "cscsc"}}) {
        SCOPED_TRACE(static_cast<int>(type));
        const auto screen = show(Node::create());
        const auto control = addButton(*screen, {600, 300});
        control->registerControlEventHandler([] { goOn(); });
        start(type);
        for (size_t step = 0; step < steps.size(); ++step) {
            GetGuideInstance().CacheNode(control.get(), type);
        }
        GuideManager::Play();
        for (const char way : steps) {
            ASSERT_NE(guide(), nullptr);
            const int step = guide()->getStep();
            wait(0.2f);
            if (way == 's') {
                tap(*control);
                EXPECT_EQ(guide()->getStep(), step) << "shielded";
                goOn();
            } else {
                way == 'c' ? tap(*control) : tapAt({60, 60});
            }
            if (const auto* running = guide()) {
                EXPECT_EQ(running->getStep(), step + 1);
            }
        }
        EXPECT_EQ(guide(), nullptr);
        EXPECT_EQ(control->parent(), screen.get());
        screen->removeFromParent();
    }
    EXPECT_EQ(opened.size(), 1u);
    EXPECT_EQ(shownAgain, 7);
}

TEST_F(GuideManagerTest, ASecondGuideClosesTheFirstWhichNoLongerCounts) {
    const auto screen = show(Node::create());
    const auto control = addButton(*screen, {600, 300});
    start(Types::Honor);
    GuideManager::CacheHonor(control.get());
    GuideManager::Play();
    const auto first = guide()->shared_from_this();
    start(Types::WeaponsEquip);
    EXPECT_EQ(control->parent(), screen.get());
    EXPECT_FALSE(first->isOnStage());
    dynamic_cast<BaseGuideLayer&>(*first).play();
    EXPECT_TRUE(GuideManager::IsGuideWeapon());
}

TEST_F(GuideManagerTest, AGuideEndsWithItsSceneAndAControlWithItsScreen) {
    const auto screen = show(Node::create());
    const auto control = addButton(*screen, {600, 300});
    start(Types::GoToSports);
    GetGuideInstance().cacheTriggerNode(control.get(), 0);
    start(Types::Shooting);
    GuideManager::CacheShootingNode(control.get(), 0);
    GuideManager::CacheShootingNode(control.get(), 1);
    GuideManager::Play();
    screen->removeFromParent();
    frames();
    EXPECT_FALSE(control->isOnStage());
    const auto other = addButton(scene(), {600, 300});
    tap(*other);
    EXPECT_EQ(taps, 1) << "nothing is lit, so nothing is barred";

    Director::replaceScene(Scene::create());
    frames(2);
    EXPECT_EQ(guide(), nullptr);
    EXPECT_FALSE(GetGuideInstance().IsGuideing());
    GuideManager::NextStep();
    GuideManager::Play();
    EXPECT_FALSE(GameInfo::getGuide()->goToSports);
}

TEST_F(GuideManagerTest, FourFeaturesWaitForCups) {
    UserInfo::setCups(50);
    EXPECT_FALSE(GuideManager::CheckCupsLock("team"));
    GetGuideInstance();
    for (const char* key : {"dungeon", "shop", "team", "shooting"}) EXPECT_TRUE(GuideManager::CheckCupsLock(key));
    EXPECT_FALSE(GuideManager::CheckCupsLock("mail"));
    UserInfo::setCups(100);
    EXPECT_FALSE(GuideManager::CheckCupsLock("team"));
    EXPECT_TRUE(GuideManager::CheckCupsLockReview("team"));
}

TEST_F(GuideManagerTest, TheBubbleGrowsDownwardsAndKeepsItsTop) {
    const auto speaker = show(GameGuideNPC::Create(ReadyText("Hello!")), {.at = Vec2{600, 500}});
    const auto bubble = [&] { return find("#ggs_bubble.png")->worldBox(); };
    EXPECT_EQ(bubble().height, 134);
    const float top = bubble().top();
    speaker->Left();
    speaker->SetText(ReadyText("A much longer text, which takes a good many lines and so more room than there was."));
    EXPECT_GT(bubble().height, 134);
    EXPECT_FLOAT_EQ(bubble().top(), top);
    EXPECT_LT(bubble().right(), 600);
}

} // namespace

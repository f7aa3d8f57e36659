#include "game/ui/fight/MainController.h"

#include "app/events/LobbyEvents.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/esc/system/MainAutoPathSystem.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/prefab/map/info/MapLayout.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/main/MainViewModule.h"
#include "game/ui/main/ViewManager.h"
#include "tests/game/ui/fight/ControlsTest.h"

using namespace controller;
using namespace G_GameDefined::TriggerTypes;

namespace {
class MainControllerTest : public ControlsTest {
protected:
    MainControllerTest() {
        ViewRoute::Create()->Run(scene(), {.rows = {{"SkinLayer", "Root", routeGroup},
                                                    {"RankLayer", "Root", routeGroup},
                                                    {"EquipmentMainView", "Root", routeGroup},
                                                    {"BattleCampsiteView", "Root", routeGroup}}});
        systems.Add<MainAutoPathSystem>();
        addHero();
        show(MainController::Create());
        frames(2); // the camera looks at the hero
    }

    // The buildings entered since the last call, as the statistics name them.
    std::string entered() {
        std::string names;
        for (const auto& click : sent<CG_MAIN_SCENE_BUTTON_CLICK>()) names += click.clickMsg;
        link.clearSent();
        return names;
    }
    static std::string refer(const std::string& name) { return R"({"refer":")" + name + R"("})"; }
    static void goTo(int type, Vec2 at) {
        const MapTrigger building{.type = type, .bodys = {{at, {}}}};
        EventManager::dispatchEvent(GoToBuilding{&building});
    }
};
} // namespace

TEST_F(MainControllerTest, TheButtonEntersTheLatestArea) {
    EXPECT_FALSE(shown("trigger"));
    MainViewModule::get().SetRedTips(Rank, true);
    post(TrggerIn{Skin});
    post(TrggerIn{Rank});
    wait(0.3f);
    picture("hub");
    tap("trigger");
    EXPECT_EQ(entered(), refer("list_click"));
    EXPECT_FALSE(MainViewModule::get().RedStates().at(Rank));

    post(TrggerOut{Rank});
    post(TrggerIn{Dungeon});
    press(Key::E);
    EXPECT_EQ(entered(), refer("PVE_campsite")) << "a portal within the area has no button of its own";
    post(TrggerOut{Dungeon});

    post(TrggerIn{Skin});
    post(TrggerOut{Skin});
    EXPECT_TRUE(shown("trigger"));
    post(TrggerIn{Sports});
    post(TrggerOut{Skin});
    EXPECT_FALSE(shown("trigger"));
}

TEST_F(MainControllerTest, SwitchedOffOrHiddenItOpensNothing) {
    post(TrggerHide{});
    post(TrggerIn{Equip});
    press(Key::E);
    post(TrggerShow{});
    post(Enable{false});
    tap("trigger");
    goTo(Equip, Start);
    EXPECT_EQ(entered(), "");

    post(Enable{true});
    goTo(Equip, Start);
    EXPECT_EQ(entered(), refer("equip_click"));
}

TEST_F(MainControllerTest, ASignWalksTheHeroThereAndEntersOnArrival) {
    goTo(Battlecampsite, Start - Vec2{400, 0});
    wait(0.5f);
    EXPECT_TRUE(near(own->Point().Get(), Start - Vec2{Speed / 2, 0}, 15));
    post(TrggerIn{Rank});
    EXPECT_EQ(entered(), "");
    post(TrggerIn{Battlecampsite});
    frames(2);
    EXPECT_EQ(entered(), refer("PVP_campsite"));
    EXPECT_EQ(move().speed, 0);
}

TEST_F(MainControllerTest, AScreenEndsTheWalkToABuilding) {
    goTo(Equip, Start + Vec2{0, 900});
    frames(2);
    EXPECT_EQ(move().speed, Speed);
    const Connection screen = G_ViewManager::HoldController();
    frames(2);
    EXPECT_EQ(move().speed, 0);
    post(TrggerIn{Equip});
    EXPECT_EQ(entered(), "");
}

TEST_F(MainControllerTest, TheStickEndsAWalkUnlessItIsSwitchedOff) {
    goTo(Dungeon, Start + Vec2{0, 200});
    post(moveJoystickEnable{false});
    tapAt({200, 200});
    post(moveJoystickEnable{true});
    G_ViewManager::EnableController(false);
    hold(Key::A, 0.1f);
    EXPECT_EQ(move().speed, Speed);
    EXPECT_NEAR(move().rad, Pi / 2, 0.001f);

    G_ViewManager::EnableController(true);
    tapAt({200, 200});
    EXPECT_EQ(move().speed, 0);
}

TEST_F(MainControllerTest, TheStepGuideWaitsForTheArrivalAndThenForTheTap) {
    using Step = GuideLayerViewData::ViewStepID;
    GuideLayerViewData& guide = GuideLayerViewData::getInstance();
    guide.setNeedGuide(true);
    guide.setGuideStep(Step::CampsiteStep1);
    goTo(Skin, Start + Vec2{0, 900});
    post(TrggerIn{Skin});
    EXPECT_EQ(guide.getGuideStep(), Step::CampsiteStep2);
    EXPECT_EQ(entered(), "");
    tap("trigger");
    EXPECT_EQ(guide.getGuideStep(), Step::CampsiteStep3);
}

TEST_F(MainControllerTest, AScreenOverTheHubStopsAThumbThatIsStillDown) {
    Input::touchBegan(1, {200, 200});
    Input::touchMoved(1, {260, 200});
    G_ViewManager::EnableController(false);
    frames();
    Input::touchMoved(1, {270, 200});
    EXPECT_EQ(move().speed, 0);
}

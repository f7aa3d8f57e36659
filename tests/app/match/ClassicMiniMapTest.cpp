// The first generation's minimap, as the match's events change it. The field is 15360 wide, the minimap 200.
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/minimap/MiniMapLayer.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/PlayerMovement.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

class ClassicMiniMapTest : public ClassicMatchTest {
protected:
    static constexpr float Unit = 76.8F; // map points to a minimap point

    ClassicMiniMapTest() {
        GameManager::setMapId(1001);
        EXPECT_TRUE(GameManager::preloadMap());
        map().setFight();
        _miniMap = show(std::make_shared<classic::MiniMapLayer>());
        wait(0.5F);
    }

    Vec2 placeOf(std::string_view picture) const {
        const Node* node = find(picture);
        return node ? node->position() : Vec2{-1, -1};
    }
    classic::MiniMapLayer& miniMap() const { return *_miniMap; }

private:
    std::shared_ptr<classic::MiniMapLayer> _miniMap;
};

TEST_F(ClassicMiniMapTest, TheOwnSignRidesThePlaneWalksFallsAndRises) {
    map().addPlane({.curPointX = 20 * Unit, .curPointY = 30 * Unit, .targetPointX = 12000, .targetPointY = 30 * Unit});
    wait(0.3F);
    EXPECT_TRUE(near(placeOf("#ui_map_my_sign.png"), {20, 30}, 1));
    map().removePlane();
    const Player& me = add(player(Me, Vec2{50, 60} * Unit));
    wait(0.3F);
    EXPECT_TRUE(near(placeOf("#ui_map_my_sign.png"), {50, 60}));

    GameManager::playerDead(Me);
    wait(0.3F);
    EXPECT_TRUE(near(placeOf("#ui_map_dead_sign.png"), {50, 60}));
    GameManager::Respawn(player(Me, Vec2{70, 80} * Unit), 0, bodies());
    wait(0.3F);
    EXPECT_TRUE(me.IsAlive());
    EXPECT_TRUE(near(placeOf("#ui_map_my_sign.png"), {70, 80}));
}

TEST_F(ClassicMiniMapTest, AnAirDropIsShownFromItsPlaneToTheOpenedBox) {
    const auto count = [this](std::string_view picture) { return findAll(picture).size(); };
    deliver(GC_START_AIRBOX{.beginPointX = 20 * Unit,
                            .beginPointY = 50 * Unit,
                            .boxPointX = 121 * Unit,
                            .boxPointY = 50 * Unit,
                            .planeSpeed = static_cast<int16_t>(20 * Unit)});
    frames(2);
    EXPECT_EQ(count("#mini_airdrop_line.png"), 7U);
    wait(3);
    EXPECT_EQ(count("#mini_airdrop_line.png"), 3U) << "the plane has passed the others";
    wait(3);
    EXPECT_EQ(count("#mini_airdrop_sign.png"), 0U);
    EXPECT_EQ(count("#mini_airdrop_plane.png"), 1U);
    wait(8);
    EXPECT_EQ(count("#mini_airdrop_plane.png"), 0U);

    for (int i = 0; i < 2; ++i) EventManager::dispatchEvent(ADD_AIRDROP_TIP{7, 4004, 121 * Unit, 50 * Unit});
    EXPECT_EQ(count("#mini_box_tip_4004.png"), 1U);
    deliver(GC_REMOVE_ITEM{.key = 7});
    EXPECT_EQ(count("#mini_box_tip_4004.png"), 0U);
}

TEST_F(ClassicMiniMapTest, SafeZonesGiveWayAsTheGasMoves) {
    const auto zones = [this] { return findAll("#mini_safe_2.png").size(); };
    const auto announce = [this](int index, int radius) {
        deliver(GC_GAS_READY{.safeCenterX = 7680,
                             .safeCenterY = 7680,
                             .safeRadius = static_cast<int16_t>(radius),
                             .countDown = 5,
                             .index = static_cast<int8_t>(index)});
    };
    announce(0, 6000);
    wait(6); // the news is over
    announce(1, 3000);
    wait(6);
    EXPECT_EQ(zones(), 2U);
    deliver(GC_GAS_SPREAD{.spreadTotalTime = 10,
                          .index = 1,
                          .lastCenterX = 7680,
                          .lastCenterY = 7680,
                          .lastRadius = 6000,
                          .curCenterX = 7680,
                          .curCenterY = 7680,
                          .curRadius = 3000});
    deliver(GC_BOMB_AREA_READY{.x = 9000, .y = 5000, .radius = 1000, .countDown = 1});
    wait(2);
    EXPECT_EQ(zones(), 1U);
    picture("classic_minimap");
    announce(2, 1);
    wait(1);
    EXPECT_TRUE(shown("NoWhereToGo"));
}

} // namespace

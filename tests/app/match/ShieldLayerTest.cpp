#include "app/layer/map/ShieldLayer.h"

#include "app/mapinfo/TileMapInfo.h"
#include "app/model/player/PlayerMovement.h"
#include "engine/ColorRect.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

using ShieldLayerTest = ClassicMatchTest;

TEST_F(ShieldLayerTest, OnlyTheHouseStaysClearBelowItsTop) {
    GameManager::setMapId(1001);
    ASSERT_TRUE(GameManager::preloadMap());
    map().setFight();
    const Rect floor = GameManager::getMapInfo()->HouseList().front().box.front();
    const Player& me = add(player(Me, floor.center()));
    show(ColorRect::create(Colors::White), {.z = 1});
    show(std::make_shared<classic::ShieldLayer>(map()), {.z = 2});
    wait(0.5f);

    const auto isDark = [this](Vec2 mapPoint) { return colorAt(map().toWorld(mapPoint)).r < 150; };
    const Vec2 beside = floor.center() - Vec2{floor.width / 2 + 100, 0};
    EXPECT_FALSE(isDark(floor.center()));
    EXPECT_TRUE(isDark(beside));
    me.Movement().Place(beside);
    wait(0.5f);
    EXPECT_FALSE(isDark(beside));
}

} // namespace

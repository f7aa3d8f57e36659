#include "app/layer/fight/controls/RockerLayer.h"
#include "app/layer/fight/controls/Slot.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

// The local player stands in the middle of the screen.
TEST_F(ClassicMatchTest, TheMouseShootsAtThePointer) {
    constexpr Vec2 Below{0, -200};
    scene().addChild(std::make_shared<classic::RockerLayer>());
    Player& me = add(player(Me));
    add(player(Enemy, Middle + Vec2{300, 0}));
    Director::step();

    const Vec2 target = me.toWorld(Vec2{}) + Below;
    Input::touchBegan(Input::MouseId, target);
    wait(0.1F);
    Input::touchEnded(Input::MouseId, target);
    ASSERT_EQ(sent<CG_PLAYER_SHOOT>().size(), 1u);
    EXPECT_NEAR(sent<CG_PLAYER_SHOOT>()[0].radian, -std::numbers::pi / 2, 0.1);
}

TEST_F(ClassicMatchTest, AHeldMouseGoesOnShootingUntilItIsReleased) {
    scene().addChild(std::make_shared<classic::RockerLayer>());
    Player& me = add(player(Me));
    Director::step();
    Input::touchBegan(Input::MouseId, me.toWorld(Vec2{}) + Vec2{200, 0});
    wait(0.1F);
    EXPECT_EQ(sent<CG_PLAYER_SHOOT>().size(), 1u);
    wait(2);
    const size_t shots = sent<CG_PLAYER_SHOOT>().size();
    EXPECT_GT(shots, 1u);
    Input::touchEnded(Input::MouseId, {});
    wait(2);
    EXPECT_EQ(sent<CG_PLAYER_SHOOT>().size(), shots);
}

TEST_F(ClassicMatchTest, AClickOnASlotShootsAtWhatStandsBehindIt) {
    const auto controls = scene().addChild(std::make_shared<classic::RockerLayer>());
    add(player(Me));
    Director::step();
    const Vec2 slot = controls->Skill().toWorld(Vec2{});
    Input::touchBegan(Input::MouseId, slot);
    wait(0.1F);
    picture("classic_by_keys");
    Input::touchEnded(Input::MouseId, slot);
    ASSERT_EQ(sent<CG_PLAYER_SHOOT>().size(), 1u);
    EXPECT_NEAR(sent<CG_PLAYER_SHOOT>()[0].radian, (slot - Director::center()).angle(), 0.2);
}

} // namespace

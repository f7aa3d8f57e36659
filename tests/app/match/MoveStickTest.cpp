#include "app/layer/fight/controls/MoveStick.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerMovement.h"
#include "game/Enums.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

using MoveStickTest = ClassicMatchTest;

// A held key raises no new event when the player can move again.
TEST_F(MoveStickTest, MovesThePlayerOnAsSoonAsNothingHoldsHimAnyMore) {
    Player& me = add(player(Me));
    scene().addChild(std::make_shared<classic::MoveStick>(), Vec2{150, 150});
    const auto walks = [&] {
        wait(0.3F);
        const float from = me.Movement().CurrPos().x;
        wait(0.5F);
        return me.Movement().CurrPos().x > from + 50;
    };
    Input::keyChanged({.key = Key::A, .pressed = true});
    Input::keyChanged({.key = Key::D, .pressed = true});
    EXPECT_TRUE(walks()) << "the later one of two opposite keys counts";
    Input::keyChanged({.key = Key::A, .pressed = false});
    for (const int buff : {BuffType::noMove, BuffType::frozen}) {
        const classic::BuffRecord record{.buffId = buff, .buffType = buff, .effectId = 1};
        me.Effects().addBuffEffect(record);
        EXPECT_FALSE(walks()) << buff;
        me.Effects().removeBuffEffect(record);
        EXPECT_TRUE(walks()) << buff;
    }
    GameManager::playerDead(Me);
    EXPECT_FALSE(walks());
    GameManager::Respawn(player(Me), 0, bodies());
    EXPECT_TRUE(walks());
    Input::keyChanged({.key = Key::D, .pressed = false});
    EXPECT_FALSE(walks());
}

} // namespace

#include "app/layer/fight/controls/RockerLayer.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/Weapon.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// The round buttons beside the gun: the knife, which a drag aims, and the skills.
struct KnifeSlotTest : ClassicMatchTest {
    static constexpr const char* Knife = "#slot_10001.png";
    static constexpr const char* Flash = "#slot_4000.png";
    static constexpr int KnifeId = 10001;

    KnifeSlotTest() {
        scene().addChild(std::make_shared<classic::RockerLayer>());
        add(player(Me));
        Director::step();
        clearSent();
    }

    Vec2 at(const char* what) const { return find(what)->worldBox().center(); }
    std::vector<float> strikes() const {
        std::vector<float> radians;
        for (const auto& shot : sent<CG_PLAYER_SHOOT>()) radians.push_back(shot.radian);
        return radians;
    }
    std::vector<int> attackStates() const {
        std::vector<int> states;
        for (const auto& message : sent<CG_ATTACK_STATE>()) states.push_back(message.state);
        return states;
    }
};

TEST_F(KnifeSlotTest, ADragAimsAndTheReleaseStrikes) {
    add(player(Enemy, Middle + Vec2{60, 0}));
    const Vec2 knife = at(Knife);
    drag(knife, knife + Vec2{0, 50});
    ASSERT_EQ(strikes().size(), 1u);
    EXPECT_NEAR(strikes()[0], Pi / 2, 0.1);
    EXPECT_EQ(attackStates(), (std::vector{KnifeId, 0}));

    // The knife is still cooling down.
    drag(knife, knife + Vec2{0, 50});
    EXPECT_EQ(strikes().size(), 1u);
}

TEST_F(KnifeSlotTest, ATapStrikesAtTheNearestEnemy) {
    add(player(Enemy, Middle + Vec2{0, -60}));
    tap(Knife);
    ASSERT_EQ(strikes().size(), 1u);
    EXPECT_NEAR(strikes()[0], -Pi / 2, 0.2);
}

TEST_F(KnifeSlotTest, AnAimIsGivenUpOverTheCancelZoneOrByTheTelescope) {
    const Vec2 knife = at(Knife);
    Input::touchBegan(1, knife);
    wait(0.5F);
    const Vec2 zone = at("cancel");
    Input::touchMoved(1, zone);
    wait(0.1F);
    picture("cancelling");
    Input::touchEnded(1, zone);
    EXPECT_EQ(attackStates(), (std::vector{KnifeId, 0}));
    EXPECT_FALSE(shown("cancel"));

    wait(0.5F);
    Input::touchBegan(1, knife);
    wait(0.5F);
    press(Key::Up);
    picture("telescope");
    Input::touchEnded(1, knife + Vec2{0, 50});
    wait(1);
    EXPECT_EQ(strikes(), std::vector<float>{});
    EXPECT_FLOAT_EQ(map().scale(), 1);
    EXPECT_EQ(attackStates().back(), 0);
}

TEST_F(KnifeSlotTest, AnEmptyGunThatIsReleasedIsSeenToStop) {
    classic::Weapon* gun = GameManager::getPlayer(Me)->Attack().Gun();
    gun->SetCurPower(0);
    tap("attackStick");
    EXPECT_EQ(attackStates(), (std::vector{gun->Id(), 0}));
}

TEST_F(KnifeSlotTest, ASkillIsUsedWhereTheFingerStaysOnItsButton) {
    const Vec2 flash = at(Flash);
    drag(flash, flash + Vec2{0, 200});
    EXPECT_EQ(sent<CG_FLASH>().size(), 0u);
    tap(Flash);
    EXPECT_EQ(sent<CG_FLASH>().size(), 1u);
}

} // namespace

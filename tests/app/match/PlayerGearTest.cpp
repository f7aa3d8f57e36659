#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/controls/RockerLayer.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/Weapon.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

using classic::GearItem;
using classic::PlayerAttack;
using classic::PlayerGear;
struct PlayerGearTest : ClassicMatchTest {
    static constexpr int64_t Other = 3003;

    Player& me = add(player(Me));
};

constexpr int HandGrenade = 5019, FlashBomb = 5021, Trap = 5022, RemoteMine = 5030;

int idOf(const GearItem* prop) { return prop ? prop->id : 0; }

TEST_F(PlayerGearTest, AGunThatIsPickedUpComesIntoTheHandThatHeldTheFormerOne) {
    PlayerAttack& attack = me.Attack();
    me.Gear().equipItem({.id = 10106, .number = 1, .level = 2}, true, true);
    ASSERT_NE(attack.getWeapon(10006), nullptr);
    EXPECT_EQ(attack.getWeapon(10002), nullptr);
    EXPECT_TRUE(attack.getWeapon(10006)->isVisible());

    attack.setWeapon(PlayerAttack::Knife);
    me.Gear().equipItem({.id = 10003, .number = 1, .level = 1}, true, true);
    EXPECT_FALSE(attack.Gun()->isVisible());
    EXPECT_TRUE(attack.getWeapon(PlayerAttack::Knife)->isVisible());
}

TEST_F(PlayerGearTest, PropsFillTwoSlotsAndFollowWhenOneRunsOut) {
    PlayerGear& gear = me.Gear();
    for (const int id : {Trap, FlashBomb, HandGrenade}) gear.equipItem({.id = id, .number = 1}, true);
    EXPECT_EQ(idOf(gear.FistGrenade()), Trap);
    EXPECT_EQ(idOf(gear.SecondGrenade()), FlashBomb);
    gear.setGrenadeNumber(Trap, 0, 0);
    EXPECT_EQ(idOf(gear.FistGrenade()), HandGrenade);

    // The mine that is already laid needs its button.
    gear.equipItem({.id = RemoteMine, .number = 1, .useType = 1});
    EXPECT_EQ(idOf(gear.FistGrenade()), RemoteMine);
    gear.setSecondGrenadeById(RemoteMine);
    EXPECT_EQ(idOf(gear.SecondGrenade()), RemoteMine);
    EXPECT_EQ(idOf(gear.FistGrenade()), FlashBomb);
}

TEST_F(PlayerGearTest, TheListBesideAButtonPutsAnotherPropOnIt) {
    show(std::make_shared<classic::RockerLayer>());
    frames(2);
    for (const int id : {Trap, FlashBomb, HandGrenade}) me.Gear().equipItem({.id = id, .number = 1}, true);
    frames(2);
    tap("#joystick_btn.png");
    tap("#item_icon_5019.png");
    EXPECT_EQ(idOf(me.Gear().FistGrenade()), Trap);
    EXPECT_EQ(idOf(me.Gear().SecondGrenade()), HandGrenade);
    EXPECT_FALSE(shown("#item_icon_5021.png"));
    tap("#joystick_btn.png");
    EXPECT_TRUE(shown("#item_icon_5021.png")) << "it waits in the list now";
}

TEST_F(PlayerGearTest, TheRemoteMinesButtonWarnsWhileSomebodyIsNear) {
    show(std::make_shared<classic::RockerLayer>());
    frames(2);
    me.Gear().equipItem({.id = RemoteMine, .number = 1, .useType = 1});
    frames(2);
    me.Effects().setMineWarnNumber(true);
    EXPECT_TRUE(shown("#mine_warning.png"));
    me.Effects().setMineWarnNumber(false);
    EXPECT_FALSE(shown("#mine_warning.png"));
}

TEST_F(PlayerGearTest, APropIsFirstAimedAtTheNearestEnemyWithinItsRange) {
    PlayerGear& gear = me.Gear();
    gear.equipItem({.id = HandGrenade, .number = 2});
    const GearItem prop = *gear.FistGrenade();
    add(player(Enemy, Middle + Vec2{500, 0}));
    frames(2);
    EXPECT_TRUE(gear.setGrenadeAim({}, 0, true, prop));
    EXPECT_TRUE(near(*gear.GrenadeAimPos(), {prop.throwRange, 0}));
    EXPECT_FALSE(gear.setGrenadeAim({0, 1}, 0.5F, true, prop));
    EXPECT_TRUE(near(*gear.GrenadeAimPos(), {0, prop.throwRange * 0.5F}));

    clearSent();
    me.Attack().sendGrenade(true, prop);
    ASSERT_EQ(sent<CG_THROW_GRENADE>().size(), 1u);
    EXPECT_FLOAT_EQ(sent<CG_THROW_GRENADE>()[0].bombY, Middle.y + prop.throwRange * 0.5F);
    me.Attack().sendGrenade(true, prop); // nothing is aimed any more
    EXPECT_EQ(sent<CG_THROW_GRENADE>().size(), 1u);
}

TEST_F(PlayerGearTest, AHeldTriggerFiresAtTheNearestEnemyUntilTheClipIsEmpty) {
    constexpr int MachineGun = 10007;
    PlayerAttack& attack = me.Attack();
    me.Gear().equipItem({.id = MachineGun, .number = 1, .level = 1}, true, true);
    add(player(Enemy, Middle + Vec2{0, 500}));
    add(player(Other, Middle + Vec2{-300, 0}));
    frames(2);
    clearSent();
    attack.prepareAttack(MachineGun);
    attack.setAttackState(1);
    wait(0.5F);
    const auto shots = sent<CG_PLAYER_SHOOT>();
    ASSERT_GE(shots.size(), 4u);
    EXPECT_NEAR(std::abs(shots[0].radian), Pi, 0.01);
    wait(20);
    const size_t fired = sent<CG_PLAYER_SHOOT>().size();
    EXPECT_EQ(fired, 60u);
    EXPECT_EQ(attack.Gun()->CurPower(), 0);
}

} // namespace

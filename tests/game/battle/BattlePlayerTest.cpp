// A battle player's weapons, buffs and blink.
#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/battle/BattleBuffManager.h"
#include "game/battle/BattleFlashC.h"
#include "game/battle/BattleGameDefined.h"
#include "game/battle/BattleStates.h"
#include "game/battle/GunManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "game/prefab/launcher/BattleGunPrefab.h"
#include "game/prefab/launcher/GunSkin.h"
#include "tests/game/prefab/launcher/GunnerTest.h"

namespace {

constexpr int Pistol = 10002, Sniper = 10006;
constexpr int Clamp = 700100, Shield = 700102, Bloodthirst = 700103, SpeedShoes = 700113;

class BattlePlayerTest : public BattleShootingTest {
protected:
    BattlePlayerTest() {
        moveC.baseSpeed = 300;
        guns.Add(GunManager::Pan);
        guns.ChangeSecondary();
    }

    std::vector<int> buffIds() const {
        std::vector<int> ids;
        for (const auto& buff : buffs.BarArray()) ids.push_back(buff->BuffId());
        return ids;
    }

    std::shared_ptr<BattleBrawlerPrefab> own = Fighters::addBattlePlayer(OwnUserId, Middle, BodyCategoryTypes::Hero);
    std::shared_ptr<BattleBrawlerPrefab> other = Fighters::addBattlePlayer(8, {}, BodyCategoryTypes::Enemy);
    GunManager& guns = *own->GetComponent<GunManager>();
    BattleBuffManager& buffs = *own->GetComponent<BattleBuffManager>();
    component::Move& moveC = *own->GetComponent<component::Move>();
};

TEST_F(BattlePlayerTest, APickedUpGunReplacesThePrimaryAndOnlyTheOneInHandShowsAndWeighs) {
    const Weak<BattleGunPrefab> pan = guns.GunPrefab();
    guns.Pickup(Pistol);
    const Weak<BattleGunPrefab> pistol = guns.GunPrefab();
    moveC.shoesSpeed = 0.2f;
    guns.Pickup(Sniper);
    frames();
    EXPECT_FALSE(pistol);
    EXPECT_FALSE(pan->Skin().isVisible());
    EXPECT_EQ(std::pair(moveC.maxSpeed, moveC.speed), std::pair(282.f, 0.f));

    for (const int refused : {0, 12345, GunManager::Pan}) guns.Pickup(refused);
    guns.ChangeWeapon(Pistol);
    EXPECT_EQ(guns.GunId(), Sniper);

    const BattleGunPrefab* sniper = guns.GunPrefab();
    moveC.speed = 1;
    guns.ChangeSecondary();
    EXPECT_TRUE(pan->Skin().isVisible());
    EXPECT_FALSE(sniper->Skin().isVisible());
    EXPECT_EQ(moveC.speed, 360);
}

TEST_F(BattlePlayerTest, OnlyTheOwnGunsGetAClipWhichAFittedPartEnlarges) {
    std::vector<int> announced;
    scene().keep(EventManager::addEventListener<event::BattlePickupGun>(
        [&](const event::BattlePickupGun& event) { announced.push_back(event.clipC->now); }));
    other->GetComponent<GunManager>()->Pickup(Pistol);
    guns.Pickup(Pistol);
    own->AddComponent<component::EquipItems>().PickUp({.id = 5004, .type = BattleGameDefined::ItemTypes::Clip});
    guns.Pickup(Pistol);
    EXPECT_EQ(announced, (std::vector{17, 22}));
}

TEST_F(BattlePlayerTest, AnAttackWaitsForTheOwnGunsIntervalButNeverForAnotherPlayers) {
    guns.Pickup(Sniper);
    guns.GunPrefab()->GetComponent<component::Clip>()->now = 5;
    EXPECT_TRUE(guns.Attack());
    wait(1);
    EXPECT_FALSE(guns.Attack());
    wait(2);
    EXPECT_TRUE(guns.Attack());
    frames();
    EXPECT_EQ(sent<CG_PLAYER_SHOOT>().size(), 2u);

    wait(2);
    auto& theirs = *other->GetComponent<GunManager>();
    theirs.Pickup(Pistol);
    for (int i = 0; i < 2; ++i) {
        theirs.Attack();
        frames();
    }
    EXPECT_EQ(bullets().size(), 2u);
}

TEST_F(BattlePlayerTest, BuffsChangeTheSpeedUntilTheyRunOutAndARepeatRenewsThem) {
    int finished = 0;
    buffs.Push({.buffId = SpeedShoes})->AddCallFunc([&] { ++finished; });
    buffs.Push({.buffId = Bloodthirst});
    EXPECT_FALSE(buffs.Push({.buffId = 0}));
    EXPECT_EQ(moveC.maxSpeed, 450);
    buffs.Push({.buffId = Clamp});
    EXPECT_EQ(moveC.maxSpeed, 0);

    buffs.OnUpdate(2);
    EXPECT_FALSE(buffs.Push({.buffId = SpeedShoes}));
    buffs.OnUpdate(2);
    EXPECT_EQ(buffIds(), (std::vector{SpeedShoes, Bloodthirst}));
    buffs.OnUpdate(100);
    EXPECT_EQ(buffIds(), std::vector{Bloodthirst});
    EXPECT_EQ(std::pair(moveC.maxSpeed, finished), std::pair(300.f, 1));
}

TEST_F(BattlePlayerTest, TheServersListDropsAndAddsBuffsButLeavesTheTimeOfThoseThatStay) {
    buffs.Push({.buffId = Clamp});
    const auto shield = buffs.Push({.buffId = Shield});
    buffs.OnUpdate(1);
    buffs.SynBuff({{.buffId = SpeedShoes}, {.buffId = Shield}, {.buffId = 12345}});
    EXPECT_EQ(buffIds(), (std::vector{Shield, SpeedShoes}));
    EXPECT_EQ(shield->Duration(), 4);
}

TEST_F(BattlePlayerTest, TheOwnBlinkGlidesTheCameraAndAnothersDropsItsWalk) {
    auto& ownBlink = *own->GetComponent<BattleFlashC>();
    ownBlink.Play(10, 20);
    EXPECT_EQ(own->GetComponent<component::FollowTarget>()->start, Middle);
    EXPECT_EQ(own->GetComponent<component::FollowTarget>()->ended, (Vec2{10, 20}));
    EXPECT_EQ(std::pair(ownBlink.selfRuning.get(), ownBlink.otherRuning.get()), std::pair(1, 0));

    auto& blink = *other->GetComponent<BattleFlashC>();
    auto& states = *other->GetComponent<component::StateSender>();
    auto& lineC = other->AddComponent<component::MoveToLine>();
    lineC.Append({}, {500, 0});
    blink.Play(1, 2);
    EXPECT_TRUE(lineC.array.empty());
    EXPECT_TRUE(states.HasState(AllStateIndex::FadeOut));
    states.Push(AllStateIndex::Dead);
    blink.Play(3, 4);
    EXPECT_EQ(blink.otherRuning.get(), 1);
    EXPECT_EQ(blink.EndPoint(), (Vec2{1, 2}));
}

TEST_F(BattlePlayerTest, TheSameEmoteIsToldTwice) {
    auto& emojiC = *own->GetComponent<BattleEmoji>();
    int told = 0;
    const Connection listening = emojiC.emoji.bind([&](int) { ++told; });
    emojiC.SetEmoji(3);
    emojiC.SetEmoji(3);
    EXPECT_EQ(told, 2);
}

TEST_F(BattlePlayerTest, AThrowBetweenTheFarthestPointsEndsLikeAnyOther) {
    constexpr float Far = 3e38f;
    G_SlotUtility::AddElement(G_ELEMENT_TYPES::PropsThrow, other->Slot());
    other->Point().Set({-Far, 0});
    other->GetComponent<component::UseProp>()->Throw({.id = 5019, .zoneX = Far, .zoneY = 0});
    frames(3);
    picture("far_throw");
    EXPECT_EQ(bullets().size(), 1u);
    EXPECT_TRUE(waitUntil([&] { return bullets().empty(); }, 9));
}

} // namespace

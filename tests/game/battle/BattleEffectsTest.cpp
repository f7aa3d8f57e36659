// What a battle player's buffs, hits and blinks show, and how visible they leave the player.
#include "app/events/BattleEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/heartbeat/HeartbeatMessages.h"
#include "game/battle/GunManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/model/BattleBrawlerModel.h"
#include "game/prefab/launcher/BattleGunPrefab.h"
#include "game/prefab/launcher/GunSkin.h"
#include "tests/support/BattleTest.h"

namespace {

class BattleEffectsTest : public BattleTest {
protected:
    // The server's numbers.
    enum Buff {
        Flash = 7029,
        Clamp = 7030,
        Shield = 7031,
        Shoes = 7032,
        Cloak = 7034,
        Bloodthirst = 7100,
        Disguise = 7107
    };

    BattleEffectsTest() { start.partnerInfos.push_back({.userId = Partner, .nickname = "Marian", .x = 1, .y = 1}); }

    void enterAll() {
        enter({player(Me), player(Partner, Middle + Vec2{150, 0}), player(Enemy, Middle - Vec2{150, 0})});
        for (const int64_t userId : {Partner, Enemy}) states(userId).Push(AllStateIndex::ViewShow);
        wait(0.5f);
    }
    static BattleBrawlerPrefab& figure(int64_t userId) { return *battle().Brawlers().Get(userId); }
    static component::StateSender& states(int64_t userId) {
        return *figure(userId).GetComponent<component::StateSender>();
    }
    static const BattleBrawlerModel& skin(int64_t userId) {
        return *G_SlotUtility::GetElement<BattleBrawlerModel>(figure(userId).Slot(), G_ELEMENT_TYPES::Brawler);
    }
    // The opacity of the skin and the guns, which must agree.
    static int opacity(int64_t userId) {
        const int opacity = skin(userId).Spine().opacity();
        figure(userId).Slot().Each(G_ELEMENT_TYPES::Gun, [&](const component::Element& elementC) {
            EXPECT_EQ(dynamic_cast<BattleGunPrefab*>(elementC.prefab)->Skin().opacity(), opacity);
        });
        return opacity;
    }
    void give(int64_t userId, int buffId, int stack = 1, double value = 0) {
        deliver(GC_CREATE_BUFF{.userId = userId,
                               .buffId = buffId,
                               .stack = static_cast<int16_t>(stack),
                               .value = static_cast<float>(value)});
    }
    void take(int64_t userId, int buffId) { deliver(GC_REMOVE_BUFF{.userId = userId, .buffId = buffId}); }
    void hit(int64_t userId, int hitType = 0) {
        deliver(GC_CHANGE_HP{
            .userId = userId, .curHp = 900, .maxHp = 1000, .offsetHp = -100, .hitType = static_cast<int8_t>(hitType)});
    }
};

TEST_F(BattleEffectsTest, ACloakHidesFromEnemiesAndOutlastsHitsBlinksAndNewGuns) {
    enterAll();
    for (const auto& [userId, cloaked] : {std::pair(Me, 127), {Partner, 127}, {Enemy, 0}}) {
        SCOPED_TRACE(userId);
        give(userId, Cloak);
        wait(0.3f);
        EXPECT_EQ(opacity(userId), cloaked);
        figure(userId).GetComponent<GunManager>()->Pickup(10002);
        EXPECT_EQ(opacity(userId), cloaked);
        hit(userId);
        wait(1.2f);
        EXPECT_EQ(opacity(userId), cloaked);

        const Vec2 landing = figure(userId).Point().Get() - Vec2{0, 60};
        deliver(GC_FLASH{.userId = userId, .x = landing.x, .y = landing.y});
        wait(0.6f);
        EXPECT_EQ(figure(userId).Point().Get(), landing);
        EXPECT_EQ(opacity(userId), cloaked);

        take(userId, Cloak);
        wait(0.3f);
        EXPECT_EQ(opacity(userId), 255);
    }
    EXPECT_FALSE(states(Enemy).HasState(AllStateIndex::Invisibility));
}

TEST_F(BattleEffectsTest, ABlinkIntoGrassEndsAsVisibleAsGrassAllows) {
    enterAll();
    struct Case {
        int64_t userId;
        bool isSeen;
        int opacity;
    };
    for (const auto& [userId, isSeen, expected] :
         {Case{Me, false, 153}, {Partner, false, 153}, {Enemy, false, 0}, {Enemy, true, 255}}) {
        SCOPED_TRACE(fmt::format("{} {}", userId, isSeen));
        figure(userId).GetComponent<component::GrassCheck>()->Disable();
        states(userId).SetState(AllStateIndex::InGrass, true);
        states(userId).SetState(AllStateIndex::InView, isSeen);
        deliver(GC_FLASH{.userId = userId, .x = Middle.x, .y = Middle.y + 50});
        frames(3);
        EXPECT_LT(opacity(userId), 255);
        wait(0.6f);
        EXPECT_EQ(opacity(userId), expected);
        EXPECT_FALSE(states(userId).HasState(AllStateIndex::FadeIn) || states(userId).HasState(AllStateIndex::FadeOut));
    }
}

TEST_F(BattleEffectsTest, OnlyTheBlindedPlayerHasAWhiteScreenAndCannotAim) {
    enterAll();
    std::vector<bool> white;
    scene().keep(EventManager::addEventListener<BattleWhiteScreen>(
        [&](const BattleWhiteScreen& event) { white.push_back(event.isShow); }));
    const auto& aimC = *figure(Me).GetComponent<component::AutoAim>();
    give(Enemy, Flash);
    EXPECT_TRUE(white.empty() && aimC.isCanAuto);
    give(Me, Flash);
    EXPECT_FALSE(aimC.isCanAuto);
    take(Me, Flash);
    frames();
    EXPECT_TRUE(aimC.isCanAuto);
    EXPECT_EQ(white, (std::vector{true, false}));
}

TEST_F(BattleEffectsTest, ADisguisedPlayerIsAThingOfTheMap) {
    enterAll();
    give(Enemy, Disguise, 1, 3);
    wait(0.4f);
    EXPECT_TRUE(shown("#battle_change3.png"));
    EXPECT_FALSE(skin(Enemy).Spine().isVisible());
    picture("disguise");
    take(Enemy, Disguise);
    frames(2);
    EXPECT_FALSE(shown("#battle_change3.png"));
    EXPECT_TRUE(skin(Enemy).Spine().isVisible());

    give(Enemy, Disguise, 1, 99);
    wait(0.4f);
    EXPECT_TRUE(shown("#battle_change1.png")) << "an unknown thing";
}

TEST_F(BattleEffectsTest, EveryEffectIsDrawnAndGoes) {
    enterAll();
    int nodes = 0;
    for (int round = 0; round < 3; ++round) {
        deliver(GC_HEARTBEAT{}); // or the sign of a lost link comes
        for (const int64_t userId : {Me, Partner, Enemy}) {
            for (const int buffId : {Clamp, Flash, Shield, Shoes}) give(userId, buffId);
            for (const int hitType : {15, 16, 17}) hit(userId, hitType);
            states(userId).Push(AllStateIndex::Respawn);
        }
        for (int moment = 0; moment < 3; ++moment) {
            wait(0.1f);
            picture(fmt::format("battle_effects_{}", moment));
            EXPECT_EQ(standIns(), std::vector<std::string>{});
        }
        for (const int64_t userId : {Me, Partner, Enemy}) {
            for (const int buffId : {Clamp, Flash, Shield, Shoes}) take(userId, buffId);
        }
        wait(2);
        EXPECT_FALSE(states(Me).HasState(AllStateIndex::Respawn));
        // By then the pool of numbers is full.
        if (round == 1) nodes = Node::liveCount();
    }
    EXPECT_EQ(Node::liveCount(), nodes);
}

TEST_F(BattleEffectsTest, TheOwnSideWearsItsBuffsInARowWithTheirCounts) {
    enterAll();
    for (const int64_t userId : {Me, Enemy}) {
        for (const int buffId : {Shield, Bloodthirst, Shoes}) give(userId, buffId, 4);
    }
    frames();
    const auto place = [&](int buffId) {
        const auto icons = findAll(fmt::format("#ui_buff_{}.png", buffId));
        EXPECT_EQ(icons.size(), 1u);
        return icons.empty() ? 0 : icons[0]->parent()->position().x;
    };
    EXPECT_EQ(std::tuple(place(700102), place(700103), place(700113)), std::tuple(-32, 0, 32));
    EXPECT_TRUE(shown("4"));
    give(Me, Bloodthirst, 5);
    frames();
    EXPECT_TRUE(shown("5"));
    picture("battle_bar");
    take(Me, Bloodthirst);
    frames();
    EXPECT_EQ(std::pair(place(700102), place(700113)), std::pair(-16.f, 16.f));
}

} // namespace

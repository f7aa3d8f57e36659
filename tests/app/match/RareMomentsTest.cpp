// What the first generation's match shows for messages that hardly any server sends.
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/fight/NoticeLayer.h"
#include "app/layer/fight/minimap/MiniMapLayer.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerTips.h"
#include "app/trigger/TriggerFactory.h"
#include "engine/skeleton/Skeleton.h"
#include "game/Enums.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

struct RareMomentsTest : ClassicMatchTest {
    RareMomentsTest() {
        GameManager::setMapId(1001);
        EXPECT_TRUE(GameManager::preloadMap());
        map().setFight();
        show(std::make_shared<classic::MiniMapLayer>());
        show(std::make_shared<classic::NoticeLayer>());
        me = &add(player(Me));
        add(player(Enemy, Middle + Vec2{150, 0}));
        wait(0.5F);
    }

    Player* me = nullptr;
};

TEST_F(RareMomentsTest, HaveTheirPictures) {
    constexpr int Mine = 5029, RemoteMine = 5030, FireBomb = 5020, Bazooka = 10013;
    const Vec2 near = Middle + Vec2{100, 100};
    const auto begin = [this](int type) {
        me->Effects().addBuffEffect({.buffId = type, .buffType = type, .effectId = 1, .stack = 1, .maxStack = 3});
    };
    const auto mine = [](int zoneType, int id) {
        return GC_GRENADE_ZONE_TRIGGER{.userId = Me,
                                       .ownUserId = Enemy,
                                       .zoneType = static_cast<int16_t>(zoneType),
                                       .bombId = static_cast<int16_t>(id),
                                       .zoneId = id,
                                       .inRange = 1,
                                       .zoneX = Middle.x,
                                       .zoneY = Middle.y,
                                       .zoneR = 100};
    };
    const struct {
        const char* picture;
        std::function<void()> happen;
    } moments[] = {
        {"#mini_map_tips_02.png",
         [&] {
             EventManager::dispatchEvent(SHOW_PARTER_ATTACKED{Me});
             wait(0.25F);
         }},
        {"#buff_effect_16_1_1.png", [&] { begin(BuffType::greed); }},
        {"#buff_effect_24_1.png", [&] { begin(BuffType::beforeFrozen); }},
        {"#buff_effect_33_1_1.png", [&] { begin(BuffType::lighted); }},
        {"#buff_effect_34_1_1.png", [&] { begin(BuffType::lighting); }},
        {"#mine_tip_2.png", [&] { deliver(mine(10, Mine)); }},
        {"#mine_warning.png", [&] { deliver(mine(11, RemoteMine)); }},
        {"#ui_dead_qp.png", [&] { deliver(GC_TAUNT{.userId = Me, .message = "Ha!"}); }},
        {"#ui_revenge.png", [&] { deliver(GC_REWARD{.gold = 5, .x = 6000, .y = 6000}); }},
        {"#effect_firebomb_1.png",
         [&] {
             deliver(GC_CREATE_GRENADE_ZONE{
                 .userId = Enemy, .id = FireBomb, .zoneId = 9, .zoneX = near.x, .zoneY = near.y, .keepTime = 3000});
             frames(2);
         }},
        {"#shot_10013_end_1.png",
         [&] {
             EventManager::dispatchEvent(ADD_EXPLOSION{Bazooka, near.x, near.y});
         }},
        {"#airDrop_umbrella.png",
         [&] {
             EventManager::dispatchEvent(SHOW_AIRDROP_NOTICE{near.x, near.y});
             wait(1);
         }},
    };
    for (const auto& [picture, happen] : moments) {
        SCOPED_TRACE(picture);
        EXPECT_FALSE(shown(picture));
        happen();
        EXPECT_TRUE(shown(picture));
        EXPECT_EQ(standIns(), Names{});
        wait(0.2F);
        EXPECT_EQ(standIns(), Names{});
    }
    picture("classic_rare_moments");
}

TEST_F(RareMomentsTest, WhatNoMapHasYetIsDrawnToo) {
    using namespace classic::TriggerFactory;
    const Vec2 middle = Director::center();
    for (const auto& effect : {creatCyclone(), createNet(), createSnowball()}) show(effect, {.at = middle});
    const auto rockfall = show(createRockfall(), {.at = middle});
    bool hasLanded = false;
    rockfall->playAnimation([&] { hasLanded = true; });
    wait(0.2F);
    EXPECT_FALSE(hasLanded);
    EXPECT_EQ(standIns(), Names{});
    wait(0.4F);
    EXPECT_TRUE(hasLanded);
    EXPECT_FALSE(rockfall->parent());
    EXPECT_EQ(standIns(), Names{});
}

TEST_F(RareMomentsTest, TheDamageOfTheLastSecondsIsRemembered) {
    const auto hurt = [this](int64_t attacker, int weapon, int damage) {
        me->Tips().addDamageRecord({.offsetHp = -damage, .attackUserId = attacker, .weaponId = weapon});
    };
    hurt(Enemy, 10002, 30);
    wait(4);
    hurt(0, 5019, 20);
    const auto& records = GameManager::getDamageRecord();
    ASSERT_EQ(records.size(), 2U);
    EXPECT_EQ(records[0].source, GameManager::getPlayer(Enemy)->data.nickname);
    EXPECT_FALSE(records[0].weapon.empty());
    EXPECT_EQ(records[1].source, i18n::getBattleItemInfo(5019).name);
    EXPECT_EQ(records[1].weapon + records[1].damage, "20");
    wait(2);
    hurt(Enemy, 10002, 10);
    EXPECT_EQ(GameManager::getDamageRecord().size(), 2U) << "the first is too old";
}

TEST_F(RareMomentsTest, NoticesWaitForEachOther) {
    for (const char* text : {"First", "Second"}) EventManager::dispatchEvent(SHOW_TEXT_NOTICE{text});
    wait(0.3F);
    EXPECT_TRUE(shown("First"));
    EXPECT_FALSE(shown("Second"));
    wait(0.6F);
    EXPECT_TRUE(shown("Second"));
}

TEST_F(RareMomentsTest, WhoIsHealedPutsTheGunAwayAndTakesItUpAgain) {
    me->data.hp = 500;
    const classic::BuffRecord treatment{.buffId = 1, .buffType = BuffType::treat};
    me->Effects().addBuffEffect(treatment);
    EXPECT_EQ(me->Body().currentAnimation(), "treat");
    me->Effects().removeBuffEffect(treatment);
    EXPECT_EQ(me->Body().currentAnimation(), "await");
}

} // namespace

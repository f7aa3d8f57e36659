#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/scenes/guide/GameGuideModule.h"
#include "app/scenes/guide/GameGuideScene.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"

namespace {

using classic::GameGuide;
using Step = GameGuide::GuideTypes;

class GameGuideTest : public ClientTest {
protected:
    static constexpr int64_t Me = 1001;

    GameGuideTest() {
        UserInfo::setUserId(Me);
        UserInfo::setEquipWeaponId(10002);
        UserInfo::setEquipSkin(100001);
        enter();
    }

    void enter() {
        ASSERT_TRUE(GameManager::preloadGuideMap());
        Director::replaceScene(classic::GameGuideScene::Create());
        wait(0.5F);
        clearSent();
    }

    // Skips to this step; the scene itself would wait for the player.
    void begin(Step step) {
        while (guide().GuideType() < step) {
            guide().UpdateGuideItems();
            wait(0.2F);
            guide().Finish();
        }
        wait(0.3F);
        guide().UpdateGuideItems();
    }

    static GameGuide& guide() { return classic::GetGameGuideInstance(); }
    static classic::Player& self() { return *GameManager::getPlayer(Me); }
    static std::string scene() { return Director::runningScene()->name(); }
};

TEST_F(GameGuideTest, AnswersTakeTheirTimeAndTheYoungestComesFirst) {
    const auto& flashes = heard<GC_FLASH>();
    classic::SendMsgList list;
    const auto pass = [&](int updates) {
        for (int i = 0; i < updates; ++i) list.Update();
        return flashes.size();
    };
    list.Push(GC_FLASH{.userId = 1});
    list.Push(GC_FLASH{.userId = 2});
    list.PushDelay(GC_FLASH{.userId = 3}, 4);
    EXPECT_EQ(pass(9), 0U);
    list.Run();
    EXPECT_EQ(pass(3), 0U);
    EXPECT_EQ(pass(1), 2U);
    EXPECT_EQ(pass(4), 3U);
    EXPECT_EQ(flashes[0].userId, 2);
    list.Push(GC_FLASH{});
    list.Reset();
    list.Run();
    EXPECT_EQ(pass(9), 3U);
}

TEST_F(GameGuideTest, NothingReachesTheBattleServerButTheKeyOfTheNextMatch) {
    SendCG_TAUNT();
    SendCG_CHECK_BATTLE_KEY();
    EXPECT_EQ(sentNames(), Names{"CG_CHECK_BATTLE_KEY"});
    Director::replaceScene(Scene::create());
    frames(2);
    SendCG_TAUNT();
    EXPECT_EQ(sent<CG_TAUNT>().size(), 1U);
}

TEST_F(GameGuideTest, AHealStopsAtTheMaximumAndNobodyDies) {
    begin(Step::Shooting);
    const auto& changes = heard<GC_CHANGE_HP>();
    self().data.hp = self().data.maxHp - 100;
    SendCG_START_HEAL();
    wait(3);
    ASSERT_EQ(changes.size(), 2U);
    EXPECT_EQ(changes[1].offsetHp, 20);

    self().data.hp = 300;
    const auto& grenades = heard<GC_ADD_ITEMS>();
    const Vec2 feet = self().Movement().CurrPos();
    SendCG_THROW_GRENADE({.bombX = feet.x, .bombY = feet.y});
    wait(1);
    EXPECT_EQ(self().data.hp, 1);
    EXPECT_EQ(grenades.size(), 1U) << "another one to try again with";
}

TEST_F(GameGuideTest, ThereIsSomethingToHealAlsoWhenTheTrainerMisses) {
    begin(Step::Healthy);
    GameManager::removePlayer(GameGuide::TrainerId);
    EXPECT_TRUE(guide().IsPause());
    wait(1.2F);
    EXPECT_FALSE(guide().IsPause());
    wait(1);
    EXPECT_LT(self().data.hp, self().data.maxHp);
}

TEST_F(GameGuideTest, WithoutAMatchTheSkippedTutorialLeadsBackToTheLobby) {
    for (const bool isRefused : {true, false}) {
        SCOPED_TRACE(isRefused);
        tap("跳过");
        tap("sure");
        const auto searches = sent<CG_MATCH_MAKING>();
        ASSERT_EQ(searches.size(), 1U);
        EXPECT_EQ(searches[0].matchMode, 3);
        isRefused ? deliver(GC_MATCH_OVER_TIME{}) : wait(21.5F);
        EXPECT_TRUE(toasted("SearchingTimeOut"));
        EXPECT_EQ(scene(), "GameGuideScene") << "as long as it is read";
        tap("跳过");
        tap("sure");
        EXPECT_EQ(sent<CG_MATCH_MAKING>().size(), 1U) << "on the way to the lobby";
        wait(2.5F);
        EXPECT_NE(scene(), "GameGuideScene");
        if (isRefused) enter();
    }
}

} // namespace

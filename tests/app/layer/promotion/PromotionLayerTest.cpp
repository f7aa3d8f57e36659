#include "app/layer/promotion/PromotionLayer.h"

#include "app/layer/promotion/PromotionDataManager.h"
#include "app/layer/promotion/SignDayState.h"
#include "app/scenes/MainScene.h"
#include "app/utility/UserInfo.h"
#include "game/ui/main/ViewManager.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int Newcomers = 1, TopUp = 2, Weekly = 4, Carnival = 200;
constexpr const char* Gold = R"([{"itemId":2,"count":5}])";

class PromotionLayerTest : public ClientTest {
protected:
    PromotionLayerTest() {
        G_Utility::SetGameScene(&scene());
        G_ViewManager::SetMainView(*show(Node::create()));
    }

    void open(int eventId = 0) {
        G_ViewManager::Push(std::make_shared<PromotionLayer>(eventId));
        wait(0.3f);
    }
    // Lists the events in this order; `states` is by event id.
    void list(const std::vector<int>& ids, std::map<int, int> states = {}) {
        GC_PROMOTION_LIST reply;
        for (const int id : ids)
            reply.promotions.push_back({.id = id,
                                        .promotionType = 1,
                                        .state = states[id],
                                        .rewardInfo = Gold,
                                        .orderId = static_cast<int>(reply.promotions.size())});
        deliver(reply);
        wait(0.1f);
    }
    static record::Promotion trade(int id, int state) {
        return {.id = id, .stageCount = 9, .doneCount = 9, .state = state, .rewardInfo = Gold};
    }
    // From top to bottom.
    Names rows() const {
        std::map<float, std::string, std::greater<>> byHeight;
        for (const Node* node : nodes()) {
            if (node->name().starts_with("row")) byHeight[node->worldBox().y] = node->name().substr(3);
        }
        Names names;
        for (const auto& [y, name] : byHeight) names.push_back(name);
        return names;
    }
    bool hasDot(std::string_view tab) const { return find(tab)->childByName("redTip") != nullptr; }
};

TEST_F(PromotionLayerTest, TheWantedEventOpensWhenTheListComesAndItsDotFollowsTheState) {
    open(Carnival);
    EXPECT_TRUE(shown("LoadingEvent"));
    list({Weekly, Carnival}, {{Carnival, 1}});
    EXPECT_EQ(sent<CG_PROMOTION_DETAIL>().size(), 1u);
    EXPECT_EQ(sent<CG_ASK_PERDAY_EVENT>().size(), 0u);
    EXPECT_TRUE(hasDot("event200"));
    tap("event200");
    list({Weekly, Carnival});
    EXPECT_EQ(sent<CG_PROMOTION_DETAIL>().size(), 1u);
    EXPECT_FALSE(hasDot("event200"));
    list({Weekly});
    EXPECT_EQ(sent<CG_ASK_PERDAY_EVENT>().size(), 1u);
}

TEST_F(PromotionLayerTest, ADayIsClaimedOnceHoweverOftenItIsTapped) {
    open();
    list({Newcomers});
    deliver(GC_ROOKIE_EVENT{0, {{3, {{.id = 2, .count = 5}}}}});
    EXPECT_EQ(rows(), Names{});
    for (int times = 0; times < 2; ++times)
        deliver(GC_ROOKIE_EVENT{1, {{3, {{.id = 2, .count = 5}}}, {1, {{.id = 2, .count = 5}}}}});
    EXPECT_EQ(rows(), (Names{"1", "2"}));
    tap("claim1");
    tap("claim1");
    EXPECT_EQ(sent<CG_GET_ONE_ROOKIE_REWARD>().size(), 1u);
    deliver(GC_ROOKIE_STATE{Weekly, 1, {2, {}}});
    EXPECT_FALSE(shown("Received"));
    deliver(GC_GET_REWARD{.success = 1});
    deliver(GC_ROOKIE_STATE{Newcomers, 1, {2, {}}});
    EXPECT_TRUE(shown("Received"));
    tap("claim1");
    EXPECT_EQ(sent<CG_GET_ONE_ROOKIE_REWARD>().size(), 1u);
}

// On Monday the page may still be scrolled to Sunday.
TEST_F(PromotionLayerTest, TheDayThatIsDueComesIntoView) {
    open();
    list({Weekly});
    for (const int due : {7, 1}) {
        std::vector<record::EventReward> days(7, {SignDayState::NotDue, {{.id = 2, .count = 5}}});
        days[due - 1].state = SignDayState::Claimable;
        deliver(GC_PERDAY_EVENT{1, days});
        wait(0.1f);
        EXPECT_TRUE(shown(fmt::format("claim{}", due)));
    }
}

TEST_F(PromotionLayerTest, AClaimWithoutAnAnswerAsksHowThingsStandAndCanBeRepeated) {
    UserInfo::setUserId(1001);
    open();
    list({Weekly});
    deliver(GC_PERDAY_EVENT{1, {{3, {{.id = 2, .count = 5}}}}});
    tap("claim1");
    clearSent();
    wait(10.5f);
    EXPECT_TRUE(toasted("AnswerLookedUp"));
    EXPECT_EQ(sent<CG_ASK_PERDAY_EVENT>().size(), 1u);
    tap("claim1");
    EXPECT_EQ(sent<CG_GET_PERDAY_REWARD>().size(), 1u);
}

TEST_F(PromotionLayerTest, WhatCanBeTradedStandsFirstAndWhatHasBeenSinks) {
    open();
    list({Carnival});
    deliver(GC_PROMOTION_DETAIL{Carnival, {trade(2001, 2), trade(2002, 0), trade(2003, 1), trade(2004, 1)}});
    EXPECT_EQ(rows(), (Names{"2003", "2004", "2002", "2001"}));
    tap("claim2003");
    ASSERT_EQ(sent<CG_GET_PROMOTION_REWARD>().size(), 1u);
    EXPECT_EQ(sent<CG_GET_PROMOTION_REWARD>()[0].promotionId, 2003);
    deliver(GC_PROMOTION_DETAIL{5, {trade(2004, 2)}});
    deliver(GC_PROMOTION_DETAIL{Carnival, {trade(2003, 2), trade(2004, 0)}});
    EXPECT_EQ(rows(), (Names{"2004", "2002", "2001", "2003"}));
}

TEST_F(PromotionLayerTest, TheFirstTopUpFollowsItsState) {
    open();
    list({TopUp});
    EXPECT_TRUE(shown("fast_pay"));
    list({TopUp}, {{TopUp, 1}});
    tap("claim2");
    ASSERT_EQ(sent<CG_GET_PROMOTION_REWARD>().size(), 1u);
    list({TopUp}, {{TopUp, 2}});
    EXPECT_TRUE(shown("Received"));
}

TEST_F(PromotionLayerTest, TheTopUpLeadsToTheShopOfTheLobbyItStandsIn) {
    Director::replaceScene(classic::MainScene::Create());
    frames(2);
    open();
    list({TopUp});
    tap("claim2");
    EXPECT_EQ(G_ViewManager::ViewName(), "ShopLayer");
}

} // namespace

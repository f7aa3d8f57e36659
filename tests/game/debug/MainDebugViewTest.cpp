// The developers' panel over the lobby: the way of a team into a battle, and its operations.
#include "game/debug/MainDebugView.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/rotaryTable/RotaryTableMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int64_t Me = 1001, Ann = 7;

class MainDebugViewTest : public ClientTest {
protected:
    MainDebugViewTest() {
        UserInfo::setUserId(Me);
        GameInfo::setMusicState(true);
        ViewRoute::Create()->Run(scene(), developerRoutes());
        ViewRoute::current().GoTo("MainView");
    }

    void run(std::string_view operation) { EXPECT_TRUE(DebugPanel::Current()->Run(operation)) << operation; }

    const GC_ACCEPT_FRIEND_INFO pair{
        .leaderId = Ann, .partnerInfos = {{.userId = Me, .nickname = "Robin"}, {.userId = Ann, .nickname = "Ann"}}};
};

TEST_F(MainDebugViewTest, EnteringAsksForEverythingAndSilencesTheGame) {
    EXPECT_EQ(sentNames(), (Names{"CG_MATCHING_STATE", "CG_TEAM_STATE", "CG_SCENE_MOVE", "CG_GET_USER_TITLES",
                                  "CG_MAIL_LIST", "CG_GET_NEWROTARYTABLE_INFO"}));
    EXPECT_FALSE(GameInfo::getMusicState());
    restart();
    EXPECT_TRUE(GameInfo::getMusicState()) << "the player's switch is left alone";
}

TEST_F(MainDebugViewTest, APairIsLedIntoABattle) {
    deliver(pair);
    deliver(pair);
    EXPECT_EQ(findAll("双人开始").size(), 1u);
    clearSent();
    tap("双人开始");
    ASSERT_EQ(sent<CG_CHANGE_MATCH_MODLE>().size(), 1u);
    EXPECT_EQ(sent<CG_CHANGE_MATCH_MODLE>()[0].matchMode, 4);

    deliver(GC_MATCH_READY_STATE{.state = 1, .userId = Me});
    deliver(GC_MATCH_READY_STATE{.state = 0, .userId = Ann});
    EXPECT_TRUE(toasted("队友尚未准备"));
    EXPECT_TRUE(sent<CG_MATCH_MAKING>().empty());
    deliver(GC_MATCH_READY_STATE{.state = 1, .userId = Ann});
    ASSERT_EQ(sent<CG_MATCH_MAKING>().size(), 1u);
    EXPECT_EQ(sent<CG_MATCH_MAKING>()[0].matchPartner, 1);
}

TEST_F(MainDebugViewTest, OnlyAPartnersChoiceIsAskedAbout) {
    deliver(GC_CHANGE_MATCH_MODLE{.matchMode = 4, .userId = Ann});
    EXPECT_EQ(Popup::Count(), 0);
    deliver(pair);
    deliver(GC_CHANGE_MATCH_MODLE{.matchMode = 4, .userId = Me});
    EXPECT_EQ(Popup::Count(), 0);
    deliver(GC_CHANGE_MATCH_MODLE{.matchMode = 4, .userId = Ann});
    wait(0.6f);
    tap("ok");
    ASSERT_EQ(sent<CG_MATCH_READY_STATE>().size(), 1u);
    EXPECT_EQ(sent<CG_MATCH_READY_STATE>()[0].state, 1);
}

TEST_F(MainDebugViewTest, WhoStandsInTheHubIsInvitedOnDemand) {
    const GC_ADD_PLAYER_SCENE hub{.players = {{.userId = Me, .nickname = "Robin"}, {.userId = Ann, .nickname = "Ann"}}};
    deliver(hub);
    EXPECT_FALSE(shownPart("Ann"));
    run("OfferInvitations");
    deliver(hub);
    EXPECT_FALSE(shownPart("Robin"));
    tap("Invite: Ann");
    ASSERT_EQ(sent<CG_INVITE_PLAYER_MATCH>().size(), 1u);
    EXPECT_EQ(sent<CG_INVITE_PLAYER_MATCH>()[0].userId, Ann);
    deliver(GC_PLAYER_LEAVE_SCENE{.userId = Ann});
    EXPECT_FALSE(shownPart("Ann"));
}

TEST_F(MainDebugViewTest, MailsAreKeptInAFileAndClaimedOnceUnread) {
    run("_OnClickMailReadAll");
    EXPECT_TRUE(sent<CG_RECEIVE_MAIL_ITEM>().empty());
    deliver(GC_MAIL_LIST{.mailList = {{.id = 3}, {.id = 4, .readState = 1}, {.id = 5}}});
    EXPECT_TRUE(Files::exists(Files::writableFolder() + "debug/Mail.json"));
    run("_OnClickMailReadAll");
    std::vector<int64_t> claimed;
    for (const auto& request : sent<CG_RECEIVE_MAIL_ITEM>()) claimed.push_back(request.mailId);
    EXPECT_EQ(claimed, (std::vector<int64_t>{3, 5}));
}

TEST_F(MainDebugViewTest, TheLuckTestCountsTheGemsOfAHundredTurns) {
    deliver(GC_GET_NEWROTARYTABLE_INFO{});
    const GC_NEWROTARYING_TABLE reply{
        .rewardIds = {{.rewardId = 1}, {.rewardId = 4}, {.rewardId = 2}, {.rewardId = 1}}};
    deliver(reply);
    run("_OnClickLuckTest");
    EXPECT_EQ(sent<CG_NEWROTARYING_TABLE>().size(), 10u);
    for (int i = 0; i < 9; ++i) deliver(reply);
    EXPECT_FALSE(logged("30钻石"));
    deliver(reply);
    EXPECT_TRUE(logged("30钻石x20次-20%, 100钻石x10次-10%"));
    run("_OnClickPrintAllLuckTest");
    EXPECT_TRUE(logged("共转: 100, 平均: 20%"));
}

} // namespace

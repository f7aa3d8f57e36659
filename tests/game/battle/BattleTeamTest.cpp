// What partners see of each other in a battle, and how they talk.
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/utility/GameInfo.h"
#include "game/battle/BattleChatModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/ui/battle/chat/BettleGameDanceView.h"
#include "game/ui/battle/team/BattleGameMicEar.h"
#include "tests/game/battle/BattleScreensTest.h"

namespace {

using BattleTeamTest = BattleScreensTest;

// --- The team.

TEST_F(BattleTeamTest, AHeadShowsItsMemberDownRescuedAndDead) {
    formPair();
    enter();
    EXPECT_FALSE(shown("#head_round_100006.png"));
    record::PlayerCombatInfo partner = player(Partner, {4100, 4000});
    partner.heroId = 6;
    deliver(GC_ADD_PVP_ROLE{.playerInfos = {{.playerCombatInfo = partner}}});
    frames();
    ASSERT_EQ(texts("teamHead"), 2u);
    EXPECT_TRUE(shown("#battle_leader.png") && shown("#head_round_100006.png"));
    hurt(Partner, 600);
    EXPECT_TRUE(shown("#battle_help_2_en.png"));
    const record::PlayerCombatInfo rescued = player(Partner, {4100, 4000});
    deliver(GC_PVP_RESPAWN{.player = {.playerCombatInfo = rescued}});
    frames();
    EXPECT_FALSE(shown("#battle_help_2_en.png"));
    hurt(Partner, 0);
    EXPECT_TRUE(shown("#teammate_dead.png"));
}

TEST_F(BattleTeamTest, WhoComesBackSeesThatThePartnerHasFallen) {
    formPair();
    record::PlayerCombatInfo partner = player(Partner);
    partner.hp = 0;
    enter({player(Me), partner});
    EXPECT_TRUE(shown("#teammate_dead.png"));
}

TEST_F(BattleTeamTest, WhoLeavesTheWaitingAreaStaysAwayAndNobodyNeedsToFollow) {
    formPair();
    enterWaiting();
    EXPECT_FALSE(battle().ChatModule().IsCanJump());
    EXPECT_TRUE(shown("followSwitch"));
    deliver(GC_PLAYER_LEAVE{.userId = Partner});
    frames();
    EXPECT_TRUE(shown("#teammate_leave_en.png"));
    EXPECT_FALSE(shown("followSwitch"));
    EXPECT_TRUE(battle().ChatModule().IsCanJump());
}

TEST_F(BattleTeamTest, ThePartnersHeadTellsWhoIsOfflineAndWhoHasLeftTheFight) {
    formPair();
    enter({player(Me), player(Partner)});
    deliver(GC_TEAMMATE_OUTLINE{.userId = Partner});
    frames();
    EXPECT_TRUE(shown("#teammate_off.png"));
    deliver(GC_TEAMMATE_RECONNECT{.userId = Partner});
    frames();
    EXPECT_FALSE(shown("#teammate_off.png"));
    deliver(GC_PLAYER_LEAVE{.userId = Partner});
    wait(0.3f);
    picture("partner_left");
    EXPECT_TRUE(shown("#teammate_leave_en.png"));
    EXPECT_TRUE(shown("partnerNews"));
}

TEST_F(BattleTeamTest, AFollowerJumpsOnlyAfterSayingSoAlsoWhenComingBackIntoThePlane) {
    formPair();
    load();
    const AirplaneStart flying{
        {.curPointX = 200, .curPointY = 4000, .targetPointX = 7800, .targetPointY = 4000, .planeSpeed = 500}};
    battle().Brawlers().OnLoadSynPlayers(everybody({player(Me), player(Partner)}));
    battle().Brawlers().OnLoadStartBattle();
    battle().OnEnter(&flying);
    ASSERT_TRUE(waitUntil([this] { return shown("jump"); }));
    EXPECT_FALSE(shown("moveStick"));
    tap("jump");
    EXPECT_TRUE(sent<CG_PLAYER_JUMP>().empty());

    tap("followSwitch");
    ASSERT_EQ(sent<CG_AUTO_FOLLOW_JUMP>().size(), 1u);
    EXPECT_EQ(sent<CG_AUTO_FOLLOW_JUMP>()[0].FollowJump, 0);
    deliver(GC_AUTO_FOLLOW_JUMP{.ErrMsg = "No", .FollowJump = 0, .FollowId = Me});
    EXPECT_FALSE(battle().ChatModule().IsCanJump());
    deliver(GC_AUTO_FOLLOW_JUMP{.FollowJump = 0, .FollowId = Me});
    frames();
    EXPECT_TRUE(shown("Robin will jump alone"));
    tap("jump");
    EXPECT_EQ(sent<CG_PLAYER_JUMP>().size(), 1u);
}

// --- The chat.

TEST_F(BattleTeamTest, PhrasesAndEmotesShareOneCoolDown) {
    formPair();
    enter({player(Me), player(Partner, {4100, 4000})});
    tap("chat");
    wait(0.3f);
    tap("enemyspotted");
    wait(0.3f);
    EXPECT_FALSE(shown("quickChat"));
    ASSERT_EQ(sent<CG_CHAT_MESSAGE>().size(), 1u);
    EXPECT_EQ(sent<CG_CHAT_MESSAGE>()[0].content, "4");

    tap("chat");
    wait(0.3f);
    tap("emote2");
    wait(0.3f);
    EXPECT_EQ(sent<CG_CHAT_MESSAGE>().size(), 1u);
    EXPECT_TRUE(shown("closeChat"));
    wait(1.5f);
    tap("emote2");
    EXPECT_EQ(sent<CG_CHAT_MESSAGE>().size(), 2u);
}

TEST_F(BattleTeamTest, OnlyKnownPhrasesAndEmotesAreShown) {
    formPair();
    enter({player(Me), player(Partner, {4100, 4000})});
    auto& emojiC = *battle().Brawlers().Get(Partner)->GetComponent<BattleEmoji>();
    for (const char* content : {"0", "7", "-1", "", "2x", "1.5", "99999999999", "../2"}) {
        deliver(GC_CHAT_MESSAGE{.senderId = Partner, .msgType = 1, .content = content});
        deliver(GC_CHAT_MESSAGE{.senderId = Partner, .msgType = 2, .content = content});
    }
    frames();
    EXPECT_FALSE(shown("ally"));
    EXPECT_EQ(emojiC.emoji.get(), 0);

    deliver(GC_CHAT_MESSAGE{.senderId = Partner, .msgType = 2, .content = "4"});
    EXPECT_EQ(emojiC.emoji.get(), 4);
    for (int i = 0; i < 7; ++i)
        deliver(GC_CHAT_MESSAGE{.senderId = i % 2 ? Partner : Me, .msgType = 1, .content = "6"});
    wait(1);
    EXPECT_EQ(texts("parachutenow"), 3u);
    EXPECT_EQ(texts("you"), 2u);
    wait(10);
    EXPECT_EQ(texts("parachutenow"), 0u);
}

TEST_F(BattleTeamTest, TheEmotePickerSendsAndLeaves) {
    const auto open = [this] { show(BettleGameDanceView::Create()); };
    open();
    frames(2);
    tap("#emoji_3.png");
    ASSERT_EQ(sent<CG_CHAT_MESSAGE>().size(), 1u);
    EXPECT_EQ(sent<CG_CHAT_MESSAGE>()[0].content, "3");
    open();
    tapAt({100, 100});
    EXPECT_FALSE(findOfType<BettleGameDanceView>());
    EXPECT_EQ(sent<CG_CHAT_MESSAGE>().size(), 1u);
}

TEST_F(BattleTeamTest, TheVoiceSwitchesAreRemembered) {
    enter();
    show(BattleGameMicEar::Create());
    frames();
    tap("speaker");
    EXPECT_FALSE(GameInfo::getSpeakerEnable() || GameInfo::getMicEnable());
    tap("microphone");
    EXPECT_TRUE(GameInfo::getMicEnable());
    EXPECT_TRUE(shown("#btn_earphone_false.png") && shown("#btn_micphone_true.png"));
}

} // namespace

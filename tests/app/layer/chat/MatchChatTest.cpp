#include "app/events/SocialEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/chat/ChatList.h"
#include "app/layer/chat/MapChatList.h"
#include "app/layer/chat/PlayerChatLayer.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "tests/support/ClassicMatchTest.h"

namespace {

class MatchChatTest : public ClassicMatchTest {
protected:
    MatchChatTest() {
        classic::GetChatListInstance();
        add(player(Me));
        auto enemy = player(Enemy, Middle + Vec2{200, 0});
        enemy.nickname = "Sly|1";
        add(enemy);
    }

    void say(int64_t userId, const std::string& text, int type = 0) {
        deliver(GC_CHAT_MESSAGE{.senderId = userId, .msgType = type, .content = text});
    }
    void openPanel() {
        panel = show(classic::PlayerChatLayer::Create());
        panel->Show();
        wait(0.5f);
    }
    void tapHeadOfEnemy() {
        const Node* head = find("head");
        ASSERT_NE(head, nullptr);
        tap(*head);
        wait(0.2f);
    }
    static int lines() { return classic::GetChatListInstance().List().length(); }

    Weak<classic::PlayerChatLayer> panel;
};

TEST_F(MatchChatTest, OnlyTypedLinesOfThoseWhoAreNotBlockedAreHeard) {
    const auto& marks = heard<CHAT_UNREAD_RED>();
    classic::GetChatListInstance().AddBlackId(7);
    struct Case {
        int64_t userId;
        int type, lines;
        size_t marks;
    };
    for (const Case& line : {Case{Enemy, 1, 0, 0}, {Enemy, 2, 0, 0}, {7, 0, 0, 0}, {Me, 0, 1, 0}, {404, 0, 2, 1}}) {
        say(line.userId, "hello", line.type);
        EXPECT_EQ(lines(), line.lines) << line.userId;
        EXPECT_EQ(marks.size(), line.marks) << line.userId;
    }
    classic::GetChatListInstance().Clear();
    say(7, "hello");
    EXPECT_EQ(lines(), 1) << "nobody is blocked after the match";
}

TEST_F(MatchChatTest, WhatIsTypedShowsAsItIsOverTheFigureAndInThePanel) {
    say(Enemy, "gold");
    say(Enemy, "a|b");
    wait(0.5f);
    EXPECT_TRUE(shownPart("gold")) << "not its translation";
    EXPECT_TRUE(shownPart("a|b"));
    wait(4);
    EXPECT_FALSE(shownPart("a|b"));
    openPanel();
    EXPECT_TRUE(shownPart("a|b"));
    EXPECT_TRUE(shownPart("Sly|1"));
}

TEST_F(MatchChatTest, WhoReadsOlderLinesIsToldOfNewOnes) {
    for (int i = 0; i < 20; ++i) say(Enemy, fmt::format("line {}", i));
    openPanel();
    say(Enemy, "here");
    wait(0.5f);
    EXPECT_TRUE(shown("here")) << "the list follows the talk";
    for (int i = 0; i < 2; ++i) drag({300, 600}, {300, 120});
    wait(1);
    say(Enemy, "news");
    say(Me, "mine");
    wait(0.5f);
    EXPECT_TRUE(shown(LocalText("新消息 {1}", {1}).resolve())) << "the own line is no news";
    tap("newMessages");
    wait(0.5f);
    EXPECT_FALSE(shown("newMessages"));
    const auto& marks = heard<CHAT_UNREAD_RED>();
    tap("foldChat");
    wait(0.5f);
    EXPECT_FALSE(panel);
    ASSERT_EQ(marks.size(), 1u);
    EXPECT_FALSE(marks[0].visible);
}

TEST_F(MatchChatTest, ALineIsSentUnlessItIsRefused) {
    openPanel();
    tap("sendLine");
    EXPECT_TRUE(toasted("ContentNoEmpty"));
    tap("chatLine");
    type("hi \U0001F600");
    tap("sendLine");
    EXPECT_TRUE(toasted("SignatureDontUseEmoji"));
    EXPECT_TRUE(sent<CG_CHAT_MESSAGE>().empty());
    EXPECT_TRUE(shownPart("hi \U0001F600")) << "to be mended";

    tap("chatLine");
    press(Key::Backspace);
    type(std::string(60, 'x'));
    tap("sendLine");
    ASSERT_EQ(sent<CG_CHAT_MESSAGE>().size(), 1u);
    EXPECT_EQ(sent<CG_CHAT_MESSAGE>()[0].content, "hi " + std::string(47, 'x'));
    EXPECT_FALSE(shownPart("hi x"));
}

TEST_F(MatchChatTest, AQuickPhraseIsSentInsteadOfWhatWasTyped) {
    openPanel();
    tap("chatLine");
    type("never mind");
    tap("quickChat");
    wait(0.2f);
    tap("有一起开车的吗？我666喊的贼棒！");
    const auto sentLines = sent<CG_CHAT_MESSAGE>();
    ASSERT_EQ(sentLines.size(), 1u);
    EXPECT_EQ(sentLines[0].content, i18n::text("有一起开车的吗？我666喊的贼棒！"));
    EXPECT_EQ(sentLines[0].msgType, 0);
    frames(2);
    EXPECT_FALSE(shownPart("never mind"));
    EXPECT_FALSE(shown("不服来尬舞~我要做这里最亮的仔"));
}

TEST_F(MatchChatTest, ABlockedPlayerIsSilentUntilUnblocked) {
    say(Enemy, "first");
    openPanel();
    tapHeadOfEnemy();
    tap("屏蔽玩家");
    EXPECT_TRUE(toasted({"玩家\"{1}\"已被屏蔽", {"Sly|1"}}));
    say(Enemy, "unheard");
    EXPECT_EQ(lines(), 1);
    wait(3);
    tapHeadOfEnemy();
    tap("取消屏蔽");
    say(Enemy, "heard");
    EXPECT_EQ(lines(), 2);
}

TEST_F(MatchChatTest, AFriendRequestIsAnsweredWhileThePanelIsThere) {
    say(Enemy, "hello");
    openPanel();
    tapHeadOfEnemy();
    tap("添加好友");
    ASSERT_EQ(sent<CG_ADD_FRIEND>().size(), 1u);
    EXPECT_EQ(sent<CG_ADD_FRIEND>()[0].friendId, Enemy);
    deliver(GC_ADD_FRIEND{});
    EXPECT_FALSE(toasted("InvitedHasBeenSended")) << "somebody else's request";
    EventManager::dispatchEvent(CHAT_CLOSE{});
    wait(0.5f);
    EXPECT_FALSE(panel);
    deliver(GC_ADD_FRIEND{.errMsg = "success"});
    EXPECT_FALSE(toasted("InvitedHasBeenSended"));
}

} // namespace

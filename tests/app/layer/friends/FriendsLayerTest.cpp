#include "app/layer/friends/FriendsLayer.h"

#include "app/events/SocialEvents.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/layer/chat/FriendChatLayer.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/ui/InputPanel.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int64_t Me = 1001, Ann = 2002, Bob = 2003, Cy = 2004;

class Friends : public ClientTest {
protected:
    Friends() { logIn({{.friendId = Ann, .friendName = "Ann", .state = 3}}); }

    static void logIn(std::vector<record::Friend> friends) {
        UserInfo::setUserId(Me);
        DataManager::SetFriendListInfo(friends);
        data().initData(std::move(friends));
        ChatDataManage::loadUnreadList();
    }
    static FriendsDataManager& data() { return FriendsDataManager::getInstance(); }
    static Names namesOf(const FriendsDataManager::Cells& cells) {
        Names names;
        for (const auto& cell : cells) names.push_back(cell->getName());
        return names;
    }
    static Names friends() { return namesOf(data().getFriendsDataArray()); }
    static Names requests() { return namesOf(data().getAddFriendsDataArray()); }

    void receiveLine(int64_t from, const std::string& text, int64_t time = 1'700'000'000'000) {
        deliver(GC_MAINMENU_CHAT_MESSAGE{{{.userId = from, .message = text, .sendTime = time}}, ++_batch});
    }
    void openFriends() {
        goTo("FriendsLayer");
        wait(0.3f);
    }
    void openChat() {
        openFriends();
        tap("chatFriend");
        wait(0.3f);
    }

    int64_t _batch = 10;
};

TEST_F(Friends, AreListedByPresenceThenByUnreadLinesThenByName) {
    logIn({{Ann}, {Bob}});
    receiveLine(Ann, "a");
    receiveLine(Bob, "b");
    receiveLine(Bob, "c");
    data().initData({{.friendId = 1, .friendName = "Dee", .state = 1},
                     {.friendId = 3, .friendName = "Eve"},
                     {.friendId = 2, .friendName = "Cat"},
                     {.friendId = Ann, .friendName = "Ann"},
                     {.friendId = Bob, .friendName = "Bob"},
                     {.friendId = 4, .friendName = "Zoe", .state = 3}});
    EXPECT_EQ(friends(), (Names{"Zoe", "Dee", "Bob", "Ann", "Cat", "Eve"}));

    data().addFriendsToArray({.friendId = Bob, .friendName = "Bobby", .state = 3});
    data().addFriendsToArray({.friendId = 9, .friendName = "New"});
    data().reamoveFriendsFromArray(1);
    data().reamoveFriendsFromArray(77);
    EXPECT_EQ(friends(), (Names{"New", "Zoe", "Bob", "Ann", "Cat", "Eve"}));
}

// Both messages may come whether or not the screen is open.
TEST_F(Friends, ARequestAndItsAcceptanceAreTakenInAtAnyTime) {
    deliver(GC_ADD_FRIEND{"", {.friendId = Bob, .friendName = "Bob"}});
    EXPECT_TRUE(FriendsDataManager::hasNewRequest());
    EXPECT_EQ(requests(), Names{"Bob"});
    deliver(GC_ADD_FRIEND_AGREE{"", {.friendId = Cy, .friendName = "Cy"}});
    EXPECT_EQ(friends(), (Names{"Cy", "Ann"}));
    receiveLine(Cy, "hello");
    EXPECT_TRUE(ChatDataManage::isUnread());

    openFriends();
    deliver(GC_APPLY_FRIEND_LIST{{{.friendId = Bob, .friendName = "Bob"}, {.friendId = 5, .friendName = "Dee"}}});
    tap("add_friend");
    EXPECT_FALSE(FriendsDataManager::hasNewRequest());
    tap(*findAll("acceptFriend").back());
    EXPECT_EQ(sent<CG_ADD_FRIEND_AGREE>().size() + requests().size(), 2u);
    tap("ignoreFriend");
    EXPECT_EQ(sent<CG_ADD_FRIEND_CANCEL>().size(), 1u);
    EXPECT_TRUE(shown("NoMessage"));
}

TEST_F(Friends, ARequestThatCantBeAcceptedYetStaysInTheList) {
    openFriends();
    const GC_APPLY_FRIEND_LIST list{{{.friendId = Bob, .friendName = "Bob"}}};
    deliver(list);
    tap("add_friend");
    clearSent();
    tap("acceptFriend");
    deliver(GC_ADD_FRIEND_AGREE{"FriendsFull"});
    ASSERT_EQ(sent<CG_APPLY_FRIEND_LIST>().size(), 1u);
    deliver(list);
    EXPECT_EQ(requests(), Names{"Bob"});
}

TEST_F(Friends, ARequestThatCameWhileTheLinkWasDownIsNewOnce) {
    GC_APPLY_FRIEND_LIST list;
    for (int64_t id = 1; id <= 150; ++id) list.applyList.push_back({.friendId = id});
    deliver(list);
    EXPECT_TRUE(FriendsDataManager::hasNewRequest());
    FriendsDataManager::markRequestsSeen();
    deliver(list);
    const GC_ADD_FRIEND reminder{"", list.applyList.back()}; // comes at each login
    deliver(reminder);
    EXPECT_FALSE(FriendsDataManager::hasNewRequest());
    data().answerRequest(150, false);
    deliver(reminder);
    EXPECT_TRUE(FriendsDataManager::hasNewRequest()) << "asked again after a refusal";
    deliver(GC_APPLY_FRIEND_LIST{}); // all were answered on another device
    deliver(reminder);
    EXPECT_TRUE(FriendsDataManager::hasNewRequest());
}

// If two players ask each other, one acceptance is enough.
TEST_F(Friends, ARequestThatTheOtherSideHasSettledIsNoNewOne) {
    deliver(GC_ADD_FRIEND{"", {.friendId = Bob, .friendName = "Bob"}});
    deliver(GC_ADD_FRIEND_AGREE{"", {.friendId = Bob, .friendName = "Bob"}});
    EXPECT_FALSE(FriendsDataManager::hasNewRequest());
}

TEST_F(Friends, TheRecordOfRequestsKeepsTheNewestHundred) {
    for (int64_t id = 1; id <= 101; ++id) deliver(GC_ADD_FRIEND{"", {.friendId = id, .cups = 1}});
    deliver(GC_ADD_FRIEND{"", {.friendId = 50, .cups = 7}});
    const auto& kept = DataManager::addFriendsData().data;
    ASSERT_EQ(kept.size(), 100u);
    EXPECT_EQ(kept.front().friendId, 101);
    EXPECT_EQ(kept.back().friendId, 2);
    EXPECT_EQ(kept[51].cups, 7);
}

TEST_F(Friends, SearchCountsCharactersAndCanBeRepeated) {
    openFriends();
    tap("add_friend");
    const auto search = [&](const char* text) {
        dynamic_cast<InputPanel*>(find("searchBox"))->setText(text);
        tap("search");
    };
    search("");
    search("最强王者小霸王啊最强王者小");
    EXPECT_TRUE(toasted("NicknameTooLongOrTooShort"));
    EXPECT_TRUE(sent<CG_SEARCH_FRIENDWITHID>().empty());

    search("最强王者小霸王啊最强王é");
    ASSERT_EQ(sent<CG_SEARCH_FRIENDWITHID>().size(), 1u);
    EXPECT_TRUE(shown("loadSign"));
    deliver(GC_SEARCH_FRIENDWITHID{});
    EXPECT_TRUE(shown("无法搜索到该玩家"));
    press(Key::Back);
    EXPECT_FALSE(shown("find_result_title"));

    search("Ann");
    deliver(GC_SEARCH_FRIEND{.userList = {{.friendId = Ann, .friendName = "Ann"}}});
    wait(11);
    EXPECT_TRUE(shown("addFriend")) << "either list is an answer";
    press(Key::Back);

    search("Bob");
    EXPECT_FALSE(shown("无法搜索到该玩家"));
    deliver(GC_SEARCH_FRIENDWITHID{.userList = {{.friendId = Bob, .friendName = "Bob"}}});
    frames(2);
    EXPECT_TRUE(shown("Offline"));
    tap("addFriend");
    tap("申请已发送");
    EXPECT_EQ(sent<CG_ADD_FRIEND>().size(), 1u);
    tap("closeSearch");
    deliver(GC_ADD_FRIEND{"FriendsFull"});
    EXPECT_TRUE(toasted("FriendsFull"));
}

TEST_F(Friends, ADeletedFriendTakesTheChatAlongOnceTheServerKnows) {
    receiveLine(Ann, "hi");
    openFriends();
    EXPECT_TRUE(shown("#main_ui_new.png"));
    NetworkManager::closeSocket();
    tap("deleteFriend");
    wait(1);
    tap("agree");
    wait(1);
    EXPECT_TRUE(shown("YouHaveNoFriends"));
    EXPECT_TRUE(sent<CG_DELETE_FRIEND>().empty());
    EXPECT_EQ(ChatDataManage::getChatDataByUserId(Ann).size(), 1u);

    raise(MessageChannel::Logic, LinkReport::Kind::Opened);
    ASSERT_EQ(sent<CG_DELETE_FRIEND>().size(), 1u);
    EXPECT_EQ(sent<CG_DELETE_FRIEND>()[0].friendId, Ann);
    EXPECT_EQ(sentNames().back(), "CG_FRIEND_LIST");
    deliver(GC_FRIEND_LIST{});
    EXPECT_TRUE(ChatDataManage::getChatDataByUserId(Ann).empty());
    EXPECT_FALSE(DataManager::isFriend(Ann));
}

TEST_F(Friends, AFriendWhoLeavesGoesFromTheOpenList) {
    openFriends();
    ASSERT_TRUE(DataManager::isFriend(Ann));
    deliver(GC_DELETE_FRIEND{Ann});
    EXPECT_TRUE(shown("YouHaveNoFriends"));
    EXPECT_FALSE(DataManager::isFriend(Ann));
}

TEST_F(Friends, AFriendWhoLeavesEndsTheOpenChat) {
    receiveLine(Ann, "bye");
    openChat();
    deliver(GC_DELETE_FRIEND{Ann});
    frames(2);
    EXPECT_TRUE(toasted({"FriendshipEnded", {"Ann"}}));
    EXPECT_FALSE(shown("chatLine"));
}

TEST_F(Friends, AFriendWhoLeftLeavesNothingUnread) {
    receiveLine(Ann, "bye");
    openFriends();
    deliver(GC_FRIEND_LIST{});
    EXPECT_FALSE(ChatDataManage::isUnread());
}

TEST_F(Friends, AnInvitationIsForWhoIsFreeAndPausesAfterwards) {
    openFriends();
    tap("inviteFriend");
    tap("inviteFriend");
    ASSERT_EQ(sentNames().back(), "CG_INVITE_PLAYER_MATCH");
    EXPECT_EQ(std::ranges::count(sentNames(), "CG_INVITE_PLAYER_MATCH"), 1);
    wait(5.2f);
    tap("inviteFriend");
    EXPECT_EQ(std::ranges::count(sentNames(), "CG_INVITE_PLAYER_MATCH"), 2);
    deliver(GC_FRIEND_LIST{{{.friendId = Ann, .friendName = "Ann", .state = 1}}});
    frames(2);
    EXPECT_FALSE(shown("inviteFriend"));
}

TEST_F(Friends, LinesBreakBetweenWholeCharacters) {
    struct Case {
        std::string text, broken;
        int lines;
    };
    for (const Case& each : {Case{"abc", "abc", 1}, Case{"abcd", "abc\nd", 2}, Case{"a bcd", "a \nbcd", 2},
                             Case{"abc de", "abc \nde", 2}, Case{"最强王", "最强\n王", 2}, Case{"éèêë", "éèê\në", 2},
                             Case{"a\U0001F600\U0001F600", "a\U0001F600\n\U0001F600", 2}}) {
        const auto [text, lines] = FriendChatLayer::formatNewline(each.text, 3);
        EXPECT_EQ(text, each.broken);
        EXPECT_EQ(lines, each.lines);
    }
}

TEST_F(Friends, ChatShowsWhatTheServerConfirmsAndMarksLinesAsRead) {
    receiveLine(Ann, "gold");
    openChat();
    EXPECT_FALSE(ChatDataManage::isUnread());
    ASSERT_TRUE(shown("gold"));
    EXPECT_FALSE(shown("#friends_chat_time_bg.png"));

    auto& input = *dynamic_cast<InputPanel*>(find("chatLine"));
    const auto send = [&](const char* text) {
        input.setText(text);
        tap("sendLine");
    };
    send("");
    EXPECT_TRUE(toasted("ContentNoEmpty"));
    send("hi \U0001F600");
    EXPECT_TRUE(toasted("SignatureDontUseEmoji"));
    EXPECT_TRUE(sent<CG_MAINMENU_CHAT_MESSAGE>().empty());

    send("<div>|é");
    ASSERT_EQ(sent<CG_MAINMENU_CHAT_MESSAGE>().size(), 1u);
    EXPECT_EQ(input.getText(), "<div>|é");
    const int messageId = sent<CG_MAINMENU_CHAT_MESSAGE>()[0].messageId;
    deliver(GC_RECEIVE_CHAT{messageId, 1'700'000'061'000});
    EXPECT_EQ(input.getText(), "");
    frames(2);
    EXPECT_TRUE(shown("<div>|é"));
    EXPECT_TRUE(shown("#friends_chat_time_bg.png"));

    deliver(GC_SCEREE_ERROR{"BlockedWord"});
    EXPECT_TRUE(toasted("您输入的内容含有敏感词汇, 请检查后再重新发送"));
    press(Key::Back);
    wait(0.3f);
    EXPECT_TRUE(shown("chatFriend"));
    EXPECT_FALSE(shown("#main_ui_new.png"));
}

} // namespace

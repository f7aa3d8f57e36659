#include "app/layer/chat/ChatDataManage.h"

#include "app/events/SocialEvents.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/manager/GameManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "tests/support/ClientTest.h"

namespace {

using namespace ChatDataManage;

constexpr int64_t Ann = 2002, Bob = 2003, Stranger = 9;

class ChatDataManageTest : public ClientTest {
protected:
    static void logIn(int64_t userId = 1001, std::vector<record::Friend> friends = {{Ann}, {Bob}}) {
        UserInfo::setUserId(userId);
        FriendsDataManager::getInstance().initData(std::move(friends));
        loadUnreadList();
    }

    static void receive(int64_t index, int64_t from, const std::string& text) {
        receiveBatch({.chatArray = {{.userId = from, .message = text}}, .chatIndex = index});
    }

    static Names history(int64_t userId) {
        loadChatDataByUserId(userId);
        Names lines;
        for (const PrivateChat& chat : getChatDataByUserId(userId))
            lines.push_back((chat.isSelf ? ">" : "") + chat.message);
        return lines;
    }
};

TEST_F(ChatDataManageTest, NewMessagesJoinTheHistoryOnFileOnce) {
    logIn();
    receive(2, Ann, "old");
    restart();
    logIn();
    // Reading the history before it is loaded must not lose the older messages.
    EXPECT_TRUE(getChatDataByUserId(Ann).empty());
    receive(2, Ann, "old");
    receive(3, Ann, "new");
    receive(4, Stranger, "spam");
    restart();
    logIn();
    EXPECT_EQ(getChatIndex(), 4);
    EXPECT_EQ(getUnreadNumberByUserId(Ann), 2);
    EXPECT_TRUE(isUnread());
    EXPECT_EQ(history(Ann), (Names{"old", "new"}));
    EXPECT_FALSE(isUnread());
    EXPECT_EQ(Files::list("chat_1001"), Names{"2002"});

    logIn(1002);
    EXPECT_TRUE(history(Ann).empty());
    EXPECT_EQ(getChatIndex(), 1);
}

TEST_F(ChatDataManageTest, BatchWaitsUnacknowledgedForTheFriendList) {
    receive(5, Ann, "early");
    UserInfo::setUserId(1001);
    receive(5, Ann, "early");
    EXPECT_TRUE(sent().empty());
    logIn();
    ASSERT_FALSE(sent<CG_SYN_CHAT_INDEX>().empty());
    EXPECT_EQ(sent<CG_SYN_CHAT_INDEX>()[0].chatIndex, 5);
    EXPECT_EQ(history(Ann), Names{"early"});
}

TEST_F(ChatDataManageTest, OwnMessagesAreStoredByTheirReceiptsEvenWithOneId) {
    logIn();
    const auto& done = heard<SEND_CHAT_MESSAGE_OVER>();
    cacheSendChatData(70, Ann, "one");
    cacheSendChatData(70, Ann, "two");
    EXPECT_TRUE(history(Ann).empty());
    for (const int messageId : {71, 70, 70, 70}) addSelfChatData(messageId, 1234);
    EXPECT_EQ(done.size(), 2u);
    restart();
    logIn();
    EXPECT_EQ(history(Ann), (Names{">one", ">two"}));
    EXPECT_EQ(getChatDataByUserId(Ann)[0].sendTime, 1234);
}

// The server forgets a line that is acknowledged.
TEST_F(ChatDataManageTest, WhatArrivesInAClassicMatchIsSavedAtOnce) {
    logIn();
    GameManager::setGameState(GAME_STATE_FIGHT);
    receive(2, Ann, "hi");
    restart();
    logIn();
    EXPECT_EQ(getUnreadNumberByUserId(Ann), 1);
    EXPECT_EQ(history(Ann), Names{"hi"});
}

TEST_F(ChatDataManageTest, FormerFriendsLeaveNoCountAndDeletedOnesNoHistory) {
    logIn();
    receive(2, Ann, "a");
    receive(3, Bob, "b");
    FriendsDataManager::getInstance().initData({{Bob}});
    removeChatDataByUserId(Ann);
    EXPECT_EQ(Files::list("chat_1001"), Names{"2003"});
    EXPECT_EQ(getUnreadList(), (std::map<int64_t, int>{{Bob, 1}}));

    restart();
    logIn();
    EXPECT_EQ(getUnreadNumberByUserId(Ann), 0) << "a friend again";

    restart();
    logIn(1001, {});
    EXPECT_FALSE(isUnread());
    EXPECT_EQ(Files::read(_sandbox.folder() + "1001_chatUnread.json"), "{}");
}

TEST_F(ChatDataManageTest, ADamagedHistoryIsSetAsideAndChatGoesOn) {
    const std::string halfWritten = R"([{"userId": 20)", partlyWrong = R"([{"userId":2002,"message":"old"},7])";
    Files::write("1001_chatUnread.json", R"({"x": 1, "2002": "many"})");
    Files::write("chat_1001/2002", halfWritten);
    logIn();
    EXPECT_FALSE(isUnread());
    receive(2, Ann, "hi");
    EXPECT_EQ(history(Ann), Names{"hi"});
    EXPECT_EQ(Files::read(_sandbox.folder() + "chat_1001/2002.damaged1"), halfWritten);

    restart();
    Files::write("chat_1001/2002", partlyWrong);
    logIn();
    receive(3, Ann, "new");
    EXPECT_EQ(history(Ann), (Names{"old", "new"}));
    EXPECT_EQ(Files::read(_sandbox.folder() + "chat_1001/2002.damaged2"), partlyWrong);
}

} // namespace

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "server/rules/Regulars.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class FriendsRules : public RulesTest {
protected:
    void befriend(Caller& asker, Caller& other) {
        asker.send(CG_ADD_FRIEND{other.userId()});
        wait();
        other.send(CG_ADD_FRIEND_AGREE{asker.userId()});
        wait();
    }
    static std::vector<std::string> linesOf(const GC_MAINMENU_CHAT_MESSAGE& batch) {
        std::vector<std::string> lines;
        for (const record::FriendChat& line : batch.chatArray) lines.push_back(line.message);
        return lines;
    }
};

TEST_F(FriendsRules, AFriendshipIsAskedForAcceptedKeptAndEnded) {
    Caller &ann = visitor("ann"), &bob = visitor("bob");
    EXPECT_EQ(ask<GC_ADD_FRIEND>(ann, CG_ADD_FRIEND{bob.userId()}).errMsg, "success");
    EXPECT_EQ(only<GC_ADD_FRIEND>(bob).friend_.friendId, ann.userId());
    EXPECT_EQ(ask<GC_APPLY_FRIEND_LIST>(bob, CG_APPLY_FRIEND_LIST{}).applyList.size(), 1u);
    EXPECT_EQ(ask<GC_ADD_FRIEND_AGREE>(bob, CG_ADD_FRIEND_AGREE{ann.userId()}).errMsg, "success");
    EXPECT_EQ(only<GC_ADD_FRIEND_AGREE>(ann).friend_.friendId, bob.userId());
    // The answer may have been lost.
    EXPECT_EQ(ask<GC_ADD_FRIEND_AGREE>(bob, CG_ADD_FRIEND_AGREE{ann.userId()}).errMsg, "success");

    const std::pair<int64_t, const char*> refusals[] = {
        {bob.userId(), "AlreadyFriends"}, {ann.userId(), "InvalidRequest"}, {77, "PlayerNotFound"}};
    for (const auto& [userId, refusal] : refusals)
        EXPECT_EQ(ask<GC_ADD_FRIEND>(ann, CG_ADD_FRIEND{userId}).errMsg, refusal);
    EXPECT_EQ(ask<GC_ADD_FRIEND_AGREE>(ann, CG_ADD_FRIEND_AGREE{77}).errMsg, "InvalidRequest");

    restartServer();
    Caller& again = visitor("ann");
    EXPECT_EQ(ask<GC_FRIEND_LIST>(again, CG_FRIEND_LIST{}).friendList.at(0).state, 0);
    Caller& back = visitor("bob");
    EXPECT_EQ(only<GC_UPDATE_FRIEND_STATE>(again).friendState.state, 3);
    EXPECT_EQ(ask<GC_SEARCH_FRIENDWITHID>(again, CG_SEARCH_FRIENDWITHID{std::to_string(back.userId())}).userList.size(),
              1u);
    again.send(CG_DELETE_FRIEND{back.userId()});
    wait();
    EXPECT_EQ(only<GC_DELETE_FRIEND>(back).friendId, again.userId());
    EXPECT_TRUE(ask<GC_FRIEND_LIST>(back, CG_FRIEND_LIST{}).friendList.empty());
}

TEST_F(FriendsRules, ANewNameReachesTheFriendsLists) {
    Caller &ann = visitor("ann"), &bob = visitor("bob");
    befriend(ann, bob);
    ann.send(CG_RESET_ROLE_NAME{.newName = "Marigold"});
    wait();
    EXPECT_EQ(only<GC_FRIEND_LIST>(bob).friendList.at(0).friendName, "Marigold");
}

TEST_F(FriendsRules, WhatAMatchHasChangedReachesTheFriendsLists) {
    Caller &ann = visitor("ann"), &bob = visitor("bob");
    befriend(ann, bob);
    ann.send(CG_MATCH_MAKING{SoloBattle});
    ASSERT_TRUE(waitUntil([&] { return !ann.heard<GC_SWITCH_TO_BATTLE_GROUND>().empty(); }, 6));
    world().accounts.find(ann.userId())->info.cups = 30;
    bob.inbox.clear();
    ask<GC_LEAVE_ROOM>(ann, CG_LEAVE_ROOM{});
    EXPECT_EQ(only<GC_FRIEND_LIST>(bob).friendList.at(0).cups, 30);
}

TEST_F(FriendsRules, ARequestWaitsForItsPlayerAndIsMentionedOnce) {
    const int64_t annId = visitor("ann").userId(), bobId = visitor("bob").userId();
    restartServer();
    visitor("ann").send(CG_ADD_FRIEND{bobId});
    wait();
    Caller& bob = visitor("bob");
    ask<GC_FRIEND_LIST>(bob, CG_FRIEND_LIST{});
    only<GC_ADD_FRIEND>(bob);
    ask<GC_FRIEND_LIST>(bob, CG_FRIEND_LIST{});
    EXPECT_TRUE(bob.heard<GC_ADD_FRIEND>().empty());
    EXPECT_EQ(annId, ask<GC_APPLY_FRIEND_LIST>(bob, CG_APPLY_FRIEND_LIST{}).applyList.at(0).friendId);
}

TEST_F(FriendsRules, LinesArriveOnceAndInOrderHoweverLateTheyAreAcknowledged) {
    Caller &ann = visitor("ann"), &bob = visitor("bob"), &cy = visitor("cy");
    befriend(ann, bob);
    for (const char* receipt : {"lost", "heard"})
        EXPECT_EQ(ask<GC_RECEIVE_CHAT>(ann, CG_MAINMENU_CHAT_MESSAGE{7, bob.userId(), "one"}).messageId, 7) << receipt;
    for (const char* text : {"two", "three"}) ann.send(CG_MAINMENU_CHAT_MESSAGE{8, bob.userId(), text});
    wait();
    const GC_MAINMENU_CHAT_MESSAGE first = only<GC_MAINMENU_CHAT_MESSAGE>(bob);
    EXPECT_EQ(linesOf(first), std::vector<std::string>{"one"});
    bob.inbox.clear();
    wait(5.5);
    EXPECT_EQ(only<GC_MAINMENU_CHAT_MESSAGE>(bob).chatIndex, first.chatIndex);
    const auto second = ask<GC_MAINMENU_CHAT_MESSAGE>(bob, CG_SYN_CHAT_INDEX{first.chatIndex});
    EXPECT_EQ(linesOf(second), (std::vector<std::string>{"two", "three"}));
    bob.inbox.clear();
    bob.send(CG_SYN_CHAT_INDEX{second.chatIndex});
    wait(6);
    EXPECT_TRUE(bob.heard<GC_MAINMENU_CHAT_MESSAGE>().empty());

    EXPECT_EQ(ask<GC_SCEREE_ERROR>(ann, CG_MAINMENU_CHAT_MESSAGE{9, bob.userId(), "idiot"}).errMsg, "BlockedWord");
    cy.send(CG_MAINMENU_CHAT_MESSAGE{9, bob.userId(), "let me in"});
    wait();
    EXPECT_TRUE(cy.heard<GC_RECEIVE_CHAT>().empty());
}

TEST_F(FriendsRules, ComputerPlayersAcceptAndAnswer) {
    Caller& ann = visitor("ann");
    const auto hazel = ask<GC_SEARCH_FRIENDWITHID>(ann, CG_SEARCH_FRIENDWITHID{"hazel"}).userList.at(0);
    EXPECT_EQ(hazel.state, 3);
    ann.inbox.clear();
    ann.send(CG_ADD_FRIEND{hazel.friendId});
    wait(4);
    EXPECT_EQ(only<GC_ADD_FRIEND_AGREE>(ann).friend_.friendName, "Hazel");
    ann.send(CG_MAINMENU_CHAT_MESSAGE{1, hazel.friendId, "hi"});
    wait(4);
    EXPECT_EQ(only<GC_MAINMENU_CHAT_MESSAGE>(ann).chatArray.at(0).userId, hazel.friendId);
}

TEST_F(FriendsRules, APartnerDoesntAskToBeInvited) {
    Caller& ann = visitor("ann");
    const int64_t robin = bot({.name = "Robin"}).userId();
    ann.send(CG_ADD_FRIEND{robin});
    ann.send(CG_INVITE_PLAYER_MATCH{robin});
    wait(4);
    for (int line = 0; line < 20; ++line) {
        ask<GC_RECEIVE_CHAT>(ann, CG_MAINMENU_CHAT_MESSAGE{line, robin, "hi"});
        ASSERT_TRUE(waitUntil([&] { return !ann.heard<GC_MAINMENU_CHAT_MESSAGE>().empty(); }, 4));
        const GC_MAINMENU_CHAT_MESSAGE batch = only<GC_MAINMENU_CHAT_MESSAGE>(ann);
        EXPECT_EQ(linesOf(batch).front().find("Invite me"), std::string::npos);
        ann.send(CG_SYN_CHAT_INDEX{batch.chatIndex});
        wait();
    }
}

TEST_F(FriendsRules, WhoStandsInARankingIsFoundByNameAndIdAndBecomesAFriend) {
    const record::UserInfo card = *cardOfRegular(FirstRegularId + 20);
    ask<GC_ADD_FRIEND>(visitor("ann"), CG_ADD_FRIEND{card.userId});
    wait(4);
    for (const char* moment : {"as a friend", "after a restart"}) {
        Caller& ann = visitor("ann");
        for (const std::string& text : {card.nickName, std::to_string(card.userId)}) {
            const auto found = ask<GC_SEARCH_FRIENDWITHID>(ann, CG_SEARCH_FRIENDWITHID{text}).userList;
            ASSERT_EQ(found.size(), 1u) << text << " " << moment;
            EXPECT_EQ(std::pair(found[0].friendId, found[0].combats), std::pair(card.userId, card.force)) << moment;
        }
        EXPECT_EQ(ask<GC_FRIEND_LIST>(ann, CG_FRIEND_LIST{}).friendList.size(), 1u) << moment;
        restartServer();
    }
}

} // namespace

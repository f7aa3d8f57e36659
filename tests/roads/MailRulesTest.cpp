#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Clock.h"
#include "game/Enums.h"
#include "server/rules/Mail.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

class MailRules : public RulesTest {
protected:
    std::vector<record::Mail> mails() { return ask<GC_MAIL_LIST>(caller, CG_MAIL_LIST{}).mailList; }
    GC_GET_REWARD claim(int id) { return ask<GC_GET_REWARD>(caller, CG_RECEIVE_MAIL_ITEM{id}); }
    int write(std::vector<record::MailItem> items) {
        writeMail(player(), {.title = "t", .content = "c", .items = std::move(items)});
        return player().account.mails.back().id;
    }
    Player& player() { return playerOf(caller); }

    Caller& caller = visitor("phone");
};

TEST_F(MailRules, ANewcomersGiftIsClaimedOnceAndBooked) {
    const int64_t before = player().account.info.gold;
    ASSERT_EQ(mails().size(), 1u);
    const auto reply = claim(1);
    EXPECT_EQ(reply.success, 1);
    EXPECT_EQ(reply.rewards.size(), 3u);
    EXPECT_EQ(reply.currentGold, before + 1000);
    EXPECT_EQ(only<GC_MAIL_STATE>(caller).mailId, 1);
    EXPECT_EQ(claim(1).msg, "MailClaimed");
    EXPECT_EQ(claim(77).msg, "InvalidRequest");
    EXPECT_EQ(player().account.info.gold, before + 1000);
}

TEST_F(MailRules, AMailedHeroIsOwnedAndASecondOneIsPaidInGems) {
    const int first = write({{3, ItemType::HERO, 1}}), second = write({{3, ItemType::HERO, 1}});
    EXPECT_EQ(claim(first).rewards.at(0).itemType, ItemType::HERO);
    EXPECT_TRUE(player().account.info.ownedHeros[2].isOwn);
    const int64_t gems = player().account.info.gems;
    const auto again = claim(second);
    EXPECT_EQ(again.rewards.at(0).itemType, ItemType::GEM);
    EXPECT_EQ(again.currentGems, gems + again.rewards.at(0).count);
}

TEST_F(MailRules, WhatIsOwnedAlreadyAddsToTheGemsInTheMail) {
    const int id =
        write({{ItemType::GEM, ItemType::GEM, 5}, {6001, ItemType::SKYDIVING, 1}, {6002, ItemType::SKYDIVING, 1}});
    const int64_t gems = player().account.info.gems;
    const auto paid = claim(id);
    ASSERT_EQ(paid.rewards.size(), 1u);
    EXPECT_EQ(gems + paid.rewards[0].count, paid.currentGems);
    EXPECT_GT(paid.rewards[0].count, 5);
}

TEST_F(MailRules, EquipmentStaysInTheMailWhileTheBagIsFull) {
    Account& account = player().account;
    const int id = write({{10011001, ItemType::EQUIP, 2}});
    const int room = std::exchange(account.bagSize, static_cast<int>(account.equips.size()) + 1);
    EXPECT_EQ(claim(id).msg, "您的背包已满");
    account.bagSize = room;
    EXPECT_EQ(claim(id).success, 1);
    EXPECT_EQ(account.equips.size(), 2u);
}

TEST_F(MailRules, TheOlderLobbyIsWelcomedInItsOwnWordsAndHasNoBagToFill) {
    player().account.bagSize = 0;
    const int id = write({{10011001, ItemType::EQUIP, 2}});
    EXPECT_EQ(mails().at(0).content, "WelcomeMail");
    caller.send(CG_GET_USER_ADDITION{});
    EXPECT_EQ(mails().at(0).content, "WelcomeMailOlder");
    EXPECT_EQ(claim(id).success, 1);
    EXPECT_TRUE(player().account.equips.empty());
}

TEST_F(MailRules, OnlyWhatHoldsNothingMoreIsDeletedOrExpires) {
    const int plain = write({}), gift = write({{ItemType::GOLD, ItemType::GOLD, 5}});
    EXPECT_EQ(ask<GC_MAIL_STATE>(caller, CG_READ_MAIL{plain}).state, 1);
    caller.inbox.clear();
    for (const int id : {plain, gift, 77}) caller.send(CG_READ_MAIL{id});
    wait();
    EXPECT_TRUE(caller.heard<GC_MAIL_STATE>().empty()) << "nothing has changed";
    EXPECT_EQ(ask<GC_REMOVE_MAIL_READ>(caller, CG_REMOVE_MAIL_READ{}).mailId, std::vector{plain});
    EXPECT_EQ(mails().size(), 2u);
    player().account.mails.back().sendTime -= int64_t{31} * 24 * 3600 * 1000;
    EXPECT_EQ(mails().size(), 2u) << "its gift waits";
    EXPECT_EQ(claim(gift).msg, "");
    EXPECT_EQ(mails().size(), 1u);
}

TEST_F(MailRules, AGiftCodeWorksOnceAndItsGiftComesByMail) {
    const auto redeem = [&](const char* code) { return ask<GC_CDK_EXCHANGE>(caller, CG_CDK_EXCHANGE{code}).errMsg; };
    for (const char* wrong : {"", "hello-ranger", "FIRST-SNOW"}) EXPECT_NE(redeem(wrong), "") << wrong;
    EXPECT_EQ(mails().size(), 1u);
    EXPECT_EQ(redeem("HELLO-RANGER"), "");
    EXPECT_EQ(caller.heard<GC_NO_READ_MAIL>().size(), 1u);
    EXPECT_NE(redeem("HELLO-RANGER"), "");
    EXPECT_EQ(mails().size(), 2u);
}

TEST_F(MailRules, AQuestionIsKeptAndItsAnswerReadOnce) {
    const auto create = [&](const CG_CREATE_FEEDBACK& request) {
        return ask<GC_CREATE_FEEDBACK>(caller, request).errMsg;
    };
    EXPECT_EQ(create({.content = "text"}), "TitleCannotBeNull");
    EXPECT_EQ(create({.theme = "Hat"}), "ContentNoEmpty");
    EXPECT_EQ(create({.theme = std::string(21, 'x'), .content = "text"}), "TextTooLong");
    EXPECT_EQ(create({.feedBackId = 9, .content = "text"}), "InvalidRequest");
    EXPECT_EQ(create({.feedBackType = 2, .theme = "Hat", .content = "Where is it?"}), "");
    const auto list = [&](int64_t id) { return ask<GC_FEEDBACK_LIST>(caller, CG_FEEDBACK_LIST{id}).feedBackList; };
    ASSERT_EQ(list(0).size(), 1u);
    EXPECT_EQ(list(0)[0].readed, 0);
    EXPECT_EQ(list(1).size(), 2u);
    EXPECT_EQ(list(0)[0].readed, 1);
    EXPECT_EQ(create({.feedBackId = 1, .content = "Found it"}), "");
    restartServer();
    EXPECT_EQ(playerOf(visitor("phone")).account.questions.at(0).messages.size(), 3u);
}

} // namespace

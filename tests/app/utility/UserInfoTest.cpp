#include "app/utility/UserInfo.h"

#include "app/events/PlayerEvents.h"
#include "app/messages_cn/Plausible.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "tests/support/ClientTest.h"

namespace {

using UserInfoTest = ClientTest;

TEST_F(UserInfoTest, PurseAnnouncesEveryChangeAfterStoringIt) {
    std::vector<int64_t> seen;
    const Connection gold =
        EventManager::addEventListener<CHANGE_GOLD>([&] { seen.push_back(UserInfo::getUserGold()); });
    UserInfo::setUserGold(5'000'000'000);
    UserInfo::addUserGold(-1);
    UserInfo::addUserGold(0);
    EXPECT_EQ(seen, (std::vector<int64_t>{5'000'000'000, 4'999'999'999, 4'999'999'999}));

    const auto& tickets = heard<CCY_CHANGE>();
    UserInfo::SetIntegralTicket(1);
    UserInfo::SetGoldTicket(2);
    UserInfo::SetSilverTicket(3);
    ASSERT_EQ(tickets.size(), 3u);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(tickets[i].type, 27 + i);
        EXPECT_EQ(tickets[i].number, 1 + i);
    }
}

TEST_F(UserInfoTest, OnlyARiseOfPowerIsShownAndListenersReadTheOldPower) {
    const auto& rises = heard<ForceShowUp>();
    std::vector<int64_t> read;
    const Connection change = EventManager::addEventListener<ForceChange>([&] { read.push_back(UserInfo::Force()); });
    for (const int force : {100, 100, 80, 130}) UserInfo::SetForce(force);
    EXPECT_EQ(read, (std::vector<int64_t>{0, 100, 100, 80}));
    ASSERT_EQ(rises.size(), 2u);
    EXPECT_EQ(rises[1].oldForce, 80);
    EXPECT_EQ(rises[1].up, 50);
}

TEST_F(UserInfoTest, HalfADayOfACardCountsAsOne) {
    const auto& updates = heard<UPDATE_MONTHLY_DAYS>();
    for (const auto& [seconds, days] : {std::pair{43199, 0}, {43200, 1}, {129599, 1}, {129600, 2}}) {
        UserInfo::setMonthlyCardDays(seconds);
        EXPECT_EQ(UserInfo::getMonthlyCardDays(), days);
        EXPECT_EQ(updates.back().days, seconds);
    }
    UserInfo::setMonthlyCardDays(MostPlausibleLong);
    EXPECT_GT(UserInfo::getMonthlyCardDays(), 0);
}

TEST_F(UserInfoTest, UnreadMailComesFirstAndTheNewestBeforeTheRest) {
    const std::vector<record::Mail> mail{{.id = 5, .readState = 1}, {.id = 7}, {.id = 9}, {.id = 13, .readState = 1}};
    const auto order = [] {
        std::vector<int> ids;
        for (const record::Mail& entry : UserInfo::getMailList()) ids.push_back(entry.id);
        return ids;
    };
    EXPECT_FALSE(UserInfo::ckeckHaveReadedMail());
    UserInfo::setMailList(mail);
    EXPECT_EQ(order(), (std::vector{9, 7, 13, 5}));
    EXPECT_TRUE(UserInfo::ckeckHaveReadedMail());
    UserInfo::setMailList(mail, true);
    EXPECT_EQ(order(), (std::vector{5, 7, 9, 13}));

    UserInfo::setNoReadMail(true);
    EXPECT_TRUE(sent().empty());
    UserInfo::setNoReadMail(true, true);
    EXPECT_EQ(sentNames(), Names{"CG_MAIL_LIST"});
}

TEST_F(UserInfoTest, TokenCountsOnlyOnceTakenOver) {
    UserInfo::setTempUserToken("t");
    EXPECT_EQ(UserInfo::getUserToken(), "");
    UserInfo::updateUserToken();
    EXPECT_EQ(UserInfo::getUserToken(), "t");
    UserInfo::cleanUserToken();
    UserInfo::updateUserToken();
    EXPECT_EQ(UserInfo::getUserToken(), "");
}

} // namespace

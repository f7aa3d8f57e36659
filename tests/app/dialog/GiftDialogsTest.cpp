// Invitations, announcements, rewards, sign-ins and the help pictures.
#include "app/dialog/GetRewardDialog.h"
#include "app/dialog/GuideDialog.h"
#include "app/dialog/InviteDialog.h"
#include "app/dialog/NoviceSignDialog.h"
#include "app/dialog/PrivacyDialog.h"
#include "app/dialog/SignDialog.h"
#include "app/dialog/SystemNoticeDialog.h"
#include "app/events/InventoryEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/profile/SeasonAllResultLayer.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/GameMarks.h"
#include "game/Enums.h"
#include "tests/support/ClientTest.h"

namespace {

using GiftDialogs = ClientTest;

constexpr int64_t Ann = 8, Bob = 9;

TEST_F(GiftDialogs, OnlyAnIgnoredInvitationWithATickBlocksItsSender) {
    open<InviteDialog>({"Ann", Ann});
    tap("block");
    tap("sure");
    EXPECT_EQ(sent<CG_ACCEPT_INVITED_MATCH>().at(0).userId, Ann);
    EXPECT_TRUE(LoadingSign::isShown());
    deliver(GC_ACCEPT_FRIEND_FAIL{"TeamFull"});
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_FALSE(InviteDialog::isBlocked(Ann));

    open<InviteDialog>({"Ann", Ann});
    tap("block");
    tap("block");
    tap("cancel");
    EXPECT_FALSE(InviteDialog::isBlocked(Ann));
    open<InviteDialog>({"Ann", Ann});
    tap("block");
    tap("cancel");
    EXPECT_TRUE(InviteDialog::isBlocked(Ann));
    EXPECT_FALSE(InviteDialog::isBlocked(Bob));
}

TEST_F(GiftDialogs, AnOpenedAnnouncementCountsAsRead) {
    bool closed = false;
    open<SystemNoticeDialog>();
    EXPECT_TRUE(shown("no_announcement"));
    tap("close");
    deliver(GC_SYSTEM_ANNOUNCE{.announceId = 7, .contents = {"a", "b"}});
    open<SystemNoticeDialog>({[&] { closed = true; }});
    EXPECT_TRUE(GameInfo::getSystemNotice(7));
    EXPECT_FALSE(shown("no_announcement"));
    tap("close");
    EXPECT_TRUE(closed);
}

TEST_F(GiftDialogs, ThePolicyIsThereEachTime) {
    for (int i = 0; i < 2; ++i) {
        open<PrivacyDialog>();
        EXPECT_TRUE(shown("1. 我们收集的信息"));
        tap("sure");
        frames(2);
    }
}

TEST_F(GiftDialogs, ANewHeroAmongTheRewardsIsIntroducedAfterwards) {
    const auto& heroes = heard<GET_NEW_SKIN>();
    open<GetRewardDialog>({.rewards = {{ItemType::GOLD, 0}, {ItemType::SKIN, 1, 100003}, {ItemType::BOX, 4}}});
    ASSERT_EQ(heroes.size(), 1u);
    EXPECT_EQ(heroes[0].id, 100003);
    EXPECT_FALSE(shownPart("gold")) << "without a number there is no text";
    tap("sure");
    wait(0.6f);
    EXPECT_TRUE(shown("NewHeroJoins"));
    tap("agree");
    EXPECT_FALSE(shown("NewHeroJoins"));
}

TEST_F(GiftDialogs, TheHelpIsTurnedByArrowsAndByDragging) {
    open<classic::GuideDialog>();
    const auto turn = [&](const std::function<void()>& how) {
        const float before = find("marker")->position().x;
        how();
        wait(0.5f);
        return std::lround((find("marker")->position().x - before) / 40);
    };
    EXPECT_FALSE(shown("left"));
    EXPECT_EQ(turn([&] { tap("right"); }), 1);
    const Vec2 middle = find("pages")->worldBox().center();
    EXPECT_EQ(turn([&] { drag(middle, middle - Vec2{200, 0}); }), 1);
    EXPECT_EQ(turn([&] { tap("left"); }), -1);
    for (int i = 0; i < 4; ++i) turn([&] { tap("right"); });
    EXPECT_FALSE(shown("right"));
}

TEST_F(GiftDialogs, ASignInStampsOnlyTheDaysThatWereClaimed) {
    const auto days = [](std::initializer_list<int> states) {
        SignInBoard::Data data;
        for (const int state : states) data.items.push_back({state, {{.id = 2, .count = 5}}});
        data.items.back().items.front().id = 100003;
        return data;
    };
    const auto stamped = [&] { return findAll("received").size(); };
    open<NoviceSignDialog>(days({2, 3, 1, 1, 1, 1, 1}));
    EXPECT_EQ(stamped(), 1u);
    open<NoviceSignDialog>(days({2, 2, 3, 1, 1, 1, 1}));
    wait(0.3f);
    EXPECT_EQ(stamped(), 2u);
    tap("claim");
    EXPECT_EQ(sent<CG_GET_ROOKIE_REWARD>().size(), 1u);
    EXPECT_FALSE(shown("claim"));

    open<SignDialog>(days({4, 3, 1, 1, 1, 1, 1}));
    EXPECT_EQ(stamped(), 0u);
    open<SignDialog>(days({4, 2, 3, 1, 1, 1, 1}));
    EXPECT_EQ(stamped(), 1u) << "a new day has come";
    EXPECT_TRUE(shown("week_day_7"));
    tap("claim");
    EXPECT_EQ(sent<CG_GET_PERDAY_REWARD>().at(0).day, 0);
    open<SignDialog>({});
    tap("exit");
    EXPECT_EQ(sent().size(), 2u);
}

TEST_F(GiftDialogs, TheSeasonEndsInThreeSteps) {
    SeasonAllResultLayer::popup({.oldGrade = 31, .curGrade = 41, .rewardGold = 12, .rewardFungible = 34});
    for (const char* step : {"SeasonOver", "SeasonRewards", "SeasonBegins"}) {
        EXPECT_TRUE(shown(step));
        tapAt({5, 5});
    }
    frames(2);
    EXPECT_FALSE(shown("SeasonBegins"));
}

} // namespace

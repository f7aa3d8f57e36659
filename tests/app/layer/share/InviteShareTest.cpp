#include "app/events/PlayerEvents.h"
#include "app/events/ShopEvents.h"
#include "app/layer/share/InviteShareModule.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "tests/support/ClientTest.h"

namespace {

using InviteShareTest = ClientTest;

TEST_F(InviteShareTest, TheFirstSharesGoldIsAnnouncedOnce) {
    UserInfo::setUserGold(500);
    GetInviteShareInstance().open();
    deliver(GC_GET_SHARE_INFO{.shareGold = 100});
    frames(2);
    std::vector<GC_GET_REWARD> grants;
    const Connection hearing =
        EventManager::addEventListener<SHOW_REWARD>([&](const SHOW_REWARD& event) { grants.push_back(*event.reward); });
    EventManager::dispatchEvent(SHARE_SUCESS{});
    EventManager::dispatchEvent(SHARE_SUCESS{});
    EXPECT_EQ(sent<CG_DAILY_SHARE>().size(), 2u);
    EXPECT_TRUE(grants.empty()) << "nothing is paid yet";
    deliver(GC_DAILY_SHARE{100, 600});
    deliver(GC_DAILY_SHARE{0, 600});
    ASSERT_EQ(grants.size(), 1u);
    EXPECT_EQ(std::pair(grants[0].rewards[0].itemType, grants[0].rewards[0].count), std::pair(ItemType::GOLD, 100));
    EXPECT_EQ(UserInfo::getUserGold(), 600);
}

TEST_F(InviteShareTest, GiftsAreMarkedAsSentOnceTheyAreReached) {
    GetInviteShareInstance().open();
    deliver(GC_GET_SHARE_INFO{
        .registShare = 3,
        .registRewards = {{.items = {{.id = 2, .count = 9, .quality = 3, .itemType = ItemType::GOLD}}},
                          {.items = {{.id = 2, .count = 9, .quality = 4, .itemType = ItemType::GOLD}}}}});
    frames(2);
    EXPECT_EQ(findAll("#main_invite_send.png").size(), 1u);
    EXPECT_TRUE(shown("3/4"));
    tap("close");
    frames(2);
    deliver(GC_GET_SHARE_INFO{});
    frames(2);
    EXPECT_FALSE(shown("invite")) << "only an asked-for answer opens the page";
}

} // namespace

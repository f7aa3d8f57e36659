#include "app/layer/mail/MailLayerDeprecated.h"

#include "app/events/SocialEvents.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

class OldMailboxTest : public ClientTest {
protected:
    OldMailboxTest() {
        UserInfo::setMailList({{.id = 2, .title = "Second", .items = {{.itemType = ItemType::GOLD, .count = 70}}},
                               {.id = 1, .title = "First", .readState = 1}});
        G_ViewManager::Push(std::make_shared<classic::MailLayer>());
        wait(0.5f);
    }
};

TEST_F(OldMailboxTest, AMailIsReportedReadWhenItIsChosen) {
    ASSERT_EQ(sent<CG_READ_MAIL>().size(), 1u);
    EXPECT_EQ(sent<CG_READ_MAIL>()[0].mailId, 2);
    tap("claim");
    tap("claim");
    ASSERT_EQ(sent<CG_RECEIVE_MAIL_ITEM>().size(), 1u);
    deliver(GC_GET_REWARD{});
    deliver(GC_MAIL_STATE{.mailId = 2, .state = 1});
    frames(2);
    EXPECT_TRUE(shown("Received"));
    EXPECT_EQ(sent<CG_READ_MAIL>().size(), 1u) << "or server and client would answer each other without end";
    tap("[First]");
    EXPECT_EQ(sent<CG_READ_MAIL>().back().mailId, 1);
    EXPECT_FALSE(shown("claim"));
}

TEST_F(OldMailboxTest, ANewMailLeavesTheChosenOneOpen) {
    tap("[First]");
    UserInfo::setMailList({{.id = 1, .title = "First", .readState = 1}, {.id = 3, .title = "Third"}});
    EventManager::dispatchEvent(UPDATA_MAIL_LIST{});
    frames(2);
    EXPECT_TRUE(shown("First"));
    EXPECT_FALSE(shown("Third")) << "only its row";
    tap("[Third]");
    EXPECT_EQ(sent<CG_READ_MAIL>().back().mailId, 3);
}

TEST_F(OldMailboxTest, MailsThatAreGoneCantBeClaimed) {
    UserInfo::setMailList({});
    deliver(GC_MAIL_STATE{.mailId = 2, .state = 1});
    frames(2);
    EXPECT_TRUE(shown("no_mail_tip"));
    EXPECT_FALSE(shownPart("Second"));
    EXPECT_FALSE(shown("claim"));
}

TEST_F(OldMailboxTest, EveryKindOfGiftShowsWhatItIs) {
    UserInfo::setMailList({{.id = 4,
                            .title = "Gifts",
                            .items = {{32, ItemType::ORE, 7}, {5, ItemType::HERO, 1}, {8001, ItemType::FLAG, 3}}}});
    EventManager::dispatchEvent(UPDATA_MAIL_LIST{});
    frames(2);
    for (const char* picture : {"#main_stone.png", "#head_5.png", "7", "3"}) EXPECT_TRUE(shown(picture)) << picture;
}

} // namespace

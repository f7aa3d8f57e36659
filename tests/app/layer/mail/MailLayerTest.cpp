#include "app/layer/mail/MailLayer.h"

#include "app/events/SocialEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/ui/ScrollView.h"
#include "game/Enums.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"
#include "varogame/Globe.h"

namespace {

class MailLayerTest : public ClientTest {
protected:
    using Mails = std::vector<record::Mail>;

    void openWith(const Mails& mails) {
        goTo("MainViewDeprecated");
        EventManager::dispatchEvent(OPEN_MAIL_VIEW{});
        deliver(GC_MAIL_LIST{mails});
        frames(2);
        clearSent();
    }
    static record::Mail mail(int id, int readState = 0, std::vector<record::MailItem> items = {}) {
        return {.id = id, .title = title(id), .content = "text", .readState = readState, .items = std::move(items)};
    }
    static std::string title(int id) { return fmt::format("mail{}", id); }
    void choose(int id) { tap(title(id)); }
    // From the top of the list.
    std::vector<int> listed(std::vector<int> ids) const {
        const auto heightOf = [&](int id) { return find(title(id))->worldBox().y; };
        std::ranges::sort(ids, std::greater(), heightOf);
        return ids;
    }
};

const std::vector<record::MailItem> Coins{{ItemType::GOLD, ItemType::GOLD, 500}};

TEST_F(MailLayerTest, UnreadMailStandsFirstAndIsReadOnce) {
    openWith({mail(7), mail(9, 1), mail(12)});
    EXPECT_EQ(listed({7, 9, 12}), (std::vector{12, 7, 9}));
    choose(7);
    ASSERT_EQ(sent<CG_READ_MAIL>().size(), 1u);
    EXPECT_EQ(sent<CG_READ_MAIL>()[0].mailId, 7);
    EXPECT_FALSE(shown("get") || shown("claimed")) << "there is nothing to claim";
    deliver(GC_MAIL_STATE{7, 1});
    frames(2);
    EXPECT_EQ(sent<CG_READ_MAIL>().size(), 1u) << "client and server would answer each other without end";
    EXPECT_EQ(findAll("#mail_readed1_en.png").size(), 2u);
}

TEST_F(MailLayerTest, AMailThatHasBeenReadStaysUnderTheFinger) {
    openWith({mail(3), mail(7), mail(12)});
    choose(12);
    deliver(GC_MAIL_STATE{12, 1});
    choose(3);
    EXPECT_EQ(listed({7, 12}), (std::vector{12, 7})) << "a double click would read the next one as well";
}

TEST_F(MailLayerTest, ALateNoticeLeavesTheTextWhereItIs) {
    record::Mail letter = mail(1);
    for (int line = 0; line < 40; ++line) letter.content += "\nline";
    openWith({letter});
    choose(1);
    drag(find("mailText")->worldBox().center(), find("mailTitle")->worldBox().center());
    wait(2);
    const auto* text = dynamic_cast<const ScrollView*>(find("mailWords"));
    ASSERT_TRUE(text && text->distance() > 0);
    const float distance = text->distance();
    deliver(GC_MAIL_STATE{1, 1});
    frames(2);
    EXPECT_EQ(dynamic_cast<const ScrollView&>(*find("mailWords")).distance(), distance);
}

TEST_F(MailLayerTest, ALateNoticeLeavesTheMailThatIsReadNow) {
    openWith({mail(7, 0, Coins), mail(12)});
    choose(7);
    choose(12);
    deliver(GC_MAIL_STATE{7, 1});
    frames(2);
    EXPECT_EQ(findAll("#mail_readed1_en.png").size(), 1u);
    EXPECT_FALSE(shown("claimed")) << "it belongs to the other mail";
}

TEST_F(MailLayerTest, AClaimIsSentOnceAndARefusedOneCanBeRepeated) {
    openWith({mail(3, 0, Coins)});
    EXPECT_TRUE(UserInfo::isNoReadMail());
    choose(3);
    tap("get");
    tap("get");
    EXPECT_EQ(sent<CG_RECEIVE_MAIL_ITEM>().size(), 1u);
    EXPECT_FALSE(UserInfo::isNoReadMail());
    deliver(GC_GET_REWARD{.msg = "MailExpired"});
    EXPECT_TRUE(toasted("MailExpired"));
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_TRUE(UserInfo::isNoReadMail());

    wait(3);
    tap("get");
    EXPECT_EQ(sent<CG_RECEIVE_MAIL_ITEM>().size(), 2u);
    const int64_t before = UserInfo::getUserGold();
    deliver(GC_GET_REWARD{.success = 1, .rewards = {{ItemType::GOLD, ItemType::GOLD, 500}}});
    deliver(GC_MAIL_STATE{3, 1});
    frames(2);
    EXPECT_EQ(UserInfo::getUserGold(), before + 500);
    EXPECT_TRUE(findAll("claimed").size() == 1 && !shown("get"));
}

TEST_F(MailLayerTest, EquipmentNeedsRoomInTheBag) {
    const auto equipment = EquipModule::Create();
    equipment->capacity.set(10);
    equipment->fillCount.set(9);
    Globe::set(equipment);
    openWith({mail(3, 0, {{10011001, ItemType::EQUIP, 1}, {10011011, ItemType::EQUIP, 1}})});
    choose(3);
    tap("get");
    EXPECT_TRUE(toasted("您的背包已满"));
    EXPECT_TRUE(sent<CG_RECEIVE_MAIL_ITEM>().empty());
    EXPECT_TRUE(UserInfo::isNoReadMail());
}

TEST_F(MailLayerTest, OnlyReadMailIsDeletedAndTheLastOneLeavesAnEmptyBox) {
    openWith({mail(1), mail(2)});
    tap("delete");
    EXPECT_TRUE(toasted("isEmptyMail"));
    wait(3);
    choose(2);
    deliver(GC_MAIL_STATE{2, 1});
    tap("delete");
    wait(1);
    tap("agree");
    EXPECT_EQ(sent<CG_REMOVE_MAIL_READ>().size(), 1u);
    EXPECT_TRUE(shown("mailTitle"));
    deliver(GC_REMOVE_MAIL_READ{{2, 77}});
    frames(2);
    EXPECT_FALSE(shown("mailTitle"));
    EXPECT_TRUE(shown("mail1") && !shown("mailEmpty"));
    deliver(GC_REMOVE_MAIL_READ{{1}});
    frames(2);
    EXPECT_TRUE(shown("mailEmpty") && !shown("delete"));
}

TEST_F(MailLayerTest, WithoutAnAnswerTheBoxShowsWhatTheServerHasLeft) {
    UserInfo::setUserId(1001);
    openWith({mail(1, 1)});
    choose(1);
    tap("delete");
    wait(1);
    tap("agree");
    clearSent();
    wait(11);
    ASSERT_EQ(sent<CG_MAIL_LIST>().size(), 1u);
    deliver(GC_MAIL_LIST{});
    frames(2);
    EXPECT_TRUE(shown("mailEmpty"));
    EXPECT_FALSE(shown("mailTitle"));
}

TEST_F(MailLayerTest, TheTextTakesFurtherKeysAndTheHeroWalksAgainAfterwards) {
    record::Mail letter = mail(1);
    letter.content = "UnlockedByMatches|setting";
    openWith({letter});
    choose(1);
    EXPECT_TRUE(shown(LocalText{"UnlockedByMatches", {LocalText("setting").resolve()}}.resolve()));
    EXPECT_FALSE(G_ViewManager::IsControllerEnabled());
    findOfType<MailLayer>()->removeFromParent();
    frames(2);
    EXPECT_TRUE(G_ViewManager::IsControllerEnabled());
}

} // namespace

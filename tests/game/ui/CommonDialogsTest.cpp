#include "app/i18n/i18n.h"
#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/BlueDialog.h"
#include "game/ui/dialog/HelpDialog.h"
#include "game/ui/dialog/HeroLvUpDialog.h"
#include "game/ui/dialog/NativeShareDialog.h"
#include "tests/support/ClientTest.h"
#include "tests/support/host/FakePhone.h"
#include "varogame/UIScrollView.h"

namespace {
using CommonDialogsTest = ClientTest;
constexpr Vec2 Outside{30, 30};

TEST_F(CommonDialogsTest, TheBlueDialogLeavesClosingToItsCallback) {
    auto dialog = popUp(BlueDialog::Create());
    int agreed = 0;
    dialog->setAgreeCallFunc([&](Dialog&) { ++agreed; });
    dialog->setTextString("");
    tapAt(Outside);
    tap("去充值");
    EXPECT_EQ(agreed, 1);
    EXPECT_TRUE(shown("钻石余额不足"));
    picture("blue_dialog");
    EXPECT_EQ(standIns(), Names{});
    tap("close");
    EXPECT_EQ(Popup::Count(), 0);
}

TEST_F(CommonDialogsTest, TheHelpOpensAtItsFirstLineAndOnlyItsButtonClosesIt) {
    for (const auto body : {HelpDialog::Body::Markup, HelpDialog::Body::Plain}) {
        popUp(HelpDialog::Create(body));
        const auto* box = findOfType<UIScrollView>();
        EXPECT_NEAR(box->container().children().front()->worldBox().top(), box->worldBox().top(), 0.5);
        picture("help_dialog");
        tapAt(Outside);
        EXPECT_EQ(Popup::Count(), 1);
        tap("close");
        EXPECT_EQ(Popup::Count(), 0);
    }
}

TEST_F(CommonDialogsTest, TheLevelUpClosesAtTheFirstTapAfterItsPopIn) {
    Popup::Enqueue(HeroLvUpDialog::Create({.weaponId = 10017, .level = 12}));
    tapAt(Outside);
    wait(0.6);
    EXPECT_TRUE(shown(i18n::GunInfo(10017).name + i18n::text("levelincreased")));
    EXPECT_TRUE(shown("12"));
    picture("level_up_dialog");
    EXPECT_EQ(standIns(), Names{});
    wait(1);
    EXPECT_TRUE(shown("glow"));
    EXPECT_FALSE(shown("rays") || shown("burst"));
    tapAt(Director::center());
    EXPECT_EQ(Popup::Count(), 0);
}

TEST_F(CommonDialogsTest, AnInvitationIsSharedOnlyWhereWeChatIs) {
    popUp(NativeShareDialog::Create());
    picture("share_dialog");
    EXPECT_EQ(standIns(), Names{});
    tap("去邀请");
    EXPECT_TRUE(toasted("分享失败, 未安装微信"));
    EXPECT_TRUE(sent().empty());

    FakePhone phone;
    popUp(NativeShareDialog::Create());
    tap("去邀请");
    EXPECT_EQ(phone.count("directShare"), 1);
    ASSERT_EQ(sent<CG_MAIN_SCENE_BUTTON_CLICK>().size(), 1u);
    EXPECT_EQ(sent<CG_MAIN_SCENE_BUTTON_CLICK>()[0].clikId, "wx_invite_friend");
    EXPECT_EQ(Popup::Count(), 0);
}
} // namespace

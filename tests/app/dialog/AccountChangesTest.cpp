// Name, signature and bindings: what the player changes about the account in the first generation's dialogs.
#include "app/dialog/BoundDialog.h"
#include "app/dialog/NameDialog.h"
#include "app/dialog/SignatureDialog.h"
#include "app/events/PlayerEvents.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/ui/EditBox.h"
#include "tests/support/AccountTest.h"

namespace {

class AccountChanges : public AccountTest {
protected:
    AccountChanges() {
        UserInfo::setUserName("Wren");
        UserInfo::setUserGold(900);
    }
};

TEST_F(AccountChanges, ANameIsRefusedOnTheSpotOrByTheServerUntilOneHolds) {
    open<NameDialog>();
    tap("sure");
    EXPECT_TRUE(toasted("NameCannotBeNull"));
    fill("nameBox", "小明😀");
    expectRefusal("sure", "NameCannotEmoji");
    EXPECT_TRUE(sent().empty());

    fill("nameBox", "Robin");
    tap("sure");
    tap("sure");
    ASSERT_EQ(sent<CG_RESET_ROLE_NAME>().size(), 1u);
    deliver(GC_RESET_ROLE_NAME{0, "NameTaken", 900});
    EXPECT_TRUE(shown("NameTaken"));
    EXPECT_EQ(UserInfo::getUserName(), "Wren");
    tap("sure");
    deliver(GC_RESET_ROLE_NAME{1, "", 400});
    EXPECT_FALSE(shown("nameBox"));
    EXPECT_TRUE(toasted("changeSuccess"));
    EXPECT_EQ(UserInfo::getUserName(), "Robin");
    EXPECT_EQ(UserInfo::getUserGold(), 400);
}

TEST_F(AccountChanges, ANameGrantedAfterTheDialogWasClosedStillCounts) {
    open<NameDialog>();
    fill("nameBox", "Robin");
    tap("sure");
    tap("close");
    deliver(GC_RESET_ROLE_NAME{1, "", 400});
    EXPECT_EQ(UserInfo::getUserName(), "Robin");
    EXPECT_EQ(UserInfo::getUserGold(), 400);
}

TEST_F(AccountChanges, ANewAccountChoosesItsSexOnceAndItsNameUntilItIsFree) {
    open<NameDialog>({NameDialogType::registration, {"Ann", "Bob"}})->addInvitationInput();
    for (const char* name : {"Bob", "Ann"}) {
        tap("random");
        EXPECT_TRUE(shown(name));
    }
    fill("invitationBox", "A1B2C3D4");
    tap("sure");
    EXPECT_TRUE(sent<CG_REGISTER>().empty());
    tap("girl");
    tap("agree");
    deliver(GC_REGISTER_ERR{"NameTaken"});
    EXPECT_TRUE(shown("NameTaken"));
    tap("random");
    tap("sure");
    const std::vector<CG_REGISTER> tries = sent<CG_REGISTER>();
    ASSERT_EQ(tries.size(), 2u);
    EXPECT_EQ(tries[0].nickname, "Ann");
    EXPECT_EQ(tries[0].inviteCode, "A1B2C3");
    EXPECT_EQ(tries[1].nickname, "Bob");
    for (const CG_REGISTER& attempt : tries) EXPECT_EQ(attempt.sex, 0);
    EXPECT_TRUE(LoadingSign::isShown());
}

TEST_F(AccountChanges, ASignatureIsKeptForAnotherTryWhenItIsRefused) {
    const auto& changes = heard<CHANGE_SIGNATURE_SUCCESS>();
    open<SignatureDialog>();
    tap("sure");
    EXPECT_TRUE(toasted("ContentNoEmpty"));
    tap("signatureBox");
    type(std::string(31, 'x'));
    const std::string typed(30, 'x');
    tap("sure");
    deliver(GC_RESET_SIGNATURE{0, "BlockedWord"});
    EXPECT_TRUE(toasted("BlockedWord"));
    tap("sure");
    ASSERT_EQ(sent<CG_RESET_SIGNATURE>().size(), 2u);
    EXPECT_EQ(sent<CG_RESET_SIGNATURE>()[1].signature, typed);
    deliver(GC_RESET_SIGNATURE{1});
    EXPECT_FALSE(shown("signatureBox"));
    EXPECT_EQ(UserInfo::getSignature(), typed);
    ASSERT_EQ(changes.size(), 1u);
    EXPECT_EQ(changes[0].signature, typed);
}

TEST_F(AccountChanges, EachBindingHasItsButtons) {
    struct Case {
        BoundDialogType type;
        int state;
        Names buttons;
    };
    const Case cases[] = {{BoundDialogType::loginBound, 1, {"cancel", "sure"}},
                          {BoundDialogType::wxAndqqBound, 0, {"close", "bindQQ", "bindWX"}},
                          {BoundDialogType::wxBound, 0, {"cancel", "bindWX"}},
                          {BoundDialogType::qqBound, 0, {"cancel", "bindQQ"}}};
    for (const Case& each : cases) {
        UserInfo::setTempBoundState(each.state);
        Names calls;
        const BoundDialog::Data data{.type = each.type,
                                     .sureCallback = [&](BaseDialog&) { calls.push_back("sure"); },
                                     .cancelCallback = [&] { calls.push_back("cancel"); },
                                     .boundQQCallback = [&] { calls.push_back("bindQQ"); },
                                     .boundWXCallback = [&] { calls.push_back("bindWX"); }};
        for (const std::string& button : each.buttons) {
            open<BoundDialog>(data);
            tap(button);
            EXPECT_FALSE(shown(button)) << "it closes";
            if (button != "close") {
                EXPECT_EQ(calls, Names{button});
            }
            calls.clear();
        }
    }
    // The player may cancel in Google's own window, so the question stays open.
    UserInfo::setTempBoundState(4);
    int asked = 0;
    open<BoundDialog>({.type = BoundDialogType::loginBound, .sureCallback = [&](BaseDialog&) { ++asked; }});
    tap("sure");
    tap("sure");
    EXPECT_EQ(asked, 2);
}

} // namespace

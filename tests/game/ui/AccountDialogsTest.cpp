#include "Settings.h"
#include "app/events/LobbyEvents.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/ClientConfig.h"
#include "game/ui/EditProfileView.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/dialog/BindAuccessDialog.h"
#include "game/ui/dialog/BindPhoneDialog.h"
#include "game/ui/dialog/BindXingHeGame.h"
#include "game/ui/dialog/RegisterGenderDialog.h"
#include "game/ui/dialog/real/RealNameDialog.h"
#include "game/ui/dialog/real/RealNameEditBox.h"
#include "game/ui/dialog/real/RealNameWarnThree.h"
#include "game/ui/login/LoginViewDeprecated.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/AccountTest.h"
#include "varogame/UIButton.h"

namespace {

using AccountDialogs = AccountTest;

TEST_F(AccountDialogs, TheLoginViewRegistersAndOffersAnUnfinishedRun) {
    const auto route = ViewRoute::Create();
    route->Run(scene(), developerRoutes());
    route->GoTo("LoginView");
    deliver(GC_NEED_REGISTER{{"Ann"}});
    EXPECT_EQ(sentNames(), (Names{"CG_REQUEST_LOGIN", "CG_REGISTER"}));
    deliver(GC_REGISTER_ERR{"NameCannotEmoji"});
    EXPECT_TRUE(toasted("NameCannotEmoji"));

    deliver(
        GC_REQUEST_LOGIN{.token = "session", .raidsId = 6001000, .levelId = 12, .userInfo = {.userId = 5, .gold = 9}});
    EXPECT_EQ(UserInfo::getUserToken(), "session") << "without it a new link counts as logged in";
    EXPECT_EQ(UserInfo::getUserGold(), 9);
    EXPECT_FALSE(shown("继续"));
    deliver(GC_GET_USER_EQUIP_LIST{});
    EXPECT_TRUE(shown("12"));
    tap("继续");
    tap("放弃");
    EXPECT_EQ(sent<CG_MATCH_MAKING>().at(0).raidsId, 6001000);
    EXPECT_EQ(sent<CG_MATCH_MAKING>().at(0).matchMode, 7);
    EXPECT_EQ(sent<CG_GIVEUP_LAST_RAIDS>().at(0).giveUp, 1);
    deliver(GC_GIVEUP_LAST_RAIDS{.addGold = 50});
    EXPECT_TRUE(route->IsActive("MainView"));
    EXPECT_FALSE(shown("继续"));
    route->Exit();
}

TEST_F(AccountDialogs, TheCreateRolePanelCyclesNamesAndShowsRefusals) {
    show(LoginViewDeprecated::Create({{"Ann", "Bob", "Cy"}}), {.at = Director::center()});
    for (const char* name : {"Bob", "Cy", "Ann"}) {
        tap("dice");
        EXPECT_TRUE(shown(name));
    }
    fill("nameBox", "小明😀");
    tap("确定");
    EXPECT_TRUE(shown("NameCannotEmoji"));
    fill("nameBox", "小明");
    tap("Female");
    tap("确定");
    tap("确定");
    ASSERT_EQ(sent().size(), 1u);
    EXPECT_EQ(sent<CG_REGISTER>()[0].nickname, "小明");
    EXPECT_EQ(sent<CG_REGISTER>()[0].sex, 2);
    deliver(GC_REGISTER_ERR{"Taken"});
    EXPECT_TRUE(shown("Taken"));
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(AccountDialogs, TheGenderDialogStaysUntilSomebodyTakesItsChoice) {
    const auto dialog = show(RegisterGenderDialog::Create());
    tap("girl");
    tap("agree");
    int gender = -1;
    dialog->registerSelectHandler([&](int chosen) { gender = chosen; });
    tap("agree");
    EXPECT_EQ(gender, 0);
    EXPECT_FALSE(shown("选择性别"));
}

TEST_F(AccountDialogs, BindingAPhoneRequestsACodeAndSendsItsId) {
    popUp(BindPhoneDialog::Create());
    fill("phoneBox", "13812345678");
    expectRefusal("getCode", "SmsUnavailable");

    FakePhone& phone = usePhone(Platform::Kind::Ios);
    GameInfo::setCheckJVLoginUrl("https://check.test/");
    popUp(BindPhoneDialog::Create());
    fill("phoneBox", "13812345678");
    tap("getCode");
    EXPECT_TRUE(isCountingFrom(9));
    phone.phoneLogin.sms(Host::PhoneLoginCode::SmsSent, "sms-7");
    fill("codeBox", "2468");
    web().serve("iphone=13812345678&token=2468&externs=phone-1&messageId=sms-7&platform=ios",
                R"({"code": "0", "Token": "hush"})");
    expectRefusal("agree", "account_binding_success");
    EXPECT_FALSE(shown("getCode") || logged("hush") || logged("13812345678"));
}

TEST_F(AccountDialogs, OnlyThePartnerIdThatWasLookedUpIsBound) {
    const auto& layouts = heard<MainMenuSideLayout>();
    web().serve("user_id=11&", R"({"errcode": 0, "data": {"id": 9000000001, "uid": "11", "pretty_id": 77,
                                   "avatar_url": "https://photos.test/11.png"}})");
    web().serve("user_id=22&", R"({"errcode": 50003})");
    web().serve("user_id=33&", "[]");
    Settings::current().photoHosts = "photos.test";
    popUp(BindXingHeGame::Create());
    const auto lookUp = [&](const char* id) {
        fill("idBox", id);
        tap("验证");
        frames(3);
    };
    expectRefusal("验证", "星河乐园ID不能为空");
    lookUp("11");
    EXPECT_EQ(web().count("photos.test"), 1);
    fill("idBox", "12");
    expectRefusal("agree", "请先获取验证信息");
    lookUp("22");
    EXPECT_TRUE(toasted({"获取失败：{1}", {ReadyText(i18n::text("用户不存在"))}}));
    lookUp("33");
    fill("idBox", "11");
    expectRefusal("agree", "请先获取验证信息");
    EXPECT_TRUE(sent().empty());

    lookUp("11");
    tap("agree");
    const auto request = sent<CG_USER_BOUND_LEYUAN>().at(0);
    EXPECT_EQ(std::tie(request.boundtype, request.pid, request.uid, request.pretty_id),
              std::tuple("1", 9000000001, 11, "77"));
    deliver(GC_USER_BOUND_LEYUAN{"whatever"});
    EXPECT_TRUE(toasted("绑定失败：ID已绑定"));
    tap("agree");
    deliver(GC_USER_BOUND_LEYUAN{});
    wait(1);
    EXPECT_EQ(UserInfo::getBoundly(), 1);
    EXPECT_EQ(layouts.size(), 1u);
    EXPECT_TRUE(findOfType<BindAuccessDialog>() && !findOfType<BindXingHeGame>());
}

TEST_F(AccountDialogs, TheRealNameFormSendsOnlyWhatHolds) {
    constexpr auto Name = "请输入真实姓名", Card = "请填写真实有效身份证", Phone = "请填写真实有效手机号";
    G_ClientConfig::values().IsRealVerify = true;
    popUp(RealNameEditBox::Create());
    const std::array<const char*, 4> wrong[] = {
        {"李", "", "", Name},
        {"一二三四五六", "", "", Name},
        {"李a", "", "", Name},
        {"李明", "1234567890123456", "", Card},
        {"李明", "1234567890123456789", "", Card},
        {"李明", "123456789012345", "12812345678", Phone},
        {"李明", "123456789012345", "138123456789", Phone},
        {"李明", "123456789012345", "1381234567x", Phone},
    };
    for (const auto& [name, card, phone, hint] : wrong) {
        fill("realName", name);
        fill("idCard", card);
        fill("phoneNum", phone);
        press(Key::Enter);
        expectRefusal("提交", hint);
    }
    EXPECT_TRUE(sent().empty());
    fill("phoneNum", "13812345678");
    tap("提交");
    const auto request = sent<CG_IDCARD_VALIDATE>().at(0);
    EXPECT_EQ(std::tie(request.verify, request.realName, request.idCard, request.phoneNum),
              std::tuple(1, "李明", "123456789012345", "13812345678"));
    deliver(GC_IDCARD_VALIDATE{.success = 1});
    EXPECT_TRUE(UserInfo::getIsValidate());
    EXPECT_FALSE(shown("提交") || LoadingSign::isShown());
}

TEST_F(AccountDialogs, TheThirdFailureEndsTheVerificationWithANotice) {
    MainViewModule& main = MainViewModule::get();
    GameInfo::setNeedValidate(true);
    main.OnReceiveLogin({.idValFailCount = 1});
    main.OfferValidation();
    main.OfferValidation();
    wait(1);
    tap("认证");
    wait(1);
    EXPECT_TRUE(main.ValidateInProgress() && shown("close") && !shown("认证"));
    fill("realName", "李明");
    fill("idCard", "123456789012345");
    fill("phoneNum", "13812345678");
    tap("提交");
    deliver(GC_IDCARD_VALIDATE{.errMsg = "WrongIdentity"});
    EXPECT_TRUE(toasted("WrongIdentity") && shown("提交"));
    tap("提交");
    deliver(GC_IDCARD_VALIDATE{});
    wait(1);
    EXPECT_TRUE(findOfType<RealNameWarnThree>() && !shown("提交"));
    tap("agree");
    EXPECT_FALSE(main.ValidateInProgress());

    popUp(RealNameDialog::Create());
    tap("认证");
    wait(1);
    EXPECT_TRUE(findOfType<RealNameWarnThree>() && !shown("agree")) << "a forced verification has no way out";
}

TEST_F(AccountDialogs, AProfileEditSendsWhatStillDiffersAndTakesTheGoldLeft) {
    using Types = EditProfileView::Types;
    std::vector<Types> changes;
    popUp(EditProfileView::Create({.sex = 1, .nickName = "Ann"}))->RegisterChangeCallBack([&](Types kind, auto&) {
        changes.push_back(kind);
    });
    expectRefusal("agree", "没有修改");
    fill("nameBox", "Ann😀");
    tap("agree");
    EXPECT_TRUE(shown("NameCannotEmoji"));
    fill("nameBox", "Ann ");
    tap("Female");
    tap("agree");
    deliver(GC_RESET_ROLE_NAME{.errMsg = "Taken", .money = 1});
    deliver(GC_RESET_SEX{.success = 1});
    EXPECT_TRUE(toasted("Taken"));

    fill("nameBox", "Anna");
    tap("agree");
    EXPECT_EQ(sentNames(), (Names{"CG_RESET_SEX", "CG_RESET_ROLE_NAME", "CG_RESET_ROLE_NAME"}));
    deliver(GC_RESET_ROLE_NAME{.success = 1, .money = 250});
    EXPECT_EQ(changes, (std::vector{Types::Sex, Types::Name}));
    EXPECT_EQ(UserInfo::getUserGold(), 250);
    EXPECT_EQ(MainViewModule::get().Team().GetSelf().Name(), "Anna");
    EXPECT_TRUE(toasted("ProfileEditTip"));
    EXPECT_FALSE(shown("nameBox") || LoadingSign::isShown());
}

TEST_F(AccountDialogs, AGirlWhoRegisteredAsZeroChangesNothingByChoosingFemale) {
    popUp(EditProfileView::Create({.sex = 0, .nickName = "Ann"}));
    tap("Female");
    expectRefusal("agree", "没有修改");
}

TEST_F(AccountDialogs, AProfileEditByVideoIsSentOnlyForAWatchedOne) {
    using enum Host::MediationEvent::EventCode;
    FakePhone& phone = usePhone();
    const auto view = popUp(EditProfileView::Create({.sex = 2, .nickName = "Ann"}));
    view->AddToRoot(view->CreateVideoButton("Free"), {.at = Vec2{0, -320}});
    tap("Male");
    for (const auto ending : {Closed, Click}) {
        EXPECT_TRUE(sent().empty());
        tap("Free");
        phone.onMediation({ending, "android-modifyPersonalData"});
    }
    EXPECT_EQ(sentNames(), Names{"CG_RESET_SEX"});
}

} // namespace

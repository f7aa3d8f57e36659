#include "app/events/PlayerEvents.h"
#include "app/layer/setting/SettingLayer_en.h"
#include "app/layer/setting/ValidateLayer.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/utility/Sound.h"
#include "game/ClientConfig.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/AccountTest.h"

namespace {

class SettingLayersTest : public AccountTest {
protected:
    void openSettings() {
        goTo("SettingLayer");
        wait(0.3f);
    }
    void openCodes() {
        G_ClientConfig::values().BaseAPK = false;
        UserInfo::setmatchTimes(100);
        openSettings();
        tap("codes");
        wait(1);
    }
    void enterCode(const std::string& code) {
        tap("code");
        type(code);
        tap("agree");
    }
    void openValidation() {
        ValidateLayer::show();
        frames(2);
    }
    void enterIdentity(const std::string& name, const std::string& number) {
        for (const auto& [field, text] : {std::pair("真实姓名", name), std::pair("身份证号", number)}) {
            auto* box = dynamic_cast<EditBox*>(find(field));
            ASSERT_TRUE(box);
            box->setText(text);
        }
        tap("submit");
    }
};

TEST_F(SettingLayersTest, TheSwitchesActAtOnceAndOutliveARestart) {
    playMusic("music_cn/music_background_main.wav", true);
    openSettings();
    EXPECT_FALSE(shown("codes") || shown("logout")) << "not in a base package";
    tap("music");
    EXPECT_EQ(Audio::currentMusic(), "");
    tap("music");
    EXPECT_NE(Audio::currentMusic(), "");
    tap("music");
    Control::installClick(playClick);
    Audio::clearHistory();
    for (int i = 0; i < 3; ++i) tap("sound");
    EXPECT_TRUE(Audio::history().empty()) << "the switch itself is silent";
    EXPECT_FALSE(playEffect("music_en/effect_btn.wav"));
    restart();
    EXPECT_FALSE(GameInfo::getMusicState());
    EXPECT_FALSE(GameInfo::getSoundState());
    openSettings();
    EXPECT_EQ(findAll("#ui_toggle_d.png").size(), 2u);
}

TEST_F(SettingLayersTest, AGiftCodeIsCheckedBeforeItIsSent) {
    openCodes();
    const std::tuple<std::string, const char*, std::string> cases[] = {
        {std::string(20, 'A'), nullptr, std::string(20, 'A')},
        {"A b-1!", nullptr, "A b-1!"},
        {std::string(21, 'A'), "超出限制，请重新输入", std::string(21, 'A')},
        {std::string(30, 'A'), "超出限制，请重新输入", std::string(18, 'A') + "..."},
        {"礼包", "礼包码不存在", "礼包"},
        {"", "礼包码不存在", ""},
    };
    for (const auto& [code, refusal, shownCode] : cases) {
        clearSent();
        enterCode(code);
        EXPECT_EQ(sent<CG_CDK_EXCHANGE>().size(), refusal ? 0u : 1u) << code;
        EXPECT_TRUE(!refusal || shown(refusal)) << code;
        EXPECT_TRUE(shownCode.empty() || shown(shownCode)) << code;
    }
    enterCode("GIFT");
    deliver(GC_CDK_EXCHANGE{"setting"});
    EXPECT_TRUE(find("setting"));
    deliver(GC_CDK_EXCHANGE{});
    wait(0.5f);
    EXPECT_FALSE(shown("code"));
    deliver(GC_CDK_EXCHANGE{"late"});
}

TEST_F(SettingLayersTest, ARefusedBindingLeavesTheFormerAccount) {
    FakePhone& phone = usePhone();
    GameInfo::setPlatformId("old");
    GameInfo::setChannel("visitor");
    const auto page = std::make_shared<classic::SettingLayer>();
    G_ViewManager::Push(page);
    wait(0.3f);
    const auto bind = [&](const char* id) {
        tap("google disconnected");
        phone.onSignIn(id);
    };
    bind("-1");
    EXPECT_TRUE(toasted("connect google error"));
    wait(3);
    bind("new");
    ASSERT_EQ(sent<CG_ACCOUNT_BOUND>().size(), 1u);
    EXPECT_EQ(GameInfo::getChannel(), "google");
    deliver(GC_ACCOUNT_BOUND_RESULT{0, "BoundElsewhere"});
    EXPECT_EQ(GameInfo::getPlatformId(), "old");
    EXPECT_EQ(GameInfo::getBoundId(), "old");
    EXPECT_EQ(GameInfo::getChannel(), "visitor");
    wait(3);
    bind("new");
    deliver(GC_ACCOUNT_BOUND_RESULT{1});
    EXPECT_EQ(GameInfo::getPlatformId(), "new");
    frames(2);
    EXPECT_TRUE(shown("google connected") && !shown("google disconnected"));
}

TEST_F(SettingLayersTest, AfterARefusalGameCenterIsNotAskedAgain) {
    FakePhone& phone = usePhone(Platform::Kind::Ios);
    classic::SettingLayer::connectPlatformSelector();
    phone.onSignIn("-1");
    const size_t calls = phone.calls.size();
    wait(3);
    classic::SettingLayer::connectPlatformSelector();
    EXPECT_TRUE(toasted("cannot bind until relaunch game"));
    EXPECT_EQ(phone.calls.size(), calls);
}

TEST_F(SettingLayersTest, TheIdentityFormChecksLengthsAndLeavesTheRestToTheServer) {
    openValidation();
    const std::string full(18, '1');
    const std::tuple<std::string, std::string, const char*> refusals[] = {
        {"", full, "姓名不能为空"},
        {"Ann", "", "身份证号长度不正确"},
        {"Ann", full.substr(1), "身份证号长度不正确"},
        {"Ann", full.substr(2), "身份证号长度不正确"},
    };
    for (const auto& [name, number, refusal] : refusals) {
        enterIdentity(name, number);
        EXPECT_TRUE(shown(refusal)) << number;
    }
    EXPECT_TRUE(sent<CG_IDCARD_VALIDATE>().empty());
    enterIdentity("Ann", full);
    ASSERT_EQ(sent<CG_IDCARD_VALIDATE>().size(), 1u);
    EXPECT_FALSE(logged(full));
    tap("close");
    EXPECT_TRUE(shown("submit")) << "it waits for the reply";
    deliver(GC_IDCARD_VALIDATE{.errMsg = "UnderAge"});
    EXPECT_TRUE(shown("UnderAge"));
    enterIdentity("Ann", full.substr(3));
    const auto& accepted = heard<VALIDATE_SUCCESS>();
    deliver(GC_IDCARD_VALIDATE{.success = 1, .errMsg = "success"});
    frames(2);
    EXPECT_EQ(accepted.size(), 1u);
    EXPECT_FALSE(shown("submit"));
}

TEST_F(SettingLayersTest, TheIdentityFormGivesUpOnALostReply) {
    bool closed = false;
    ValidateLayer::show([&] { closed = true; });
    frames(2);
    enterIdentity("Ann", std::string(15, '1'));
    wait(15.2f);
    EXPECT_TRUE(shown("ServerNoAnswer"));
    tap("close");
    frames(2);
    EXPECT_TRUE(closed && !shown("submit"));
}

} // namespace

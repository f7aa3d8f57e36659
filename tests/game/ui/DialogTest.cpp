#include "game/ui/dialog/Dialog.h"

#include "app/dialog/DisconnectDialog.h"
#include "app/dialog/RetryDialog.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/messages_cn/userRecharge/UserRechargeMessages.h"
#include "game/scenes/MatchScene.h"
#include "game/ui/Popup.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/reward/NewGuns.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "tests/support/ClientTest.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

namespace {
class HintDialog : public Dialog {
public:
    HintDialog() {
        InitRoot(false);
        AddBg("Hint", {800, 600});
        AddAgreeButton();
        AddClose();
    }
};

class DialogTest : public ClientTest {
protected:
    std::shared_ptr<Dialog> named(std::string_view name, Dialog::Callback onClose = {}) {
        auto dialog = Dialog::Create(ReadyText(name), "text");
        dialog->SetName(name);
        dialog->AddClose({}, std::move(onClose));
        Popup::Enqueue(dialog);
        return dialog;
    }

    Names departures() const {
        Names all;
        for (const CloseDialog& event : closed) all.push_back(event.key + std::to_string(event.count));
        return all;
    }

    const std::vector<CloseDialog>& closed = heard<CloseDialog>();
};

TEST_F(DialogTest, AButtonWithACallbackLeavesClosingToIt) {
    int agreed = 0;
    auto dialog = Dialog::Create("Tips", "ExitGameTips");
    dialog->AddAgreeButton("ok", [&](Dialog&) { ++agreed; });
    dialog->AddBackButton();
    popUp(dialog);
    EXPECT_TRUE(near(find("agree")->position(), {157, -140}));
    EXPECT_TRUE(near(find("back")->position(), {-157, -140}));
    tap("agree");
    EXPECT_EQ(agreed, 1);
    EXPECT_EQ(Popup::Count(), 1);
    tap("back");
    EXPECT_EQ(departures(), Names{"Dialog0"});
    EXPECT_FALSE(shown("ExitGameTips"));
}

TEST_F(DialogTest, TheBackKeyTakesTheNewestDialogsWayOut) {
    int below = 0;
    onBackKey(*show(Node::create()), [&] { return ++below; });
    popUp(Dialog::Create("Tips", "NoWayOut"));
    named("A");
    int declined = 0;
    const auto question = popUp(Dialog::Create("Tips", "ExitGameTips"));
    question->AddBackButton({}, [&](Dialog& self) {
        ++declined;
        self.OnClose();
    });
    press(Key::Back);
    EXPECT_EQ(declined, 1);
    press(Key::Back);
    EXPECT_EQ(departures(), (Names{"Dialog2", "A1"}));
    EXPECT_EQ(below, 0);
    press(Key::Back);
    EXPECT_EQ(Popup::Count(), 1);
    EXPECT_EQ(below, 0);
}

TEST_F(DialogTest, TheBackKeyAgreesWhereNothingElseIsThere) {
    int below = 0;
    onBackKey(*show(Node::create()), [&] { return ++below; });
    const auto notice = Dialog::Create("Tips", "ExitGameTips");
    notice->AddAgreeButton();
    Popup::Enqueue(notice);
    press(Key::Back);
    EXPECT_EQ(Popup::Count(), 1) << "nobody has read it yet";
    wait(0.5f);
    press(Key::Back);
    EXPECT_EQ(Popup::Count(), 0);

    int agreed = 0;
    DialogManager::openDialog<RetryDialog>({.cause = "Lost", .retry = [&] { ++agreed; }});
    press(Key::Back);
    EXPECT_EQ(agreed, 1);
    EXPECT_EQ(below, 0);
}

TEST_F(DialogTest, IsModalAndTakesNoTouchWhileItGrows) {
    int below = 0, beside = 0;
    show(ButtonFactory::touchFullScreenButton([&] { ++below; }));
    auto dialog = std::make_shared<HintDialog>();
    dialog->RegisterClickSpaceHandler([&] { ++beside; });
    Popup::Enqueue(dialog);
    wait(0.15f);
    tap("agree");
    EXPECT_EQ(Popup::GetDialogByName("HintDialog"), dialog.get());
    wait(0.3f);
    tapAt({20, 20});
    EXPECT_EQ(below, 0);
    EXPECT_EQ(beside, 1);
    EXPECT_TRUE(near(find("agree")->position(), {0, -196}));
    EXPECT_TRUE(near(find("close")->position(), {377, 256}));
    tap("close");
    EXPECT_EQ(departures(), Names{"HintDialog0"});
}

TEST_F(DialogTest, PopByNameClosesTheNewestFirstAndSparesTheOthers) {
    for (const char* name : {"A", "B", "A", "A"}) named(name);
    Popup::PopByName("A");
    EXPECT_EQ(departures(), (Names{"A3", "A2", "A1"}));
    EXPECT_NE(Popup::GetDialogByName("B"), nullptr);
}

TEST_F(DialogTest, PopAllSurvivesCallbacksThatCloseAndOpenDialogs) {
    int callbacks = 0;
    const auto oldest = named("A", [&](Dialog& self) {
        ++callbacks;
        self.OnClose();
    });
    named("B", [&](Dialog&) { named("late"); });
    named("C", [&](Dialog&) { oldest->OnClose(); });
    Popup::PopAll();
    EXPECT_EQ(departures(), (Names{"A2", "C1", "B1"}));
    EXPECT_EQ(callbacks, 1);
    EXPECT_NE(Popup::GetDialogByName("late"), nullptr);
}

TEST_F(DialogTest, AnInsistedDialogOutlastsPopAllAndItsScene) {
    Popup::Insist([] { return std::make_shared<HintDialog>(); });
    named("A");
    Popup::PopAll();
    EXPECT_EQ(departures(), Names{"A1"});

    const auto next = Scene::create();
    next->addChild(Popup::Create());
    Director::replaceScene(next);
    wait(0.5);
    EXPECT_EQ(findAll("agree").size(), 1u);
}

TEST_F(DialogTest, AClosingDialogIsStillFoundByTheListeners) {
    bool found = false;
    const auto listener = EventManager::addEventListener<CloseDialog>([&] { found = Popup::GetDialogByName("A"); });
    named("A")->OnClose();
    EXPECT_TRUE(found);
    EXPECT_EQ(Popup::Count(), 0);
}

TEST_F(DialogTest, ASceneWithoutAQueueGetsOneOnDemand) {
    named("of the former scene");
    Director::replaceScene(Scene::create());
    frames();
    EXPECT_EQ(Popup::Count(), 0);
    const auto outside = show(Dialog::Create("outside", "the queue"));
    outside->OnClose();
    EXPECT_EQ(outside->parent(), nullptr);
    EXPECT_EQ(departures(), Names{});

    named("A");
    wait(0.5f);
    tap("close");
    EXPECT_EQ(departures(), Names{"A0"});
}

TEST_F(DialogTest, StaysAboveTheScreensAcrossNavigation) {
    named("A");
    goTo("PayView");
    deliver(GC_GET_RECHARGE_LIST{});
    wait(0.5f);
    tap("close");
    EXPECT_EQ(departures(), Names{"A0"});
}

TEST_F(DialogTest, LongTextsStayOnTheFrame) {
    std::string text;
    for (int line = 0; line < 9; ++line) text += "The connection to the server was lost. ";
    for (const Size screen : {Size{1000, 750}, Size{1334, 750}, Size{1667, 750}}) {
        useScreen(screen);
        const std::string said = screen.width == 1334 ? "Leave the match?" : text;
        auto dialog = Dialog::Create(ReadyText(said.substr(0, 70)), ReadyText(said));
        dialog->AddAgreeButton("ok");
        dialog->AddBackButton();
        dialog->AddClose();
        popUp(dialog);
        picture("dialog_" + std::to_string(static_cast<int>(screen.width)));
        EXPECT_LT(find("title")->worldBox().right(), find("close")->worldBox().x);
        EXPECT_GE(findAll(said).front()->worldBox().y, find("agree")->worldBox().top());
    }
}
// The order doesn't depend on the generation that opened a dialog.
TEST_F(DialogTest, TheNewestDialogOfEitherGenerationIsOnTop) {
    named("A");
    DialogManager::showDialog(ShopTipDialog::CreateOpenGems());
    DialogManager::showDialog(ShopTipDialog::CreateOpenGems());
    named("B");
    press(Key::Back);
    EXPECT_EQ(departures(), Names{"B1"});
    EXPECT_EQ(findAll("ShopTipDialog").size(), 1u);
    press(Key::Back);
    EXPECT_FALSE(shown("ShopTipDialog"));
    press(Key::Back);
    EXPECT_EQ(departures(), (Names{"B1", "A0"}));
}

TEST_F(DialogTest, WhatMustBeAnsweredLiesAboveEverythingThatComesLater) {
    const auto bury = [&] {
        named("A");
        DialogManager::showDialog(ShopTipDialog::CreateOpenGems());
        LoadingSign::show();
        Toast::show("Tips");
        wait(0.5f);
    };
    Popup::Insist([] { return std::make_shared<HintDialog>(); });
    bury();
    tap("agree");
    EXPECT_FALSE(shown("HintDialog"));

    int answers = 0;
    DialogManager::openDialog<DisconnectDialog>({.sureCallback = [&](BaseDialog&) { ++answers; }});
    bury();
    tap("sure");
    EXPECT_EQ(answers, 1);
}

// For example, a dialog about missing gems leads to the shop.
TEST_F(DialogTest, APageCoversTheDialogThatOpenedItUntilItLeaves) {
    named("A");
    G_ViewManager::Push(std::make_shared<StackView>());
    EXPECT_FALSE(shown("A"));
    named("B");
    EXPECT_TRUE(shown("B"));
    G_ViewManager::Pop();
    EXPECT_TRUE(shown("A"));
}

TEST_F(DialogTest, AToastKeepsClearOfTheDialogThatOpensUnderIt) {
    Toast::show("Tips");
    wait(0.3f);
    EXPECT_EQ(find(Toast::NodeName)->position(), Director::center());
    const auto dialog = named("A");
    frames(2);
    EXPECT_GT(find(Toast::NodeName)->position().y - 35, Director::center().y + Dialog::DefaultSize.height / 2);
}

TEST_F(DialogTest, AToastAndTheBannerOfANewWeaponCanBothBeRead) {
    Toast::show("Tips");
    Popup::Enqueue(NewGuns::Create(10017));
    wait(1);
    EXPECT_GE(find(Toast::NodeName)->position().y - 35, find("banner")->worldBox().top());
}

TEST_F(DialogTest, AToastKeepsClearOfTheHeroInAMatch) {
    struct Fight : MatchScene {
        Fight() : MatchScene("fight") {}
    };
    Director::replaceScene(std::make_shared<Fight>());
    frames();
    Toast::show("Tips");
    constexpr float TopOfHisName = 125;
    EXPECT_GT(find(Toast::NodeName)->position().y - 35, Director::center().y + TopOfHisName);
}

} // namespace

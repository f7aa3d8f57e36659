#include "app/dialog/DisconnectDialog.h"
#include "app/dialog/ExitGameDialog.h"
#include "app/dialog/MaintainDialog.h"
#include "app/dialog/PublicDialog.h"
#include "app/dialog/ReconnectDialog.h"
#include "app/events/LobbyEvents.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/scenes/LoadScene.h"
#include "engine/Clock.h"
#include "tests/support/ClientTest.h"
#include "varogame/ButtonFactory.h"

namespace {
using DialogStack = ClientTest;
using SystemDialogs = ClientTest;
using Notices = ClientTest;

struct CounterDialog : Node {
    using Data = int;
    explicit CounterDialog(int data) : value(data) {}
    void setData(int data) { value = data; }
    int value;
};

struct BareDialog : Node {};

TEST_F(DialogStack, HoldsOneDialogOfEachClass) {
    EXPECT_NE(DialogManager::openDialog<BareDialog>(), nullptr);
    EXPECT_EQ(DialogManager::openDialog<BareDialog>(), nullptr);
    CounterDialog* counter = open<CounterDialog>(1);
    counter->setVisible(false);
    EXPECT_EQ(open<CounterDialog>(2), counter);
    EXPECT_EQ(counter->value, 2);
    EXPECT_TRUE(counter->isVisible());
}

TEST_F(DialogStack, AHiddenDialogComesBackWhenItIsOnTopAgain) {
    Names closed;
    const auto listener = DialogManager::addRemoveListener([&](const std::string& name) { closed.push_back(name); });
    Node* first = open<CounterDialog>();
    Node* second = DialogManager::openDialog<BareDialog>(nullptr, true);
    Node* third = open<ExitGameDialog>();
    EXPECT_TRUE(second->isVisible());
    DialogManager::closeDialog(second);
    EXPECT_FALSE(first->isVisible());
    DialogManager::closeDialog(third);
    EXPECT_TRUE(first->isVisible());
    DialogManager::closeAllDialog();
    EXPECT_EQ(first->parent(), nullptr);
    EXPECT_EQ(closed, (Names{"BareDialog", "ExitGameDialog"}));
}

TEST_F(DialogStack, ADialogThatWentWithItsSceneDoesNotBlockItsClass) {
    open<ExitGameDialog>();
    useScreen({1334, 750});
    EXPECT_NE(open<ExitGameDialog>(), nullptr);
}

TEST_F(SystemDialogs, EachButtonRunsItsOwnCallbackAndCloses) {
    for (const auto& [button, expected] : {std::pair{"sure", "s"}, {"cancel", "c"}, {"close", ""}}) {
        std::string calls;
        auto* dialog = open<BaseDialog>(
            {.sureCallback = [&](BaseDialog&) { calls += 's'; }, .cancelCallback = [&] { calls += 'c'; }});
        dialog->setSureBtn();
        dialog->setCancelBtn();
        dialog->setCloseBtn();
        EXPECT_TRUE(near(findAll("cancel").back()->position(), {168, 60}));
        EXPECT_TRUE(near(find("sure")->position(), {392, 60}));
        tap(button);
        EXPECT_EQ(calls, expected);
        EXPECT_FALSE(shown("BaseDialog"));
    }
}

TEST_F(SystemDialogs, TheShieldKeepsTouchesFromTheScene) {
    int below = 0;
    show(ButtonFactory::touchFullScreenButton([&] { ++below; }));
    auto* dialog = open<ExitGameDialog>();
    tapAt({20, 20});
    EXPECT_EQ(below, 0);
    dialog->closeShieldBtn();
    tapAt({20, 20});
    EXPECT_EQ(below, 1);
}

TEST_F(SystemDialogs, MaintenanceShowsTheTimeLeft) {
    const auto unit = [](int count, const char* key) { return std::to_string(count) + LocalText(key).resolve(); };
    const std::pair<int, std::string> cases[] = {
        {90061, unit(1, "day") + unit(1, "hour") + unit(1, "minute")},
        {86430, unit(1, "day")},
        {3600, unit(1, "hour")},
        {59, unit(1, "minute")},
        {-500, unit(1, "minute")},
    };
    for (const auto& [seconds, left] : cases) {
        open<MaintainDialog>({.content = "In @@ (@@)", .openTime = (Clock::nowSeconds() + seconds) * 1000});
        EXPECT_EQ(find("content")->shownText(), "In " + left + " (" + left + ")");
        DialogManager::closeAllDialog();
    }
    open<MaintainDialog>({.content = "In @@"});
    EXPECT_TRUE(shown("In @@"));
}

TEST_F(SystemDialogs, GameOverLeavesForTheLobbyBeforeTheCallback) {
    const auto& left = heard<REPLACE_TO_MAINSCENE>();
    size_t leftAtCallback = 0;
    open<DisconnectDialog>(
        {.type = DisconnectType::gameover, .sureCallback = [&](auto&) { leftAtCallback = left.size(); }});
    tap("sure");
    EXPECT_EQ(leftAtCallback, 1u);
    EXPECT_FALSE(shown("GameOverAndRestart"));
}

TEST_F(SystemDialogs, ALoginElsewhereLogsOut) {
    open<DisconnectDialog>({.type = DisconnectType::repeatLogin});
    EXPECT_TRUE(shown("LoginInAnotherDevice"));
    tap("sure");
    EXPECT_NE(findOfType<LoadScene>(), nullptr);
}

TEST_F(SystemDialogs, ALongNoticeStaysAboveTheButtons) {
    std::string text;
    for (int line = 0; line < 14; ++line) text += "This account broke the rules of play. ";
    useScreen({1000, 750});
    open<PublicDialog>({.type = PublicDialogType::sealup, .content = text});
    picture("notice_long");
    EXPECT_GE(find("content")->worldBox().y, find("sure")->worldBox().top() - 0.01f);
    useScreen({1667, 750});
    open<PublicDialog>({.type = PublicDialogType::micAccredit});
    Toast::show("exitTips");
    wait(0.3f);
    picture("notice_short");
}

TEST_F(SystemDialogs, AVeryLongNoticeIsDraggedToItsEnd) {
    std::string text;
    for (int line = 0; line < 12; ++line) text += "One more rule of play.\n";
    open<PublicDialog>({.type = PublicDialogType::sealup, .content = text + "The end."});
    const Rect window = find("content")->worldBox();
    const Node* label = find(text + "The end.");
    ASSERT_TRUE(label);
    EXPECT_NEAR(label->worldBox().top(), window.top(), 0.5);
    drag(window.center(), window.center() + Vec2{0, 300});
    wait(2);
    picture("notice_scrolled");
    EXPECT_NEAR(label->worldBox().y, window.y, 0.5);
}

TEST_F(Notices, AToastLastsItsTimeWithPopInAndFade) {
    Toast::show("exitTips", Toast::LENGTH_LONG);
    wait(5.7f);
    EXPECT_TRUE(toasted("exitTips"));
    wait(0.1f);
    EXPECT_FALSE(toasted("exitTips"));
}

TEST_F(Notices, TheBusySignCountsRequestsAndSwallowsTouches) {
    int below = 0;
    show(ButtonFactory::touchFullScreenButton([&] { ++below; }));
    LoadingSign::hide();
    LoadingSign::show(nullptr, true);
    LoadingSign::show();
    LoadingSign::hide();
    tapAt({20, 20});
    picture("requesting");
    EXPECT_TRUE(shown("requesting"));
    LoadingSign::hide();
    tapAt({20, 20});
    EXPECT_EQ(below, 1);
}

TEST_F(Notices, TheBusySignCountsAfreshOnANewScene) {
    LoadingSign::show();
    LoadingSign::show();
    useScreen({1334, 750});
    LoadingSign::show();
    LoadingSign::hide();
    EXPECT_FALSE(LoadingSign::isShown());
}

TEST_F(Notices, ReconnectingEndsTheBusySignOnce) {
    LoadingSign::show();
    LoadingSign::show();
    ReconnectDialog::show();
    EXPECT_FALSE(LoadingSign::isShown());
    LoadingSign::show();
    ReconnectDialog::show();
    EXPECT_TRUE(LoadingSign::isShown());
    ReconnectDialog::hide();
    EXPECT_FALSE(ReconnectDialog::isShown());
}
} // namespace

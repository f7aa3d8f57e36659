#include "engine/Director.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

class FirstPage : public StackView {};
class SecondPage : public StackView {
public:
    SecondPage() : StackView("hide") {}
};

using ViewStackTest = ClientTest;

TEST_F(ViewStackTest, PagesHideEachOtherAndKeepTheHeroStill) {
    G_ViewManager::Pop();
    EXPECT_EQ(G_ViewManager::ViewName(), "");
    const auto first = std::make_shared<FirstPage>();
    G_ViewManager::Push(first);
    G_ViewManager::Push(std::make_shared<SecondPage>());
    EXPECT_EQ(G_ViewManager::ViewName(), "SecondPage");
    EXPECT_FALSE(first->isVisible());
    G_ViewManager::Pop();
    EXPECT_TRUE(first->isVisible());
    EXPECT_FALSE(G_ViewManager::IsControllerEnabled());

    // A page that went by itself is off the stack too.
    G_ViewManager::Push(std::make_shared<SecondPage>());
    G_ViewManager::ViewHead().removeFromParent();
    frames(1);
    G_ViewManager::Pop();
    EXPECT_EQ(G_ViewManager::ViewName(), "");
}

} // namespace

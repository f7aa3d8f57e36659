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

// No pop removes the root page of a lobby, and the page below comes back however the top page leaves.
TEST_F(ViewStackTest, TheRootStaysAndAPageThatLeavesGivesTheOneBelowBack) {
    const auto root = std::make_shared<FirstPage>();
    G_ViewManager::PushRoot(root);
    const auto page = std::make_shared<SecondPage>();
    G_ViewManager::Push(page);
    G_ViewManager::Push(std::make_shared<SecondPage>());
    G_ViewManager::Top()->removeFromParent();
    EXPECT_EQ(G_ViewManager::Top(), page.get());
    EXPECT_TRUE(page->isVisible());
    EXPECT_FALSE(root->isVisible());

    G_ViewManager::Replace(std::make_shared<FirstPage>());
    EXPECT_FALSE(page->parent());
    EXPECT_FALSE(root->isVisible());
    EXPECT_FALSE(G_ViewManager::Find<SecondPage>());

    G_ViewManager::Push(std::make_shared<SecondPage>());
    G_ViewManager::PopToRoot();
    G_ViewManager::Pop();
    EXPECT_EQ(G_ViewManager::Top(), root.get());
    EXPECT_TRUE(root->isVisible());
}

} // namespace

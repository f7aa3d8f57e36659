#include "app/layer/items/ItemsLayer.h"

#include "game/ui/main/ViewManager.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/ClientTest.h"
#include "tests/support/host/FakePhone.h"

namespace {

constexpr int Grenade = 5019, FireBomb = 5020;

using ItemsLayerTest = ClientTest;

TEST_F(ItemsLayerTest, TheCataloguesVideoFollowsTheSelectionAndStopsUnderAnotherPage) {
    FakePhone phone;
    G_Utility::SetGameScene(&scene());
    G_ViewManager::SetMainView(*show(Node::create()));
    const std::vector<int> ids{Grenade, FireBomb};
    G_ViewManager::Push(std::make_shared<ItemsLayer>(ids, Grenade));
    wait(0.3f);
    const auto played = [&](int id) {
        return std::ranges::count(
            phone.calls, fmt::format("loadVideo(https://static.example.com/corvan/video/items/item_{}_en.mp4)", id));
    };
    EXPECT_TRUE(shown("Grenade"));
    EXPECT_EQ(played(Grenade), 1);
    phone.onVideoCompleted();
    wait(0.1f);
    EXPECT_EQ(played(Grenade), 2);
    tap("item5020");
    wait(0.1f);
    EXPECT_EQ(played(FireBomb), 1);

    G_ViewManager::Push(std::make_shared<StackView>());
    wait(0.1f);
    EXPECT_EQ(phone.calls.back(), "setPlayerVisible(false)");
    phone.onVideoCompleted();
    wait(0.1f);
    EXPECT_EQ(played(FireBomb), 1);
    G_ViewManager::Pop();
    wait(0.1f);
    EXPECT_EQ(phone.calls.back(), "setPlayerVisible(true)");
    G_ViewManager::Pop();
    wait(0.1f);
    EXPECT_EQ(phone.calls.back(), "closePlayer()");
}

} // namespace

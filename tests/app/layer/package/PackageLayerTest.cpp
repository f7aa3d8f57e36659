#include "app/layer/package/PackageLayer.h"

#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "game/ui/main/ViewManager.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int Box = 90001, Card = 20001, Candy = 70002, Trial = 500002, Rifle = 10002;

class PackageLayerTest : public ClientTest {
protected:
    PackageLayerTest() {
        G_Utility::SetGameScene(&scene());
        G_ViewManager::SetMainView(*show(Node::create()));
    }

    void openPage(std::vector<record::BackpackItem> items) {
        G_ViewManager::Push(std::make_shared<PackageLayer>());
        wait(0.3f);
        EXPECT_EQ(sent<CG_GET_BACKPACK>().size(), 1u);
        deliver(GC_BACKPACK{std::move(items)});
        wait(0.1f);
    }
    void openPage() {
        openPage({{Card, 1, ItemType::EXP_CARD, 11, 60, 2}, {Box, 3, ItemType::BOX, 111, 40, 2}, {Candy, 5, 6, 0}});
    }
    // The names of the visible actions, from the left.
    std::string actions() const {
        std::string names;
        for (const char* name : {"details", "sell", "use"}) {
            for (const Node* node : findAll(name)) {
                if (node->name() == name) names += std::string(name) + " ";
            }
        }
        return names;
    }
};

TEST_F(PackageLayerTest, ASaleLowersTheCountEverywhereAndTheLastOneGoes) {
    openPage();
    tap("items");
    tap("suppl_package");
    EXPECT_FALSE(find("item20001"));
    EXPECT_TRUE(shown("Owned: 3"));
    tap("sell");
    ASSERT_EQ(sent<CG_SELL_ITEM>().size(), 1u);
    EXPECT_EQ(std::tuple(sent<CG_SELL_ITEM>()[0].id, sent<CG_SELL_ITEM>()[0].count), std::tuple(Box, 1));
    tap("sell");
    EXPECT_EQ(sent<CG_SELL_ITEM>().size(), 1u);
    deliver(GC_SELL_ITEM_RESULT{.success = 1, .id = Box, .count = 2, .curGold = 777});
    EXPECT_TRUE(toasted("sell_success"));
    EXPECT_TRUE(shown("Owned: 2"));
    EXPECT_EQ(UserInfo::getUserGold(), 777);

    deliver(GC_BACKPACK_UPDATE{{{Box, 0}}});
    deliver(GC_SELL_ITEM_RESULT{.success = 1, .id = Box, .count = 0, .curGold = 817});
    EXPECT_TRUE(shown("no_item"));
    EXPECT_TRUE(actions().empty());
    tap("all");
    EXPECT_TRUE(shown("Owned: 1"));
}

TEST_F(PackageLayerTest, WhoTapsOnAfterTheLastOneDoesntSellTheNextThing) {
    openPage({{Card, 1, ItemType::EXP_CARD, 11, 60, 2}, {Trial, 1, ItemType::WEAPON_TRIAL, 11, 40, 2}});
    const Vec2 place = find("sell")->worldBox().center();
    tap("sell");
    deliver(GC_SELL_ITEM_RESULT{.success = 1, .id = Card, .count = 0, .curGold = 60});
    for (int i = 0; i < 3; ++i) {
        wait(0.35f);
        tapOnAt(place);
    }
    EXPECT_EQ(sent<CG_SELL_ITEM>().size(), 1u);
    wait(0.6f);
    tapOnAt(place);
    ASSERT_EQ(sent<CG_SELL_ITEM>().size(), 2u);
    EXPECT_EQ(sent<CG_SELL_ITEM>()[1].id, Trial);
}

TEST_F(PackageLayerTest, AReplyCountsAfterThePageWasClosedAndARefusalCanBeRepeated) {
    openPage();
    tap("sell");
    deliver(GC_SELL_ITEM_RESULT{.errMsg = "NotOwned", .id = Card});
    EXPECT_TRUE(toasted("sell_failed"));
    EXPECT_TRUE(shown("Owned: 1"));
    tap("sell");
    EXPECT_EQ(sent<CG_SELL_ITEM>().size(), 2u);
    tap("back");
    wait(0.2f);
    EXPECT_EQ(G_ViewManager::ViewName(), "");
    deliver(GC_SELL_ITEM_RESULT{.success = 1, .id = Card, .count = 0, .curGold = 60});
    EXPECT_EQ(UserInfo::getUserGold(), 60);
}

TEST_F(PackageLayerTest, NobodyKeepsAListThatWasReplaced) {
    openPage();
    PackageDataManager& bag = PackageDataManager::getInstance();
    const std::weak_ptr entry = bag.getItemDataListByIndex(PackageDataManager::All).at(1);
    tap("back");
    wait(0.2f);
    bag.initData({});
    EXPECT_TRUE(entry.expired());
}

TEST_F(PackageLayerTest, AnItemOffersWhatItsDigitsAllowAndEachButtonHasAPlaceOfItsOwn) {
    openPage();
    const std::pair<int, const char*> cases[] = {
        {0, ""},           {1, "use "},           {10, "sell "},          {11, "sell use "},
        {100, "details "}, {101, "details use "}, {110, "details sell "}, {111, "details sell use "}};
    std::map<std::string, std::set<float>> places;
    for (const auto& [operations, names] : cases) {
        SCOPED_TRACE(operations);
        deliver(GC_BACKPACK{{{Box + 1 + operations, 1, ItemType::BOX, operations, 40, 2}}});
        EXPECT_EQ(actions(), names);
        EXPECT_EQ(shown("can_not_sold"), operations % 100 < 10);
        for (const char* name : {"details", "sell", "use"}) {
            if (const Node* button = find(name)) places[name].insert(button->worldBox().center().x);
        }
        picture(fmt::format("actions_{}", operations));
    }
    for (const auto& [name, found] : places) EXPECT_EQ(found.size(), 1u) << name;
    EXPECT_GT(*places["sell"].begin(), *places["details"].begin());
    EXPECT_GT(*places["use"].begin(), *places["sell"].begin());
}

TEST_F(PackageLayerTest, ATrialThatRunsIsOnlyLengthenedAfterAQuestion) {
    openPage({{Trial, 2, ItemType::WEAPON_TRIAL, 11, 30, 2}});
    tap("use");
    EXPECT_EQ(sent<CG_USE_ITEM>().size(), 1u);
    deliver(GC_USE_ITEM_RESULT{1});
    deliver(GC_WEAPON_EXPERIENCE{Rifle, 3600});
    tap("use");
    wait(0.6f);
    EXPECT_EQ(sent<CG_USE_ITEM>().size(), 1u);
    EXPECT_TRUE(shown(LocalText("trial_again_tips", {"Assault Rifle"}).resolve()));
    tap("ok");
    EXPECT_EQ(sent<CG_USE_ITEM>().size(), 2u);
}

TEST_F(PackageLayerTest, ABoxShowsItsContentsOnceAndIsOpenedFromThere) {
    openPage({{Box, 3, ItemType::BOX, 101}});
    tap("details");
    EXPECT_EQ(sent<CG_GET_BOX_DETAIL>().at(0).id, Box);
    const GC_BOX_DETAIL contents{.id = Box, .items = {{.id = 2, .count = 80, .itemType = ItemType::GOLD}}};
    deliver(contents);
    deliver(contents);
    wait(0.1f);
    EXPECT_TRUE(shown("x80"));
    tap("openBox");
    EXPECT_EQ(sent<CG_USE_ITEM>().at(0).itemId, Box);
    wait(0.1f);
    EXPECT_FALSE(find("openBox"));
}

} // namespace

#include "app/layer/box/layer/BaseOpenBox.h"
#include "app/layer/box/layer/ItemCards.h"
#include "app/layer/box/layer/OpenBoxLayer.h"
#include "app/layer/shop/ShopBuyDialog.h"
#include "app/layer/shop/ShopItem.h"
#include "app/layer/shop/ShopLayer.h"
#include "app/layer/shop/ShopMassive.h"
#include "app/layer/shop/ShopScrollView.h"
#include "app/layer/shop/data/ShopDataManager.h"
#include "app/manager/DialogManager.h"
#include "app/manager/data/ConfigTables.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/ui/main/ViewManager.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "game/ui/shop/ShopView.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/ClientTest.h"

namespace {
namespace Types = ShopDefinition::ItemTypes;

constexpr double Gems = 1;
constexpr int NoLimit = -1;

record::UserShop page(int number, std::vector<record::ShopItemMsg> offers) {
    int id = number * 100;
    for (record::ShopItemMsg& offer : offers) std::tie(offer.id, offer.pageType) = std::tuple(++id, number);
    return {number, number, {{1, std::move(offers)}}};
}

record::ShopItemMsg offer(int itemType, int itemId, int price, int limit = NoLimit) {
    const auto cost = static_cast<double>(price);
    return {.itemType = itemType,
            .itemId = itemId,
            .itemNum = 500,
            .costType = Gems,
            .costPrice = cost,
            .disPrice = cost,
            .limitBought = limit};
}

class ShopTest : public ClientTest {
protected:
    ShopTest() {
        G_Utility::SetGameScene(&scene());
        G_ViewManager::SetMainView(*show(Node::create()));
        UserInfo::setUserGold(100);
        UserInfo::setUserGem(50);
    }

    void openShop(const GC_SHOPPING_ITEMS& list) {
        G_ViewManager::Push(ShopView::Create());
        wait(0.3f);
        deliver(list);
        wait(0.3f);
    }
    size_t cards() const {
        return std::ranges::count_if(nodes(), [](const Node* node) { return dynamic_cast<const BaseOpenBox*>(node); });
    }
    GC_BUY_ITEM answer(const record::ShopItemMsg& item) {
        return {.id = item.id, .curGold = 600, .curGems = 40, .curFungible = 7, .item = item};
    }
};

TEST_F(ShopTest, TheServersPagesBecomeSections) {
    GC_SHOPPING_ITEMS list;
    list.sales = {page(5, {offer(Types::Gold, 30303, 10)}),    page(7, {offer(Types::Package, 1, 10, NoLimit)}),
                  page(8, {offer(Types::Package, 2, 10, 1)}),  page(3, {offer(Types::Box, 90001, 10, 1)}),
                  page(10, {offer(Types::Package, 2, 10, 1)}), page(20, {offer(Types::Package, 2, 10, 1)}),
                  page(-1, {offer(Types::Gold, 30303, 10)})};
    for (const int soldOut : {3, 4}) list.sales[soldOut].subpages[0].shopItems[0].bought = 1;
    const auto titles = [](const std::vector<ShopMassiveRow>& column) {
        std::vector<int> numbers;
        for (const ShopMassiveRow& section : column) numbers.push_back(section.title->number);
        return numbers;
    };
    const ShopDataManager::Columns columns = ShopDataManager::formatData(&list);
    EXPECT_EQ(titles(columns.leftData), std::vector{7});
    EXPECT_EQ(titles(columns.rightData), (std::vector{3, 5, 8}));
    EXPECT_TRUE(ShopDataManager::formatData(nullptr).rightData.empty());
}

TEST_F(ShopTest, TheShelvesAreCalledEmptyOnlyOnceTheListHasCome) {
    G_ViewManager::Push(ShopView::Create());
    wait(0.3f);
    EXPECT_FALSE(shown("ShopIsEmpty"));
    deliver(GC_SHOPPING_ITEMS{});
    EXPECT_TRUE(shown("ShopIsEmpty"));
    deliver(GC_SHOPPING_ITEMS{{page(5, {offer(Types::Gold, 30303, 10)})}});
    EXPECT_FALSE(shown("ShopIsEmpty"));
}

TEST_F(ShopTest, CardsStandInThreeColumnsAndFewerInTheMiddle) {
    struct Case {
        size_t cards;
        float height;
        std::vector<Vec2> places; // from the section's middle
    };
    for (const Case& section : {Case{1, 400, {{0, -48}}}, Case{2, 400, {{-134, -48}, {134, -48}}},
                                Case{4, 690, {{-236, 89.5f}, {0, 89.5f}, {236, 89.5f}, {-236, -185.5f}}}}) {
        SCOPED_TRACE(section.cards);
        const GC_SHOPPING_ITEMS list{{page(5, std::vector(section.cards, offer(Types::Gold, 30303, 10)))}};
        const auto row = ShopDataManager::formatData(&list).rightData.at(0);
        const auto shown = show(std::make_shared<ShopMassive>(std::make_shared<ShopMassiveData>(row)));
        EXPECT_EQ(shown->height(), section.height);
        std::vector<Vec2> places;
        for (const Node* node : nodes()) {
            if (dynamic_cast<const ShopItem*>(node) && node->isBelow(*shown))
                places.push_back(node->worldBox().center() - shown->worldBox().center());
        }
        EXPECT_TRUE(std::ranges::is_permutation(places, section.places, [](Vec2 a, Vec2 b) { return near(a, b); }));
        shown->removeFromParent();
        frames();
    }
}

TEST_F(ShopTest, ADoubleTapPaysOnceAlsoWhenTheShopIsClosedMeanwhile) {
    const auto list = GC_SHOPPING_ITEMS{{page(5, {offer(Types::Gold, 30303, 10, 1)})}};
    openShop(list);
    tap("500");
    tap("buy");
    tap("buy");
    wait(1);
    tap("buy");
    ASSERT_EQ(sent<CG_BUY_ITEM>().size(), 1u);
    EXPECT_EQ(sent<CG_BUY_ITEM>()[0].id, 501);
    G_ViewManager::Pop();
    wait(0.1f);
    record::ShopItemMsg bought = list.sales[0].subpages[0].shopItems[0];
    bought.bought = 1;
    deliver(answer(bought));
    deliver(answer(bought));
    wait(0.1f);
    EXPECT_EQ(cards(), 1u);
    EXPECT_EQ(std::tuple(UserInfo::getUserGold(), UserInfo::getUserGem(), UserInfo::getUserFungible()),
              std::tuple(600, 40, 7));
    EXPECT_EQ(DataManager::getShopDataTable()->sales[0].subpages[0].shopItems[0].bought, 1);
}

TEST_F(ShopTest, EachRefusalIsToldInItsWay) {
    GameInfo::setEnableIAP(true);
    const auto list = GC_SHOPPING_ITEMS{{page(4, {}), page(5, {offer(Types::Gold, 30303, 10)})}};
    openShop(list);
    tap("500");
    struct Case {
        int code;
        bool dialogStays;
        bool isAsked;
    };
    for (const Case& refusal :
         {Case{1, true, true}, Case{2, true, false}, Case{3, false, true}, Case{4, true, false}}) {
        SCOPED_TRACE(refusal.code);
        if (!shown("buy")) tap("500");
        tap("buy");
        deliver(GC_BUY_ITEM{.errCode = refusal.code, .errMsg = "NotEnoughGems", .item = offer(Types::Gold, 30303, 10)});
        wait(0.5f);
        EXPECT_EQ(
            std::ranges::any_of(nodes(), [](const Node* node) { return dynamic_cast<const ShopBuyDialog*>(node); }),
            refusal.dialogStays);
        EXPECT_EQ(toasted("NotEnoughGems"), !refusal.isAsked);
        if (refusal.isAsked) tap("sure");
        wait(3);
    }
    EXPECT_EQ(UserInfo::getUserGem(), 50);
    EXPECT_EQ(G_ViewManager::ViewName(), "ShopView");
}

TEST_F(ShopTest, MoreGemsComeFromTheShopOrElseFromTheTasks) {
    for (const bool sellsGems : {true, false}) {
        GameInfo::setEnableIAP(sellsGems);
        openShop({});
        DialogManager::showDialog(ShopTipDialog::CreateOpenGems());
        EXPECT_EQ(shown("GemsFromTasks"), !sellsGems);
        tap("sure");
        wait(0.3f);
        EXPECT_EQ(G_ViewManager::ViewName(), sellsGems ? "ShopView" : "TaskLayer");
        G_ViewManager::PopToRoot();
    }
}

TEST_F(ShopTest, RealMoneyBuysNothing) {
    record::ShopItemMsg pack = offer(Types::Gem, 30311, 6);
    pack.costType = 0;
    openShop({{page(4, {pack})}});
    tap("500");
    EXPECT_TRUE(toasted("notopen"));
    EXPECT_FALSE(shown("buy"));
    EXPECT_TRUE(sent<CG_BUY_ITEM>().empty());
}

TEST_F(ShopTest, ABoughtBoxOpensWithWhatTheServerSends) {
    const auto list = GC_SHOPPING_ITEMS{{page(3, {offer(Types::Box, ShopDefinition::BigBox, 10)})}};
    openShop(list);
    const GC_GET_REWARD contents{.success = 1, .boxType = 3, .boxId = ShopDefinition::BigBox, .rewards = {{2, 2, 80}}};
    deliver(contents);
    EXPECT_EQ(G_ViewManager::ViewName(), "ShopView") << "nobody bought that one";
    tap("大宝箱");
    tap("buy");
    deliver(answer(list.sales[0].subpages[0].shopItems[0]));
    deliver(contents);
    EXPECT_EQ(G_ViewManager::ViewName(), "OpenBoxLayer");
}

TEST_F(ShopTest, ABoxWhoseContentsComeBeforeTheAnswerOpensOnceAndLostOnesAreLookedUp) {
    const auto list = GC_SHOPPING_ITEMS{{page(3, {offer(Types::Box, ShopDefinition::BigBox, 10)})}};
    UserInfo::setUserId(1001);
    openShop(list);
    tap("大宝箱");
    tap("buy");
    deliver(GC_GET_REWARD{.success = 1, .boxId = ShopDefinition::BigBox, .currentGold = 180, .rewards = {{2, 2, 80}}});
    deliver(answer(list.sales[0].subpages[0].shopItems[0]));
    EXPECT_EQ(G_ViewManager::ViewName(), "OpenBoxLayer");
    G_ViewManager::Pop();
    wait(0.3f);
    EXPECT_EQ(G_ViewManager::ViewName(), "ShopView");

    tap("大宝箱");
    tap("buy");
    deliver(answer(list.sales[0].subpages[0].shopItems[0]));
    clearSent();
    wait(10.1f);
    EXPECT_EQ(sent<CG_GET_PLAYER_INFO>().size(), 1u);
}

TEST_F(ShopTest, ABoughtPackageOpensItsBoxAndThenShowsWhatStandsBesideIt) {
    constexpr int Id = 7, Shotgun = 10005;
    DataManager::setConfigDataList({{ConfigFilesTask::ConfigFiles::Sales, Json::parse(R"({"data": [
        {"salesId": 7, "id": 1, "itemId": 90003, "itemType": 24, "itemCount": 1},
        {"salesId": 7, "id": 2, "itemId": 10005, "itemType": 10, "itemCount": 1}]})")
                                                                              .value()}});
    const auto list = GC_SHOPPING_ITEMS{{page(7, {offer(Types::Package, Id, 50, 1)})}};
    openShop(list);
    tap("50");
    tap("buy");
    deliver(answer(list.sales[0].subpages[0].shopItems[0]));
    deliver(GC_GET_REWARD{.success = 1,
                          .msg = "salesPackage",
                          .boxType = 11,
                          .boxId = Id,
                          .currentGold = 300,
                          .rewards = {{Types::Gold, Types::Gold, 200}, {Shotgun, Types::Weapon, 1}}});
    EXPECT_EQ(G_ViewManager::ViewName(), "OpenBoxLayer");
    wait(0.9f);
    EXPECT_EQ(cards(), 0u);
    G_ViewManager::Pop();
    wait(0.3f);
    EXPECT_EQ(G_ViewManager::ViewName(), "GetRewardLayer");
    EXPECT_TRUE(findOfType<GetNewWeapons>());
    EXPECT_EQ(UserInfo::getUserGold(), 300);
    EXPECT_EQ(UserInfo::getUserGem(), 0) << "it took the last gem";
}

TEST_F(ShopTest, ANewListClosesTheConfirmationOfWhatItLacksAndKeepsWhatIsRead) {
    const auto shelf = [](int number) { return page(number, std::vector(12, offer(Types::Gold, 30303, number))); };
    GC_SHOPPING_ITEMS list{{page(1, {offer(Types::Gold, 30303, 77)}), shelf(3), shelf(4), shelf(5)}};
    openShop(list);
    tap("77");
    ASSERT_TRUE(shown("buy"));
    deliver(list);
    EXPECT_TRUE(shown("buy"));
    auto& sections = *findOfType<ShopScrollView>();
    sections.scrollToTagPos(ShopDefinition::Titles::Gems, 0);
    sections.scrollTo(sections.distance() + 100);
    const float before = sections.distance();
    auto& deals = list.sales[0].subpages[0].shopItems;
    deals = std::vector(7, deals[0]);
    for (record::ShopItemMsg& deal : deals) ++deal.id;
    deliver(list);
    wait(0.2f);
    EXPECT_FALSE(shown("buy"));
    EXPECT_TRUE(toasted("OfferHasEnded"));
    EXPECT_EQ(sections.shownTag(), ShopDefinition::Titles::Gems);
    EXPECT_GT(sections.distance(), before + 100) << "the deals above are two rows higher";
}

TEST_F(ShopTest, DealsLeaveWithTheirTimeAndTheNextOnesCome) {
    record::ShopItemMsg deal = offer(Types::Gold, 30303, 10);
    deal.cdTime = 3000;
    const GC_SHOPPING_ITEMS list{{page(1, {deal}), page(5, {offer(Types::Gold, 30304, 20)})}};
    openShop(list);
    clearSent();
    wait(4);
    EXPECT_FALSE(shown("限时特卖"));
    EXPECT_EQ(sent<CG_GET_SHOPPING_ITEMS>().size(), 1u);
    deliver(list);
    wait(0.2f);
    EXPECT_TRUE(shown("限时特卖"));
}

} // namespace

// The sales packages: their countdown, their screens and what a purchase does.
#include "app/events/ShopEvents.h"
#include "app/layer/main/sales/SalesPackagesButton.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Json.h"
#include "engine/Scene.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

class SalesPackagesTest : public ClientTest {
protected:
    static constexpr int Price = 30;

    void offer(int remainTime = 600'000) {
        GetSalesPackagesInstance();
        deliver(GC_SALES_PACKAGES{.packages = {{4, Price, 60, remainTime}}});
    }
    void openScreen(bool isOwned = false) {
        deliver(GC_SALES_PACKAGE_INFO{.salesId = 4,
                                      .items = {{.id = 80003, .count = 5, .itemType = 6, .owned = isOwned},
                                                {.id = 2, .count = 100, .itemType = 2}}});
        frames(2);
    }
    size_t purchases() const { return sent<CG_BUY_SALES_PACKAGE>().size(); }
};

TEST_F(SalesPackagesTest, APackageIsPaidOnceAndClosesWhenItIsBought) {
    GameInfo::setEnableIAP(true);
    offer();
    openScreen();
    UserInfo::setUserGem(Price - 1);
    tap("buy");
    EXPECT_EQ(purchases(), 0u);
    EXPECT_TRUE(shown("NotEnoughDiamond"));
    tap("sure");
    frames(2);
    EXPECT_EQ(G_ViewManager::ViewName(), "ShopView");
    EXPECT_FALSE(shown("buy"));
    deliver(GC_SHOPPING_ITEMS{});
    G_ViewManager::Pop();

    openScreen();
    UserInfo::setUserGem(Price);
    tap("buy");
    tap("buy");
    EXPECT_EQ(purchases(), 1u);
    deliver(GC_BUY_SALES_PACKAGE{.code = 2, .salesId = 4});
    EXPECT_EQ(UserInfo::getUserGem(), Price);
    tap("buy");
    EXPECT_EQ(purchases(), 2u);

    std::vector<GC_GET_REWARD> rewards;
    const Connection hearing = EventManager::addEventListener<SHOW_REWARD>(
        [&](const SHOW_REWARD& event) { rewards.push_back(*event.reward); });
    deliver(GC_BUY_SALES_PACKAGE{.salesId = 4, .curGold = 100, .curGems = 0, .curFungible = 7});
    frames(2);
    ASSERT_EQ(rewards.size(), 1u);
    EXPECT_GT(rewards[0].boxId * rewards[0].boxType, 0) << "or nobody shows it";
    EXPECT_EQ(rewards[0].rewards.at(0).itemType, 6);
    EXPECT_EQ(UserInfo::getUserGold(), 100);
    EXPECT_FALSE(shown("buy"));
    EXPECT_TRUE(GetSalesPackagesInstance().getPackages().empty());
}

TEST_F(SalesPackagesTest, ANewListGoesOnWithTheOpenPackageUntilItIsGone) {
    constexpr int SixDays = 6 * 86'400'000;
    offer();
    openScreen();
    offer(SixDays);
    wait(1.1f);
    EXPECT_TRUE(shownPart("143:59:")) << "no offer is too long";
    deliver(GC_SALES_PACKAGES{});
    frames(2);
    EXPECT_FALSE(shown("buy")) << "it was bought, but the reply got lost";
}

TEST_F(SalesPackagesTest, WhoOwnsAPartIsAskedFirst) {
    UserInfo::setUserGem(Price);
    offer();
    openScreen(true);
    tap("buy");
    EXPECT_EQ(purchases(), 0u);
    wait(1);
    EXPECT_TRUE(shownPart("Gold Box Pieces")) << "what is owned already";
    tap("buy");
    EXPECT_EQ(purchases(), 1u);
}

TEST_F(SalesPackagesTest, EachThingHasItsOwnName) {
    constexpr int LastPackage = 5, Gold = 2;
    const Json sales = Json::readFile("data/Sales.json").value();
    for (const Json& row : sales["data"].items()) {
        const int package = row["salesId"].asInt(), item = row["itemId"].asInt();
        if (package > LastPackage) continue;
        const SalesPackagesDefine::ItemInfo* info = SalesPackagesDefine::getItemInfo(package, item);
        ASSERT_TRUE(info) << package << " " << item;
        EXPECT_TRUE(item == Gold || info->i18nId == item) << item;
        EXPECT_NE(SalesPackagesDefine::nameOf(*info), "") << item;
    }
}

TEST_F(SalesPackagesTest, ScreenAndButtonLeaveWhenTheTimeIsOver) {
    offer(3000);
    openScreen();
    std::vector<int> removed;
    const auto button = SalesPackagesButton::create(GetSalesPackagesInstance().getPackages().front());
    button->buttonId = 5;
    button->addRemoveCallFunc([&](int id) { removed.push_back(id); });
    Director::runningScene()->addChild(button);
    wait(1.5f);
    EXPECT_TRUE(shown("buy"));
    EXPECT_TRUE(removed.empty());
    wait(3);
    EXPECT_FALSE(shown("buy"));
    EXPECT_EQ(removed, std::vector{5});
}

} // namespace

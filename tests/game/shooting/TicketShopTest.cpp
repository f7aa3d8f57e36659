#include "app/layer/LoadingSign.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/ui/EditBox.h"
#include "game/shooting/ShootingExchangeDialog.h"
#include "game/shooting/ShootingShopBuyDetail.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

namespace ItemTypes = ShootingDefined::ItemTypes;
using record::RodeoShopItem;

constexpr RodeoShopItem entry(int id, int type, int itemId, int limit = -1) {
    return {.id = id, .itemType = type, .itemId = itemId, .itemNum = 50, .limit = limit, .costType = 27, .costNum = 8};
}

class TicketShopTest : public ClientTest {
protected:
    // Opens the shop with enough tickets for one purchase.
    const ShootingShopItemListVM& openShop(std::vector<RodeoShopItem> items) {
        G_ShootingVM().Open();
        deliver(GC_GET_RODEO_INFO_MESSAGE{.intergral = 8, .rodeoShops = {{.shopType = 1, .shopItems = items}}});
        wait(0.5f);
        tap("积分商店");
        frames(2);
        return *G_ShootingVM().ShopVM().GetByType(1);
    }
    void answer(const RodeoShopItem& item, const char* refusal = "") {
        deliver(GC_BUY_RODEO_SHOPITEM_MESSAGE{.errorMessage = refusal, .shopType = 1, .shopItem = item});
    }
};

TEST_F(TicketShopTest, APurchaseIsBookedOnItsOwnEntryAndOnceAlsoAfterTheRangeIsLeft) {
    const RodeoShopItem few = entry(1, ItemTypes::Gems, 1, 1), many = entry(2, ItemTypes::Gems, 1, 1);
    const auto& shop = openShop({few, many});
    UserInfo::setUserGem(100);
    G_ViewManager::Add(ShootingShopBuyDetail::Create(shop.List().at(2)));
    tap("buy");
    ASSERT_EQ(sent<CG_BUY_RODEO_SHOPITEM_MESSAGE>().size(), 1u);
    EXPECT_EQ(sent<CG_BUY_RODEO_SHOPITEM_MESSAGE>().back().id, 2);
    G_ViewManager::Pop();
    frames(2);
    answer(many);
    answer(many);
    EXPECT_FALSE(shop.List().at(1)->IsOwn());
    EXPECT_TRUE(shop.List().at(2)->IsOwn());
    EXPECT_EQ(UserInfo::getUserGem(), 150);
    EXPECT_EQ(UserInfo::IntegralTicket(), 0);
}

TEST_F(TicketShopTest, WithTooFewTicketsNothingIsSent) {
    const auto& shop = openShop({entry(1, ItemTypes::Coins, 2)});
    UserInfo::SetIntegralTicket(7);
    G_ViewManager::Add(ShootingShopBuyDetail::Create(shop.List().at(1)));
    tap("buy");
    EXPECT_TRUE(toasted("积分不足"));
    EXPECT_TRUE(sent<CG_BUY_RODEO_SHOPITEM_MESSAGE>().empty());
    EXPECT_TRUE(shown("buy"));
}

TEST_F(TicketShopTest, AClaimWaitsForItsAnswerAndALateOneStillCloses) {
    const RodeoShopItem prize = entry(1, ItemTypes::Virtual, 1);
    const auto& shop = openShop({prize});
    G_ViewManager::Add(ShootingExchangeDialog::Create(shop.List().at(1)));
    const auto write = [&](const char* field, const char* text) { static_cast<EditBox*>(find(field))->setText(text); };
    tap("submit");
    EXPECT_TRUE(toasted("至少填写一种联系方式"));
    for (const char* wrong : {"12345678901", "1381234567", "138123456789", "+8613812345678", "138 1234567"}) {
        write("phone", wrong);
        tap("submit");
        EXPECT_TRUE(shown("格式错误")) << wrong;
    }
    write("phone", "13812345678");
    write("wechat", "x");
    tap("submit");
    tap("sure");
    EXPECT_TRUE(LoadingSign::isShown());
    answer(prize, "RangeSoldOut");
    EXPECT_FALSE(LoadingSign::isShown());
    frames(2);
    tap("sure");
    wait(11);
    EXPECT_FALSE(LoadingSign::isShown());
    EXPECT_TRUE(shown("sure"));
    ASSERT_EQ(sent<CG_BUY_RODEO_SHOPITEM_MESSAGE>().size(), 2u);
    EXPECT_EQ(sent<CG_BUY_RODEO_SHOPITEM_MESSAGE>().back().phoneNum, "13812345678");
    answer(prize);
    frames(2);
    EXPECT_FALSE(shown("sure"));
}

} // namespace

// The first generation's buy dialogs: which currency pays, and what happens when it is short.
#include "app/dialog/BuyDialog.h"
#include "app/dialog/BuyNumberDialog.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"

namespace {

using BuyDialogs = ClientTest;

TEST_F(BuyDialogs, EachCurrencyIsCheckedAgainstItsOwnPrice) {
    UserInfo::setUserGold(100);
    UserInfo::setUserGem(20);
    UserInfo::setUserFungible(30);
    open<BuyDialog>(
        {BuyItem{.id = 7, .itemId = 2, .name = "gold", .goldPrice = 101, .diamondPrice = 20, .fungiblePrice = 50}});
    tap("price_2");
    EXPECT_TRUE(shown("NotEnoughGold"));
    tap("cancel");
    EXPECT_TRUE(sent().empty());

    tap("price_1");
    tap("price_1");
    ASSERT_EQ(sent<CG_BUY_ITEM>().size(), 1u);
    EXPECT_EQ(sent<CG_BUY_ITEM>()[0].id, 7);
    deliver(GC_BUY_ITEM{.id = 7, .errCode = 9, .errMsg = "NotEnoughGems"});

    tap("price_8");
    EXPECT_TRUE(shownPart("20")) << "gems for the missing tokens";
    tap("sure");
    EXPECT_EQ(sent<CG_BUY_ITEM_WITH_GEMS>().size(), 1u);
}

TEST_F(BuyDialogs, TheCountAndTheCurrencyThatIsThereMakeThePrice) {
    const BuyItem gemItem{.id = 7, .itemId = 2, .name = "gold", .diamondPrice = 30, .perBuyNumber = 5};
    open<BuyNumberDialog>({gemItem});
    for (int i = 0; i < 9; ++i) tap("add");
    EXPECT_TRUE(shown("150"));
    tap("subtract");
    EXPECT_TRUE(shown("120"));
    tap("sure");
    EXPECT_EQ(sent<CG_BUY_ITEM>().at(0).number, 4);
    deliver(GC_BUY_ITEM{.id = 7, .errCode = 9, .errMsg = "NotEnoughGems"});
    tap("cancel");
    frames(30);

    BuyItem single = gemItem;
    single.perBuyNumber = 1;
    open<BuyNumberDialog>({single});
    EXPECT_TRUE(shown("30"));
}

} // namespace

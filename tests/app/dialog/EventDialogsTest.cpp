#include "app/dialog/FortuneCatDialog.h"
#include "app/dialog/HalloweenSellPackageDialog.h"
#include "app/dialog/SeasonSaleDialog.h"
#include "app/events/ShopEvents.h"
#include "app/layer/promotion/PromotionWinterLayer.h"
#include "app/manager/data/DataManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int64_t Hour = 3600, Day = 24 * Hour;

class EventDialogsTest : public ClientTest {
protected:
    static int64_t in(int64_t seconds) { return (Clock::nowSeconds() + seconds) * 1000; }

    void openPackages(int64_t secondsLeft) {
        DataManager::setActivityEndTime(HalloweenSellPackageDialog::ActivityId, in(secondsLeft));
        open<HalloweenSellPackageDialog>(packages({10017}));
        wait(0.1f);
    }
    static std::vector<record::PackageShopItem> packages(std::vector<int> owned) {
        return {{.id = 1, .price = 120, .basePrice = 240, .packageItems = {10017, 100003}, .owned = std::move(owned)},
                {.id = 2, .price = 90, .basePrice = 180, .packageItems = {10103}}};
    }
};

TEST_F(EventDialogsTest, APackageIsPaidOnceAndThenShowsAsOwned) {
    UserInfo::setUserGem(200);
    openPackages(Day);
    tap("buy1");
    tap("buy1");
    tap("buy2");
    ASSERT_EQ(sent<CG_BUY_EVENT_PACKAGE>().size(), 1u);
    deliver(GC_BUY_EVENT_PACKAGE{80});
    EXPECT_EQ(UserInfo::getUserGem(), 80);
    EXPECT_EQ(sent<CG_EVENT_PACKAGE_INFO>().size(), 1u);
    deliver(GC_EVENT_PACKAGE_INFO{packages({10017, 100003})});
    EXPECT_FALSE(shown("buy1"));
    EXPECT_TRUE(shown("已拥有"));
    tap("buy2");
    deliver(GC_BUY_EVENT_PACKAGE{80});
    EXPECT_TRUE(toasted("NotEnoughGems"));
}

TEST_F(EventDialogsTest, TheSaleCountsHoursAcrossMonthsAndEndsByItself) {
    const auto& buttons = heard<HALLOWEEN_BTN>();
    openPackages(40 * Day + 3 * Hour + 60);
    EXPECT_TRUE(shown("963h"));
    Clock::advance(static_cast<double>(40 * Day + 3 * Hour));
    wait(1);
    EXPECT_TRUE(shownPart("s"));
    wait(61);
    EXPECT_FALSE(shown("buy1"));
    ASSERT_EQ(buttons.size(), 1u);
    EXPECT_FALSE(buttons[0].visible);
}

TEST_F(EventDialogsTest, TheCatCountsDownWithinTwoDaysAndAnEndedEventCloses) {
    for (const auto& [left, time] : {std::pair(49 * Hour + 5, ""), std::pair(48 * Hour + 5, "48h")}) {
        auto* dialog = open<FortuneCatDialog>({in(left)});
        wait(0.1f);
        EXPECT_EQ(shownPart("h") && shown("48h"), *time != 0) << left;
        DialogManager::closeDialog(dialog);
    }
    open<FortuneCatDialog>({in(-300)});
    wait(0.1f);
    EXPECT_FALSE(shown("go"));
}

TEST_F(EventDialogsTest, TheWinterGreetingComesOnceADayAndTellsWhenItHasGone) {
    int completed = 0;
    const auto greet = [&] { PromotionWinterLayer::create([&completed] { ++completed; }); };
    greet();
    wait(0.5f);
    EXPECT_EQ(completed, 0);
    tapAt(Director::center());
    tapAt(Director::center());
    wait(0.5f);
    EXPECT_EQ(completed, 1);
    greet();
    EXPECT_EQ(completed, 2);
}

TEST_F(EventDialogsTest, TheSeasonsTicketIsOfferedOverItsPage) {
    G_ViewManager::SetMainView(*show(Node::create()));
    DialogManager::openDialog<SeasonSaleDialog>();
    wait(1);
    tap("season");
    wait(1);
    EXPECT_EQ(G_ViewManager::ViewName(), "SeasonMainLayer");
    EXPECT_TRUE(shown("SeasonTicketHelp"));
    EXPECT_FALSE(findOfType<SeasonSaleDialog>());
}

} // namespace

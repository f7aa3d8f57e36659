#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/data/WeaponManager.h"
#include "app/layer/weapon/view/RankEmblem.h"
#include "app/layer/weapon/view/RankProgressBar.h"
#include "app/layer/weapon/view/WeaponCupsBar.h"
#include "app/layer/weapon/view/WeaponMainView.h"
#include "app/layer/weapon/view/WeaponPowerBar.h"
#include "app/layer/weapon/view/WeaponSkinList.h"
#include "app/layer/weapon/vm/WeaponCellListVM.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/main/ViewManager.h"
#include "game/utility/SceneRoots.h"
#include "tests/support/ClientTest.h"

namespace {

// Of the packaged table: the first can be upgraded, the second lacks energy.
constexpr int Plunger = 10009, Bubbles = 10010;

class WeaponViewsTest : public ClientTest {
protected:
    WeaponViewsTest() {
        G_Utility::SetGameScene(&scene());
        G_ViewManager::SetMainView(*show(Node::create()));
    }

    float fill() const { return find("fill") ? find("fill")->width() : 0; }
    void openDetails(std::string_view weapon) {
        WeaponMainView::Create();
        wait(0.5f);
        tap(weapon);
        wait(0.5f);
    }
};

TEST_F(WeaponViewsTest, TheCupsBarFillsBetweenTheBoundsOfItsGrade) {
    const auto bar = show(WeaponCupsBar::Create(), {.at = Vec2{300, 300}});
    const struct {
        int cups, min, max;
        float width;
    } cases[] = {{5, 0, 10, 150}, {1, 0, 300, 7}, {0, 0, 10, 0}, {12, 0, 10, 300}, {4, 4, 4, 300}};
    for (const auto& [cups, min, max, width] : cases) {
        bar->SetCups(cups, min, max);
        EXPECT_EQ(fill(), width) << cups;
        EXPECT_TRUE(shown(fmt::format("{}/{}", cups, max)));
    }
}

TEST_F(WeaponViewsTest, CupsThatLeaveTheGradeMoveTheEmblemToTheRankTheyReach) {
    const auto bar = show(RankProgressBar::CreateByWidth(200), {.at = Vec2{300, 300}});
    const auto* emblem = findOfType<RankEmblem>();
    bar->SetData(4, 8, 0, 10);
    EXPECT_TRUE(shown("#main_honor_icon_1.png"));
    bar->RunCupsTo(6, 12, 10, 20);
    wait(0.35f);
    EXPECT_EQ(fill(), 200);
    wait(2.2f);
    EXPECT_EQ(emblem->Rank(), 6);
    EXPECT_TRUE(shown("#main_honor_icon_2.png"));
    EXPECT_TRUE(shown("12/20"));
    EXPECT_NEAR(fill(), 40, 0.1);

    bar->RunCupsTo(4, 8, 0, 10);
    wait(2.6f);
    EXPECT_EQ(emblem->Rank(), 4);
    EXPECT_NEAR(fill(), 160, 0.1);

    bar->RunCupsTo(4, 45, 30, -1);
    wait(0.5f);
    EXPECT_EQ(fill(), 200);
    EXPECT_TRUE(shown("45"));
    EXPECT_EQ(emblem->Rank(), 4);
}

TEST_F(WeaponViewsTest, TheEnergyBarOffersTheUpgradeOnceTheEnergySuffices) {
    const auto bar = show(WeaponPowerBar::Create(), {.at = Vec2{300, 300}});
    bar->SetPower(12, 40);
    EXPECT_NEAR(fill(), 80.1, 0.01);
    EXPECT_TRUE(shown("12/40"));
    bar->SetPower(55, 40);
    EXPECT_TRUE(shown("升级"));
    bar->SetValues(20, 40);
    EXPECT_FALSE(shown("升级"));
    bar->AddPower(30);
    wait(1);
    EXPECT_TRUE(shown("50/40"));
    EXPECT_EQ(fill(), 267);

    // A weapon at its top level needs nothing more.
    for (const auto& set : {&WeaponPowerBar::SetPower, &WeaponPowerBar::SetValues}) {
        ((*bar).*set)(-30, 0);
        EXPECT_EQ(fill(), 267);
        bar->AddPower(20);
        EXPECT_EQ(fill(), 267);
        EXPECT_FALSE(shownPart("/"));
    }
}

TEST_F(WeaponViewsTest, AWeaponIsUpgradedFromItsDetails) {
    UserInfo::setUserGold(10);
    openDetails("Plunger Gun");
    EXPECT_EQ(G_ViewManager::ViewName(), "WeaponDetailsView");
    tap("upgrade");
    tap("upgradeBuy");
    wait(0.5f);
    EXPECT_TRUE(shown("金币数量不足,是否前去购买金币？"));
    tap("sure");
    wait(0.5f);
    EXPECT_EQ(G_ViewManager::ViewName(), "ShopView");
    deliver(GC_SHOPPING_ITEMS{});
    G_ViewManager::Pop();

    UserInfo::setUserGold(9000);
    tap("upgradeBuy");
    tap("upgradeBuy");
    ASSERT_EQ(sent<CG_WEAPON_LEVEL_UP>().size(), 1u);
    deliver(GC_WEAPON_LEVEL_UP{.msg = "NotEnoughGold", .weaponId = Plunger});
    EXPECT_TRUE(shown("upgradeBuy"));
    tap("upgradeBuy");
    ASSERT_EQ(sent<CG_WEAPON_LEVEL_UP>().size(), 2u);
    deliver(GC_WEAPON_LEVEL_UP{.weaponId = Plunger, .level = 8, .gold = 4200});
    wait(1.2f);
    EXPECT_FALSE(shown("upgradeBuy"));
    EXPECT_FALSE(shown("upgrade"));
    EXPECT_TRUE(shown("已满级"));

    press(Key::Back);
    EXPECT_EQ(G_ViewManager::ViewName(), "WeaponMainView");
    EXPECT_FALSE(GetWeaponModuleInstance().NextPropVM());
}

TEST_F(WeaponViewsTest, WithoutEnergyNothingIsSent) {
    openDetails("Bubble Blaster");
    tap("upgrade");
    tap("upgradeBuy");
    EXPECT_TRUE(toasted("能量不足,请从宝箱或商城中获取"));
    EXPECT_TRUE(sent<CG_WEAPON_LEVEL_UP>().empty());
    press(Key::Back);
    EXPECT_FALSE(shown("upgradeBuy"));
    EXPECT_EQ(G_ViewManager::ViewName(), "WeaponDetailsView");
}

TEST_F(WeaponViewsTest, AWeaponThatIsNotOwnedSaysWhereItComesFromAndIsUsedOnTrialAlone) {
    constexpr int BurstRifle = 10004, Shotgun = 10005, Slingshot = 10016;
    const auto open = [&](int id) {
        G_ViewManager::PopToRoot();
        WeaponMainView::OpenDetailsOf(id);
        wait(0.5f);
    };
    const std::pair<int, const char*> ways[] = {{BurstRifle, "Yours at level 3, or from boxes and the shop"},
                                                {Shotgun, "Unlocks at 1285 trophies on the Trophy Road, or at level 5"},
                                                {Slingshot, "Found in boxes and in the shop"}};
    for (const auto& [id, way] : ways) {
        open(id);
        EXPECT_TRUE(shown(way)) << id;
        EXPECT_FALSE(shown("use")) << id;
    }
    WeaponManager::noteExperience({.weaponId = Slingshot, .limitTime = 60});
    open(Slingshot);
    EXPECT_TRUE(shown("use"));
}

TEST_F(WeaponViewsTest, TheStageTurnsToASkinAndItsButtonIsAboutTheOneInFront) {
    UserInfo::setUserGem(39);
    openDetails("Bubble Blaster");
    auto& stage = *findOfType<WeaponSkinList>();
    tap("use");
    EXPECT_EQ(sentNames(), (Names{"CG_EQUIP_WEAPON", "CG_SETUP_WEAPON_SKIN"}));
    deliver(GC_EQUIP_WEAPON{.weaponId = Bubbles});
    deliver(GC_SETUP_WEAPON_SKIN{.weaponId = Bubbles, .skin = Bubbles});
    EXPECT_TRUE(shown("using"));

    tap("left");
    wait(0.4f);
    tap("buy");
    wait(0.5f);
    tap("cancel");
    EXPECT_TRUE(sent<CG_BUY_WEAPON_SKIN>().empty());
    UserInfo::setUserGem(40);
    tap("buy");
    deliver(GC_BUY_WEAPON_SKIN{.weaponId = Bubbles, .skin = Bubbles + 100, .gems = 0});
    EXPECT_TRUE(shown("use"));

    stage.GoSkin(Bubbles + 300);
    wait(1.5f);
    EXPECT_TRUE(shown("Level 6 unlocks it"));
    stage.GoSkin(99);
    wait(0.5f);
    EXPECT_TRUE(shown("Level 6 unlocks it"));

    // Two drags turn the stage back to the skin that was in front at first.
    const Vec2 middle = stage.toWorld(Vec2{0, 60});
    drag(middle, middle + Vec2{14, 0});
    wait(0.4f);
    EXPECT_TRUE(shown("Level 6 unlocks it"));
    drag(middle, middle - Vec2{40, 0});
    wait(0.4f);
    EXPECT_TRUE(shown("using"));
}

} // namespace

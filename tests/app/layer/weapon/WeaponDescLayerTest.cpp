#include "app/layer/weapon/view/WeaponDescLayer.h"

#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/main/ViewManager.h"
#include "tests/support/ClientTest.h"

namespace {

class WeaponDescLayerTest : public ClientTest {
protected:
    // From the packaged table: an owned gun, one that can be had, and one that level 5 unlocks.
    static constexpr int Rifle = 10002, Crossbow = 10008, Shotgun = 10005;

    WeaponDescLayerTest() {
        UserInfo::setLevel(4);
        UserInfo::setEquipWeaponId(Rifle);
        G_ViewManager::SetMainView(*show(Node::create()));
        show(std::make_shared<WeaponDescLayer>());
        frames(2);
    }

    static std::string cell(int id) { return fmt::format("weapon{}", id); }
    const Node* marked() const {
        const Node* mark = find("#weapon_selected.png");
        return mark ? mark->parent() : nullptr;
    }
    bool isMarked(int id) const { return marked() && marked()->isBelow(*find(cell(id))); }
};

TEST_F(WeaponDescLayerTest, OnlyUnlockedWeaponsLeadToTheirDetails) {
    tap(cell(Shotgun));
    EXPECT_TRUE(toasted({"weapon_open_in_level", {5}}));
    EXPECT_EQ(G_ViewManager::ViewName(), "");
    tap(cell(Crossbow));
    EXPECT_EQ(G_ViewManager::ViewName(), "WeaponDetailsView");
}

TEST_F(WeaponDescLayerTest, FollowsWhatTheServerGrantsAndNothingElse) {
    EXPECT_TRUE(isMarked(Rifle));
    deliver(GC_EQUIP_WEAPON{"NotOwned", Crossbow});
    EXPECT_TRUE(isMarked(Rifle));
    deliver(GC_EQUIP_WEAPON{"", Crossbow});
    EXPECT_TRUE(isMarked(Crossbow));

    EXPECT_TRUE(shown("Lv 2")) << "the rifle's";
    deliver(GC_WEAPON_LEVEL_UP{.msg = "NotEnoughGold", .weaponId = Rifle, .level = 3});
    EXPECT_FALSE(toasted("升级成功"));
    EXPECT_TRUE(shown("Lv 2"));
    deliver(GC_WEAPON_LEVEL_UP{.weaponId = Rifle, .level = 2});
    EXPECT_FALSE(toasted("升级成功")) << "no news";
    deliver(GC_WEAPON_LEVEL_UP{.weaponId = Rifle, .level = 3});
    EXPECT_TRUE(toasted("升级成功"));
    EXPECT_FALSE(shown("Lv 2"));
    deliver(GC_WEAPON_LEVEL_UP{.weaponId = Crossbow, .level = 1});
    EXPECT_TRUE(toasted("PurchaseSuccessful"));
}

} // namespace

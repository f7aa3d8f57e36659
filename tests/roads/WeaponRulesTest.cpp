#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/rodeo/RodeoMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "engine/Find.h"
#include "server/rules/Guns.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

using WeaponRules = RulesTest;

// From the weapon table: a gun with the energy for its last level, one at level 3, and one that isn't owned.
constexpr int Plunger = 10009, Bubbles = 10010, Laser = 10019;

TEST_F(WeaponRules, ALevelCostsEnergyAndGoldAndAllIsThereAtTheNextLogin) {
    Caller& caller = visitor("phone");
    playerOf(caller).account.info.gold = 5000;
    playerOf(caller).account.info.gems = 45;
    const auto level = ask<GC_WEAPON_LEVEL_UP>(caller, CG_WEAPON_LEVEL_UP{Plunger});
    EXPECT_EQ(level.msg, "");
    EXPECT_EQ(std::tuple(level.level, level.gold), std::tuple(8, 200));
    EXPECT_EQ(ask<GC_BUY_WEAPON_SKIN>(caller, CG_BUY_WEAPON_SKIN{Bubbles + 100, Bubbles}).gems, 5);
    EXPECT_EQ(ask<GC_EQUIP_WEAPON>(caller, CG_EQUIP_WEAPON{Bubbles}).msg, "");
    // The second request changes nothing, so it doesn't count for the task.
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(ask<GC_SETUP_WEAPON_SKIN>(caller, CG_SETUP_WEAPON_SKIN{Bubbles, Bubbles + 100}).msg, "");
    EXPECT_EQ(playerOf(caller).account.tasks.deeds.at(static_cast<size_t>(Deed::GunSkin)), 1);

    restartServer();
    Caller& again = stranger();
    again.logIn("phone");
    wait();
    const auto told = again.heard<GC_WEAPON_LEVEL_UP>();
    const auto* plunger = findIn(told, Plunger, &GC_WEAPON_LEVEL_UP::weaponId);
    ASSERT_TRUE(plunger);
    EXPECT_EQ(plunger->level, 8);
    EXPECT_EQ(only<GC_BUY_WEAPON_SKIN>(again).skin, Bubbles + 100);
    EXPECT_EQ(only<GC_EQUIP_WEAPON>(again).weaponId, Bubbles);
    EXPECT_EQ(only<GC_SETUP_WEAPON_SKIN>(again).skin, Bubbles + 100);
    // The first generation's lobby is known by this request.
    again.send(CG_GET_USER_ADDITION{});
    EXPECT_EQ(ask<GC_ACCEPT_FRIEND_INFO>(again, CG_TEAM_STATE{}).partnerInfos.front().weaponId, Bubbles + 100);
}

TEST_F(WeaponRules, AGunIsSaidToComeFromTheRangeIfItDoes) {
    const auto range = ask<GC_GET_RODEO_INFO_MESSAGE>(visitor("phone"), CG_GET_RODEO_INFO_MESSAGE{});
    std::set<int> sold;
    for (const record::RodeoShop& shop : range.rodeoShops)
        for (const record::RodeoShopItem& item : shop.shopItems) sold.insert(item.itemId);
    for (const auto& [id, row] : tables().weapons)
        EXPECT_EQ(row.unlockType == WeaponRow::FromArena, sold.contains(id)) << id;
}

TEST_F(WeaponRules, RefusesWhatThePlayerLacks) {
    Caller& caller = visitor("phone");
    Account& account = playerOf(caller).account;
    const auto levelRefusal = [&](int id) { return ask<GC_WEAPON_LEVEL_UP>(caller, CG_WEAPON_LEVEL_UP{id}).msg; };
    EXPECT_EQ(levelRefusal(Laser), "NotOwned");
    EXPECT_EQ(levelRefusal(99), "NotOwned");
    EXPECT_EQ(levelRefusal(Bubbles), "NotEnoughEnergy");
    EXPECT_EQ(levelRefusal(Plunger), "NotEnoughGold");
    account.info.gold = 9000;
    const auto wantsEnergy = [&](int id) { return std::ranges::count(Guns::upgradable(account), id) == 1; };
    EXPECT_TRUE(wantsEnergy(Bubbles));
    EXPECT_FALSE(wantsEnergy(Plunger)) << "it has all for its last level";
    EXPECT_EQ(levelRefusal(Plunger), "");
    EXPECT_EQ(levelRefusal(Plunger), "WeaponTopLevel");
    EXPECT_FALSE(wantsEnergy(Plunger));

    const auto skinRefusal = [&](int skin) {
        return ask<GC_BUY_WEAPON_SKIN>(caller, CG_BUY_WEAPON_SKIN{skin, Bubbles}).msg;
    };
    account.info.gems = 39;
    EXPECT_EQ(skinRefusal(Bubbles + 100), "NotEnoughGems");
    EXPECT_EQ(skinRefusal(Bubbles + 300), "InvalidRequest");
    EXPECT_EQ(skinRefusal(Bubbles), "AlreadyOwned");
    EXPECT_EQ(ask<GC_EQUIP_WEAPON>(caller, CG_EQUIP_WEAPON{Laser}).msg, "NotOwned");
    EXPECT_EQ(ask<GC_SETUP_WEAPON_SKIN>(caller, CG_SETUP_WEAPON_SKIN{Bubbles, Bubbles + 300}).msg, "NotOwned");
    EXPECT_EQ(account.info.gems, 39);
}

} // namespace

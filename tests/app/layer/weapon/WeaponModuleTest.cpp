#include "app/layer/weapon/WeaponModule.h"

#include "app/events/InventoryEvents.h"
#include "app/layer/weapon/WeaponDefined.h"
#include "app/layer/weapon/vm/WeaponCellListVM.h"
#include "app/layer/weapon/vm/WeaponPropVM.h"
#include "app/layer/weapon/vm/WeaponSkinListVM.h"
#include "app/layer/weapon/vm/WeaponUpgradeVM.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int Shotgun = 10005, Crossbow = 10008, Pistol = 10002, Pan = 10001;

WeaponRow weapon(int id, int level, int quality) {
    WeaponRow row{.id = id, .level = level, .quality = quality, .energy = 100};
    row.weaponGrade = {0, 10, 1, 3};
    row.weaponLevels = {{.level = 1, .maxPower = 5, .buffs = "7500"},
                        {.level = 2, .unlockEnergy = 30, .unlockGold = 50, .buffs = "7500,7510"},
                        {.level = 3, .unlockEnergy = 60, .unlockGold = 90, .buffs = "7500,7511"}};
    row.skinList = {{id, true, WeaponSkinRow::ByGems, 0},
                    {id + 100, false, WeaponSkinRow::ByGems, 50},
                    {id + 200, false, WeaponSkinRow::ByLevel, 3}};
    return row;
}

class WeaponModuleTest : public ClientTest {
protected:
    WeaponModuleTest() {
        DataManager::setWeaponTable(
            {weapon(Pan, 1, 1), weapon(Shotgun, 1, 3), weapon(Crossbow, 0, 6), weapon(Pistol, 2, 3)});
        module().Load();
        UserInfo::setUserGem(70);
        UserInfo::setUserGold(1000);
    }

    static WeaponModule& module() { return GetWeaponModuleInstance(); }
    static const WeaponCellInfo& cell(int id) { return module().GetWeaponVM(id)->Info(); }
    std::vector<int> order() const {
        std::vector<int> ids;
        for (const auto& entry : module().CellListVM().List()) ids.push_back(entry->Id());
        return ids;
    }
    int toasts() const { return static_cast<int>(findAll("ToastNode").size()); }
};

TEST_F(WeaponModuleTest, NamesTheSheetOfEachPicture) {
    const std::pair<int, int> sheets[] = {{10002, 1},  {10020, 1},  {10001, 2},  {10100, 2}, {10102, 20},
                                          {10116, 20}, {10101, 21}, {10200, 21}, {10208, 3}, {10201, 4},
                                          {10300, 4},  {10320, 5},  {10301, 6}};
    for (const auto& [id, sheet] : sheets)
        EXPECT_EQ(WeaponModule::GetAtlasName(id), fmt::format("spine/mainPlayer/weapon_spine_main_{}", sheet)) << id;
}

TEST_F(WeaponModuleTest, ListsOwnedAndRareWeaponsFirstAndTiesTheNeighbours) {
    EXPECT_EQ(order(), (std::vector{Shotgun, Pistol, Crossbow}));
    EXPECT_EQ(module().CellListVM().OwnedCount(), 2);
    EXPECT_EQ(module().UpgradeWeaponCount(), 2);
    EXPECT_FALSE(module().GetWeaponVM(Pan));
    EXPECT_FALSE(module().CreatePropVM(99));

    EXPECT_FALSE(module().CreatePropVM(Shotgun)->Info().showLeft);
    EXPECT_EQ(module().NextPropVM()->Id(), Pistol);
    EXPECT_EQ(module().NextPropVM()->Id(), Crossbow);
    EXPECT_FALSE(module().NextPropVM());
    EXPECT_EQ(module().LastPropVM()->Id(), Pistol);
}

TEST_F(WeaponModuleTest, AWonWeaponIsNewUntilItIsLookedAtAndKeepsItsLevelWhenWonAgain) {
    module().GetNewWeapon(Crossbow);
    EXPECT_EQ(order().front(), Crossbow);
    EXPECT_EQ(module().NewWeaponCount(), 1);
    module().CreatePropVM(Crossbow);
    EXPECT_EQ(module().NewWeaponCount(), 0);

    module().GetNewWeapon(Pistol);
    EXPECT_EQ(cell(Pistol).level, 2);
}

TEST_F(WeaponModuleTest, ALevelIsPaidOnceAndUnlocksItsSkin) {
    const auto prop = module().CreatePropVM(Pistol);
    const auto upgrade = module().CreateUpgradeVM(Pistol);
    const auto& unlocked = heard<UNLOCK_NEW_SKIN>();
    module().SendUpgrade();
    module().SendUpgrade();
    EXPECT_EQ(sent<CG_WEAPON_LEVEL_UP>().size(), 1u);

    const GC_WEAPON_LEVEL_UP reply{
        .weaponId = Pistol, .level = 3, .energy = 40, .gold = 910, .gems = 70, .unlockSkinId = {Pistol + 200}};
    deliver(reply);
    EXPECT_EQ(UserInfo::getUserGold(), 910);
    EXPECT_EQ(cell(Pistol).nowPower, 40);
    EXPECT_TRUE(cell(Pistol).isMax);
    EXPECT_EQ(prop->Info().lv, 3);
    EXPECT_TRUE(upgrade->Info().isMax);
    EXPECT_TRUE(prop->SkinVM()->GetSkin(Pistol + 200)->Info().owned);
    EXPECT_EQ(unlocked.size(), 1u);
    EXPECT_EQ(toasts(), 1);

    deliver(reply);
    EXPECT_EQ(cell(Pistol).nowPower, 40);
}

TEST_F(WeaponModuleTest, AReplyLeavesTheWeaponAloneThatWasOpenedMeanwhile) {
    module().CreatePropVM(Pistol);
    module().SendUpgrade();
    const auto other = module().CreatePropVM(Shotgun);
    const auto upgrade = module().CreateUpgradeVM(Shotgun);
    const auto& unlocked = heard<UNLOCK_NEW_SKIN>();
    deliver(GC_WEAPON_LEVEL_UP{.weaponId = Pistol, .level = 3, .unlockSkinId = {Pistol + 200}});
    EXPECT_EQ(cell(Pistol).level, 3);
    EXPECT_EQ(other->Info().lv, 1);
    EXPECT_EQ(upgrade->Info().nextLv->lv, 2);
    EXPECT_TRUE(unlocked.empty());
}

TEST_F(WeaponModuleTest, TheCarriedWeaponIsShownWithItsSkinAndLevel) {
    const auto& shown = heard<UPDATE_SELF_MEMBER_SHOW>();
    const auto prop = module().CreatePropVM(Shotgun);
    EXPECT_FALSE(prop->Info().isEquiped);
    deliver(GC_EQUIP_WEAPON{.weaponId = Shotgun});
    EXPECT_TRUE(prop->Info().isEquiped);
    deliver(GC_SETUP_WEAPON_SKIN{.weaponId = Shotgun, .skin = Shotgun + 100});
    deliver(GC_SETUP_WEAPON_SKIN{.weaponId = Pistol, .skin = Pistol + 200});
    EXPECT_EQ(UserInfo::getEquipWeaponId(), Shotgun + 100);
    EXPECT_EQ(module().GetEquipWeapon()->id, Shotgun);
    EXPECT_EQ(cell(Pistol).skinId, Pistol + 200);
    EXPECT_EQ(shown.size(), 2u);
    EXPECT_EQ(module().CreatePropVM(Shotgun)->SkinVM()->List().at(1)->SkinId(), Shotgun + 100);
    deliver(GC_WEAPON_LEVEL_UP{.weaponId = Shotgun, .level = 2});
    ASSERT_EQ(shown.size(), 3u);
    EXPECT_EQ(std::pair(shown[2].weaponId.value_or(0), shown[2].weaponLevel), std::pair(Shotgun + 100, 2));
}

TEST_F(WeaponModuleTest, ARefusalIsToldOnceAndChangesNothing) {
    const auto prop = module().CreatePropVM(Pistol);
    const int carried = UserInfo::getEquipWeaponId();
    const std::vector<std::vector<AnyMessage>> refusals{
        {GC_WEAPON_LEVEL_UP{.msg = "NotOwned", .weaponId = Pistol, .level = 3}},
        {GC_BUY_WEAPON_SKIN{.msg = "NotOwned", .weaponId = Pistol, .skin = Pistol + 100}},
        {GC_EQUIP_WEAPON{"NotOwned", Pistol}, GC_SETUP_WEAPON_SKIN{"NotOwned", Pistol, Pistol + 100}},
        {GC_SETUP_WEAPON_SKIN{"NotOwned", Pistol, Pistol + 100}}};
    for (const auto& replies : refusals) {
        for (const AnyMessage& reply : replies) deliver(reply);
        wait(0.3f);
        EXPECT_EQ(toasts(), 1) << replies.front().name();
        wait(3);
    }
    EXPECT_EQ(UserInfo::getUserGold(), 1000);
    EXPECT_EQ(UserInfo::getUserGem(), 70);
    EXPECT_EQ(UserInfo::getEquipWeaponId(), carried);
    EXPECT_EQ(prop->Info().lv, 2);
    EXPECT_EQ(cell(Pistol).skinId, Pistol);
    EXPECT_FALSE(prop->SkinVM()->GetSkin(Pistol + 100)->Info().owned);
}

TEST_F(WeaponModuleTest, ARefusalThatNamesNothingEndsTheWait) {
    module().CreatePropVM(Pistol);
    const auto isWaiting = [] {
        return AskServer::isAwaited(GC_EQUIP_WEAPON::Name) || AskServer::isAwaited(GC_WEAPON_LEVEL_UP::Name) ||
               AskServer::isAwaited(GC_BUY_WEAPON_SKIN::Name);
    };
    const auto refuse = [&, this](const AnyMessage& reply) {
        EXPECT_TRUE(isWaiting()) << reply.name();
        deliver(reply);
        EXPECT_FALSE(isWaiting()) << reply.name();
    };
    module().SendEquip();
    refuse(GC_EQUIP_WEAPON{"NotOwned"});
    module().SendUpgrade();
    refuse(GC_WEAPON_LEVEL_UP{.msg = "NotOwned"});
    module().SendBuySkin(Pistol, Pistol + 100);
    refuse(GC_BUY_WEAPON_SKIN{.msg = "NotOwned"});

    module().SendEquip();
    deliver(GC_EQUIP_WEAPON{.weaponId = Pistol + 200});
    EXPECT_FALSE(isWaiting()) << "the skin that it wears names it, too";
}

TEST_F(WeaponModuleTest, AGradeHoldsAsLongAsTheTrophiesLieWithinIt) {
    module().SetWeaponCupInfo({Shotgun, 30, 20, 60, 7, 9});
    const auto rankAt = [this](int cups) {
        deliver(GC_WEAPON_LEVEL_UP{.weaponId = Shotgun, .level = 1, .cup = cups});
        return module().GetWeaponCupsInfo(Shotgun)->rank;
    };
    EXPECT_EQ(rankAt(59), 9);
    EXPECT_EQ(rankAt(60), 3);
    module().SetWeaponCupInfo({Shotgun, 700, 500, -1, 3, 99});
    EXPECT_EQ(rankAt(9000), 99);
}

TEST_F(WeaponModuleTest, ASkinIsAskedForOnlyWithEnoughGems) {
    const auto skin = module().CreatePropVM(Shotgun)->SkinVM()->GetSkin(Shotgun + 100);
    UserInfo::setUserGem(49);
    EXPECT_FALSE(skin->SendBuy());
    EXPECT_TRUE(sent<CG_BUY_WEAPON_SKIN>().empty());
    UserInfo::setUserGem(50);
    EXPECT_TRUE(skin->SendBuy());
    deliver(GC_BUY_WEAPON_SKIN{.weaponId = Shotgun, .skin = Shotgun + 100});
    EXPECT_TRUE(skin->Info().owned);
    EXPECT_EQ(UserInfo::getUserGem(), 0);
}

TEST_F(WeaponModuleTest, AnUpgradeShowsOnlyTheTraitsThatChange) {
    const WeaponUpgradeInfo& info = module().CreateUpgradeVM(Pistol)->Info();
    ASSERT_EQ(info.nowLv.buffs.size(), 1u);
    ASSERT_EQ(info.nextLv->buffs.size(), 1u);
    EXPECT_EQ(info.nowLv.buffs[0].id, 7510);
    EXPECT_EQ(info.nextLv->buffs[0].id, 7511);
    EXPECT_EQ(std::tuple(info.price, info.upgradePower, info.nowPower), std::tuple(90, 60, 100));
}

TEST_F(WeaponModuleTest, EnergyFromElsewhereCountsTowardsTheNextLevels) {
    const auto& checks = heard<CHECK_WEAPON_RED>();
    module().AddWeaponPower(Shotgun, -80);
    EXPECT_EQ(module().GetWeaponVM(Shotgun)->ToLevel(0), 1);
    EXPECT_EQ(module().GetWeaponVM(Shotgun)->ToLevel(10), 2);
    EXPECT_EQ(module().GetWeaponVM(Shotgun)->ToLevel(70), 3);
    EXPECT_EQ(module().UpgradeWeaponCount(), 1);
    EXPECT_EQ(module().GetWeaponInfo(Crossbow)->upgradePower, 30);
    EXPECT_EQ(checks.size(), 1u);
    deliver(GC_WEAPON_LEVEL_UP{.weaponId = Shotgun, .level = module().GetWeaponVM(Shotgun)->Info().level});
    EXPECT_EQ(checks.size(), 2u) << "the server reports the energy after a lost reply";
    module().SetWeaponCupInfo({Shotgun, 700, 500, -1, 3, 11});
    EXPECT_EQ(module().GetWeaponCupsInfo(Shotgun + 100)->max, -1);
    EXPECT_EQ(cell(Shotgun).cupsMax, 500);
}

TEST(WeaponDefined, ABuffsTypeFollowsFromItsBlockOfIds) {
    const std::pair<int, int> types[] = {{7499, 0}, {7500, 1}, {7509, 1},  {7550, 26}, {7600, 2},
                                         {7630, 3}, {7730, 2}, {7789, 25}, {7790, 0}};
    for (const auto& [id, type] : types) EXPECT_EQ(WeaponDefined::getBuffType(id), type) << id;
}

TEST_F(WeaponModuleTest, ADescriptionHighlightsItsValues) {
    using WeaponDefined::CreateRichDescribe;
    const BuffDescribeOptions plain{"#000001", "#000002", "#000003", false};
    const std::string title = "<div fontcolor=#000003>Glue<div fontcolor=#000001 fontsize=18></div>\n</div>";
    const std::pair<const char*, const char*> bodies[] = {
        {"Sticks.", "<div fontcolor=#000001>Sticks.</div>"},
        {"{1}% {3}<5,6>!",
         "<div fontcolor=#000001><div fontcolor=#000002>5</div>% {3}</div>"
         "<div fontcolor=#000001>!</div>"}};
    for (const auto& [desc, body] : bodies)
        EXPECT_EQ(CreateRichDescribe({.name = "Glue", .desc = desc}, false, plain), title + body + "\n");
}

// The table is a data file, so this checks that it has every entry that the screens look up.
TEST_F(WeaponModuleTest, ThePackagedTableIsWhole) {
    LoadWeapon();
    EXPECT_EQ(module().CellListVM().AllCount(), 19);
    for (const auto& [id, row] : DataManager::weaponTable()) {
        EXPECT_TRUE(row->quality >= 1 && row->quality <= 6) << id;
        EXPECT_LE(row->level, row->maxLevel()) << id;
        EXPECT_EQ(row->skinList.size(), 4u) << id;
        for (const WeaponLevelRow& level : row->weaponLevels) {
            for (const WeaponBuffInfo& buff : WeaponDefined::CreateBuffsInfo(level)) {
                EXPECT_NE(buff.type, 0) << buff.id;
                EXPECT_NE(buff.name, "") << buff.id;
            }
        }
    }
    EXPECT_EQ(DataManager::weaponTable().at(10005)->unlockCups, 1285);
}

} // namespace

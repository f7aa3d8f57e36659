#include "app/layer/skin/SkinDataManager.h"

#include "app/events/InventoryEvents.h"
#include "app/events/VideoEvents.h"
#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/main/MainViewModule.h"
#include "tests/support/ClientTest.h"

namespace {

class SkinDataManagerTest : public ClientTest {
protected:
    static constexpr int WaterGun = 10024;
    static constexpr int HairDryer = 10021;
    static constexpr int BatStaff = 10017;

    SkinDataManagerTest() {
        roster().initData({{.weaponId = 10022, .isOwn = 1, .level = 1},
                           {.weaponId = 99, .isOwn = 1, .level = 1},
                           {.weaponId = WaterGun, .isOwn = 1, .level = 3, .pieceNum = 5, .state = 1},
                           {.weaponId = HairDryer, .pieceNum = 4, .unlockRate = 50}});
        UserInfo::setUserGold(1000);
        UserInfo::SetForce(500);
    }

    static SkinDataManager& roster() { return SkinDataManager::getInstance(); }
    static SkinItemData& hero(int id) { return *roster().getHeroById(id); }
    std::vector<int> order() const {
        std::vector<int> ids;
        for (const auto& entry : roster().getSkinData()) ids.push_back(entry->RoleId());
        return ids;
    }
};

TEST_F(SkinDataManagerTest, TheRosterJoinsTheTableWithWhatThePlayerHas) {
    const std::vector<int> ids = order();
    EXPECT_EQ(std::vector(ids.begin(), ids.begin() + 4), (std::vector{WaterGun, 10022, HairDryer, BatStaff}));
    EXPECT_EQ(ids.back(), SkinItemData::ComingSoon);
    EXPECT_EQ(roster().selectItemData.selectData.get()->RoleId(), WaterGun);
    EXPECT_EQ(roster().getLevelById(WaterGun), 3);
    EXPECT_EQ(hero(WaterGun).haveChipNumber.get(), 5);
    EXPECT_EQ(hero(WaterGun).skinChipNumber.get(), hero(WaterGun).LevelData()->fragmentCost);
    EXPECT_EQ(hero(HairDryer).unlockRate.get(), 0);
    EXPECT_EQ(roster().getLevelById(HairDryer), 0);
    EXPECT_EQ(hero(BatStaff).haveChipNumber.get(), 0);
    EXPECT_EQ(hero(BatStaff).skinChipNumber.get(), 10);
    EXPECT_EQ(roster().UsingHeroProps().size(), 5u);
    EXPECT_TRUE(roster().HeroProps(WaterGun, 99).empty());
}

TEST_F(SkinDataManagerTest, ARefusalIsOneToastAndChangesNothing) {
    const std::pair<AnyMessage, const char*> refusals[] = {
        {GC_SET_USER_WEAPON{"NotOwned", HairDryer, 0, 9}, "NotOwned"},
        {GC_USER_WEAPON_UP_LV{.errMsg = "NotEnoughGold", .userWeapon = {.weaponId = WaterGun, .level = 9}},
         "upgradefailed"},
        {GC_UNLOCK_USER_WEAPON{.errMsg = "NotEnoughGold", .userWeapon = {.weaponId = BatStaff}}, "解锁失败"},
        {GC_NEWUNLOCK_USER_WEAPON{.errMsg = "NotEnoughGold", .userWeapon = {.weaponId = BatStaff}}, "解锁失败"},
        {GC_UNLOCK_USER_HERO{.errMsg = "NotEnoughGold", .userHero = {.heroId = BatStaff}}, "解锁失败"},
    };
    for (const auto& [refusal, text] : refusals) {
        deliver(refusal);
        EXPECT_TRUE(toasted(text));
        EXPECT_EQ(roster().getUsingHeroId(), WaterGun);
        EXPECT_EQ(roster().getLevelById(WaterGun), 3);
        EXPECT_FALSE(hero(BatStaff).owned.get());
        EXPECT_EQ(UserInfo::getUserGold(), 1000);
        EXPECT_EQ(UserInfo::Force(), 500);
        EXPECT_EQ(Popup::Count(), 0);
        wait(3);
    }
}

TEST_F(SkinDataManagerTest, RepliesChangeTheHeroThatTheyName) {
    deliver(GC_SET_USER_WEAPON{"", 10022, 1, 700});
    EXPECT_TRUE(hero(10022).isUsing.get());
    EXPECT_FALSE(hero(WaterGun).isUsing.get());
    EXPECT_EQ(UserInfo::Force(), 700);

    deliver(GC_USER_WEAPON_UP_LV{
        .userWeapon = {.weaponId = WaterGun, .level = 4, .pieceNum = 1}, .gold = 300, .force = 800});
    EXPECT_EQ(roster().getLevelById(WaterGun), 4);
    EXPECT_EQ(hero(WaterGun).haveChipNumber.get(), 1);
    EXPECT_EQ(hero(WaterGun).skinChipNumber.get(), 30);
    EXPECT_EQ(UserInfo::getUserGold(), 300);
    EXPECT_EQ(Popup::Count(), 1);

    deliver(GC_ADD_WEAPONPIECE_ENTITY{HairDryer, 9});
    EXPECT_EQ(roster().getSkinChipNumberByRoleId(HairDryer), 9);
    deliver(GC_NEWUNLOCK_USER_WEAPON{.userWeapon = {.weaponId = BatStaff}});
    EXPECT_EQ(order()[1], BatStaff) << "a new hero moves up among the owned ones";
    deliver(GC_UNLOCK_USER_WEAPON{.userWeapon = {.weaponId = HairDryer, .pieceNum = 2}, .gold = 300});
    EXPECT_TRUE(hero(HairDryer).owned.get());
    EXPECT_TRUE(hero(HairDryer).LevelData()) << "the first level, though the server named none";
    EXPECT_EQ(Popup::Count(), 2);
}

TEST_F(SkinDataManagerTest, AWatchedAdvertCountsForTheSelectedHeroAndItsReplyForTheNamedOne) {
    roster().initData({});
    EXPECT_EQ(roster().GetSelectLevelPower(), 0);
    EventManager::dispatchEvent(VIDEO_UNLOCKHERO{});
    EXPECT_TRUE(sent<CG_WATCH_ADV_UNLOCK_WEAPON>().empty()) << "none is selected";

    roster().setSelectItemData(HairDryer);
    EventManager::dispatchEvent(VIDEO_UNLOCKHERO{{.isClose = false}});
    EventManager::dispatchEvent(VIDEO_UNLOCKHERO{{.result = false, .isClose = true}});
    EventManager::dispatchEvent(VIDEO_UNLOCKHERO{{.result = true, .isClose = true}});
    ASSERT_EQ(sent<CG_WATCH_ADV_UNLOCK_WEAPON>().size(), 1u);
    EXPECT_EQ(sent<CG_WATCH_ADV_UNLOCK_WEAPON>()[0].weaponId, HairDryer);

    roster().setSelectItemData(BatStaff);
    deliver(GC_WATCH_ADV_UNLOCK_WEAPON{.weaponId = HairDryer, .rate = 1});
    EXPECT_EQ(hero(HairDryer).unlockRate.get(), 2);
    EXPECT_EQ(hero(BatStaff).unlockRate.get(), 0);
}

TEST_F(SkinDataManagerTest, TellsWhetherSomeNextStepCanBePaid) {
    EXPECT_FALSE(roster().CheckHeroUnLockOrUp());
    roster().addSkinChipNumberByRoleId(WaterGun, 15);
    EXPECT_TRUE(roster().CheckHeroUnLockOrUp());
    constexpr int Tent = 3;
    EXPECT_TRUE(MainViewModule::get().RedStates().at(Tent));
    UserInfo::setUserGold(699);
    EXPECT_FALSE(roster().CheckHeroUnLockOrUp());
    EXPECT_FALSE(MainViewModule::get().RedStates().at(Tent));
    roster().initData({{.weaponId = WaterGun, .isOwn = 1, .level = 10, .pieceNum = 999}});
    EXPECT_FALSE(roster().CheckHeroUnLockOrUp()) << "the top level has no next step";
}

} // namespace

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"
#include "tests/roads/RulesTest.h"

using namespace server;

namespace {

constexpr int WaterGun = 10024;
constexpr int HairDryer = 10021;

class HeroRules : public RulesTest {
protected:
    record::UserInfo& purse() { return playerOf(ann).account.info; }
    record::UserOwnWeapon& own(int id) {
        return *std::ranges::find(purse().ownedWeapons, id, &record::UserOwnWeapon::weaponId);
    }

    Caller& ann = visitor("ann");
};

TEST_F(HeroRules, ALevelIsPaidOnceAndRefusedWithAReasonThatCostsNothing) {
    const Tables::Hero& price = tables().hero(WaterGun, 1);
    const int top = static_cast<int>(tables().heroes.at(WaterGun).size());
    struct Case {
        int id, level, pieces, gold;
        const char* refusal;
    };
    for (const auto& [id, level, pieces, gold, refusal] :
         {Case{99, 1, 99, 9999, "NotOwned"},
          {HairDryer, 1, 99, 9999, "NotOwned"},
          {WaterGun, top, 999, 99999, "top_level"},
          {WaterGun, 1, price.fragmentCost - 1, 9999, "NotEnoughFragments"},
          {WaterGun, 1, price.fragmentCost, price.goldCost - 1, "NotEnoughGold"},
          {WaterGun, 1, price.fragmentCost + 2, price.goldCost + 7, ""}}) {
        SCOPED_TRACE(refusal);
        purse().gold = gold;
        if (id != 99) own(id).level = level, own(id).pieceNum = pieces;
        const auto reply = ask<GC_USER_WEAPON_UP_LV>(ann, CG_USER_WEAPON_UP_LV{id});
        EXPECT_EQ(reply.errMsg, refusal);
        EXPECT_EQ(reply.gold, *refusal ? gold : 7);
        if (id != 99) {
            EXPECT_EQ(own(id).level, level + !*refusal);
            EXPECT_EQ(own(id).pieceNum, *refusal ? pieces : 2);
        }
    }
    EXPECT_EQ(purse().equipWeaponLevel, 2);
    EXPECT_EQ(playerOf(ann).account.tasks.deeds.at(static_cast<size_t>(Deed::GunLevel)), 1);
    restartServer();
    const auto login = ask<GC_REQUEST_LOGIN>(stranger(), CG_REQUEST_LOGIN{.deviceId = "ann"});
    EXPECT_EQ(login.userInfo.equipWeaponLevel, 2);
}

TEST_F(HeroRules, AHeroJoinsAtTheFirstStepInTheVillageOnceAllFragmentsAreThere) {
    EXPECT_EQ(ask<GC_UNLOCK_USER_WEAPON>(ann, CG_UNLOCK_USER_WEAPON{HairDryer}).errMsg, "NotEnoughFragments");
    EXPECT_EQ(ask<GC_UNLOCK_USER_WEAPON>(ann, CG_UNLOCK_USER_WEAPON{WaterGun}).errMsg, "AlreadyOwned");
    EXPECT_EQ(ask<GC_SET_USER_WEAPON>(ann, CG_SET_USER_WEAPON{HairDryer}).errMsg, "NotOwned");

    EXPECT_EQ(ask<GC_SET_USER_WEAPON>(ann, CG_SET_USER_WEAPON{WaterGun}).errMsg, "");

    own(HairDryer).pieceNum = tables().hero(HairDryer, 1).fragmentCost + 3;
    ann.inbox.clear();
    ann.send(CG_SCENE_MOVE{1, 900, 600});
    wait();
    EXPECT_TRUE(ann.heard<GC_UNLOCK_USER_WEAPON>().empty());
    for (int step = 0; step < 2; ++step) ann.send(CG_SCENE_MOVE{0, 910, 600});
    wait();
    EXPECT_EQ(only<GC_UNLOCK_USER_WEAPON>(ann).userWeapon.pieceNum, 3);

    EXPECT_FALSE(playerOf(ann).account.choseWeapon);
    EXPECT_EQ(ask<GC_SET_USER_WEAPON>(ann, CG_SET_USER_WEAPON{HairDryer}).errMsg, "");
    EXPECT_TRUE(playerOf(ann).account.choseWeapon) << "from now on no dungeon lends a gun";
    EXPECT_EQ(weaponOf(playerOf(ann).account).weaponId, HairDryer);
}

TEST_F(HeroRules, WhoRaisesTheWeaponInUseBesideAnotherWantsToFightWithIt) {
    const auto raise = [&](int id) {
        own(id).pieceNum = purse().gold = 9999;
        ask<GC_USER_WEAPON_UP_LV>(ann, CG_USER_WEAPON_UP_LV{id});
        return playerOf(ann).account.choseWeapon;
    };
    EXPECT_FALSE(raise(WaterGun)) << "it is the only one";
    own(HairDryer).isOwn = 1;
    EXPECT_FALSE(raise(HairDryer));
    EXPECT_TRUE(raise(WaterGun));
}

TEST_F(HeroRules, AdvertsUnlockOnlyTheHeroesThatHaveSuchAPrice) {
    constexpr int BatStaff = 10017;
    EXPECT_EQ(ask<GC_WATCH_ADV_UNLOCK_WEAPON>(ann, CG_WATCH_ADV_UNLOCK_WEAPON{"", BatStaff}).rate, 0);
    for (int i = 1; i <= tables().unlockAdverts.at(HairDryer); ++i)
        EXPECT_EQ(ask<GC_WATCH_ADV_UNLOCK_WEAPON>(ann, CG_WATCH_ADV_UNLOCK_WEAPON{"", HairDryer}).rate, i);
    EXPECT_TRUE(only<GC_UNLOCK_USER_WEAPON>(ann).userWeapon.isOwn);
    EXPECT_FALSE(own(BatStaff).isOwn);
}

} // namespace

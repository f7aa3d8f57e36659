#include "app/belongings/Belongings.h"

#include "app/belongings/CounterHold.h"
#include "app/events/LinkEvents.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/vm/WeaponCellListVM.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/Plausible.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/main/CCYBar.h"
#include "game/ui/shop/ShopDefined.h"
#include "tests/support/ClientTest.h"

namespace {

constexpr int Own = 42, Gun = 10017, Shotgun = 10005, Bow = 10008;
constexpr int Energy = 21, Doubles = 23;

class BelongingsTest : public ClientTest {
protected:
    BelongingsTest() {
        UserInfo::setUserId(Own);
        SkinDataManager::getInstance().initData({{.weaponId = Gun, .isOwn = 1, .level = 1, .pieceNum = 1, .state = 1}});
        BattleCaDataManager::getInstance().initHeroSkinData({{.heroId = 1, .isOwn = 1, .state = 1}, {.heroId = 2}});
        WeaponRow rifle{.id = Shotgun, .level = 3, .energy = 10};
        WeaponRow bow{.id = Bow, .level = 0};
        rifle.weaponLevels = bow.weaponLevels = {{.level = 1}, {.level = 4, .unlockEnergy = 60}};
        DataManager::setWeaponTable({rifle, bow});
        GetWeaponModuleInstance().Load();
    }

    static SkinDataManager& guns() { return SkinDataManager::getInstance(); }
    static BattleCaDataManager& camp() { return BattleCaDataManager::getInstance(); }
    static bool ownsHero(int id) {
        const auto& heroes = camp().getSkinArray();
        const int place = heroes.findIndex([id](const BattleCaItem& hero) { return hero->goodsId == id; });
        return place && heroes.at(place)->isOwn.get();
    }
};

TEST_F(BelongingsTest, EachKindOfRewardReachesItsKeeperOnceWhoeverShowsIt) {
    using namespace ItemType;
    deliver(GC_GET_REWARD{.success = 1,
                          .rewards = {{2, GOLD, 30},
                                      {1, GEM, 5},
                                      {0, ORE, 250},
                                      {8, FUNGIBLE, 7},
                                      {27, ShopDefined::ItemTypes::IntergralTicket, 3},
                                      {Gun, WEAPONS_PIECE, 4},
                                      {8001, FLAG, 2},
                                      {6002, SKYDIVING, 1},
                                      {2, HERO, 1},
                                      {Bow, WEAPON, 1},
                                      {Shotgun, WEAPON, 1},
                                      {Shotgun, Energy, 25},
                                      {0, Doubles, 6},
                                      {99, 99, 1}}});
    EXPECT_EQ(std::tuple(UserInfo::getUserGold(), UserInfo::getUserGem(), UserInfo::getOre(),
                         UserInfo::getUserFungible(), UserInfo::IntegralTicket()),
              std::tuple(30, 5, 250, 7, 3));
    EXPECT_EQ(guns().getSkinChipNumberByRoleId(Gun), 5);
    ASSERT_EQ(camp().getFlagArray().length(), 1);
    EXPECT_EQ(camp().getFlagArray().at(1)->number.get(), 2);
    EXPECT_EQ(camp().getEqupeArray().length(), 1);
    EXPECT_TRUE(ownsHero(2));
    EXPECT_EQ(DataManager::weaponTable().at(Bow)->level, 1);
    EXPECT_EQ(DataManager::weaponTable().at(Shotgun)->level, 3) << "it was owned";
    EXPECT_EQ(DataManager::weaponTable().at(Shotgun)->energy, 35);
}

TEST_F(BelongingsTest, TheBalanceThatCameWithAGainCounts) {
    UserInfo::setUserGold(100);
    deliver(GC_GET_REWARD{.success = 1, .currentGold = 500, .currentGems = 0, .rewards = {{2, ItemType::GOLD, 30}}});
    EXPECT_EQ(UserInfo::getUserGold(), 500);
}

TEST_F(BelongingsTest, ALateOrDoubledReplyIsNotBookedButAskedAfter) {
    const GC_BUY_ITEM bought{.itemCount = 1, .curGold = 50, .item = {.itemType = ItemType::FLAG, .itemId = 8001}};
    int handed = 0;
    askServer<GC_BUY_ITEM>(CG_BUY_ITEM{}, [&] { ++handed; });
    wait(10.1f);
    EXPECT_EQ(sent<CG_GET_PLAYER_INFO>().size(), 1u) << "it finds out by itself";
    deliver(GC_PLAYER_INFO{.gold = 70});
    deliver(bought);
    deliver(bought);
    frames(2);
    EXPECT_EQ(handed, 1);
    EXPECT_EQ(UserInfo::getUserGold(), 70);
    EXPECT_TRUE(camp().getFlagArray().isEmpty()) << "the next package brings it";
    EXPECT_EQ(sent<CG_GET_USER_PACKAGE>().size(), 2u) << "both within a frame are one doubt";
}

TEST_F(BelongingsTest, APurchaseThatIsUnderWayWhenADayBeginsIsNotCountedTwice) {
    askServer<GC_BUY_ITEM>(CG_BUY_ITEM{}, [] {});
    deliver(GC_CHANGE_DAY{});
    frames(2);
    deliver(GC_GET_USER_PACKAGE{.ownFlags = {{8001, ItemType::FLAG, 1}}});
    deliver(GC_BUY_ITEM{.itemCount = 1, .curGold = 50, .item = {.itemType = ItemType::FLAG, .itemId = 8001}});
    frames(2);
    EXPECT_EQ(camp().getFlagArray().at(1)->number.get(), 1);
    EXPECT_EQ(sent<CG_GET_USER_PACKAGE>().size(), 2u) << "if it wasn't, the next package brings it";
}

TEST_F(BelongingsTest, ABalanceFromBeforeALaterPurchaseIsNotShown) {
    askServer<GC_STRENG_EQUIP>(CG_STRENG_EQUIP{}, [] {});
    wait(1);
    askServer<GC_BUY_ITEM>(CG_BUY_ITEM{}, [] {});
    deliver(GC_BUY_ITEM{.curGold = 50});
    deliver(GC_STRENG_EQUIP{.gold = 90});
    frames(2);
    EXPECT_EQ(UserInfo::getUserGold(), 50);
    EXPECT_EQ(sent<CG_GET_PLAYER_INFO>().size(), 1u) << "it finds out by itself";
}

TEST_F(BelongingsTest, ARewardThatNobodyAskedForIsAlsoBookedOnceWhenItComesTwice) {
    const GC_GET_REWARD reward{.success = 1, .currentGold = 50, .rewards = {{8001, ItemType::FLAG, 2}}};
    deliver(reward);
    deliver(reward);
    frames(2);
    EXPECT_EQ(camp().getFlagArray().at(1)->number.get(), 2);
    EXPECT_EQ(sent<CG_GET_USER_PACKAGE>().size(), 1u);
}

TEST_F(BelongingsTest, AGunThatTheServerTellsOfStandsAmongTheOwnedWithItsHonorAndIsNoNews) {
    UserInfo::setUserGold(70);
    deliver(GC_WEAPON_LEVEL_UP{.weaponId = Bow, .level = 1, .energy = 5, .cup = 30});
    const WeaponModule& module = GetWeaponModuleInstance();
    EXPECT_EQ(module.CellListVM().OwnedCount(), 2);
    EXPECT_EQ(module.CellListVM().List().at(1)->Id(), Bow) << "in the owned ones' order";
    EXPECT_EQ(module.NewWeaponCount(), 0);
    const auto honor = module.GetWeaponCupsInfo(Bow);
    EXPECT_EQ(std::tuple(honor->cups, honor->min, honor->max, honor->rank), std::tuple(30, 25, 45, 2));
}

TEST_F(BelongingsTest, TheOwnCardRenewsHeroesAndGunsInPlaceAndSetsNoBalanceTo0) {
    UserInfo::setUserFungible(9);
    const auto gun = guns().getHeroById(Gun);
    deliver(GC_USER_INFO{{.userId = Own + 1, .ownedHeros = {{.heroId = 2, .isOwn = 1}}}});
    EXPECT_FALSE(ownsHero(2)) << "somebody else's";
    const int neededBefore = gun->skinChipNumber.get();
    int needed = 0;
    const Connection page = gun->level.bind([&](int) { needed = gun->skinChipNumber.get(); });
    for (int i = 0; i < 2; ++i) {
        deliver(GC_USER_INFO{{.userId = Own,
                              .ownedWeapons = {{.weaponId = Gun, .isOwn = 1, .level = 3, .pieceNum = 8, .state = 1}},
                              .ownedHeros = {{.heroId = 1, .isOwn = 1}, {.heroId = 2, .isOwn = 1, .state = 1}},
                              .force = 900}});
    }
    EXPECT_EQ(gun->level.get(), 3);
    EXPECT_GT(needed, neededBefore) << "a page that redraws shows the next level's price";
    EXPECT_EQ(guns().selectItemData.selectData.get(), gun) << "the open page goes on with it";
    EXPECT_TRUE(ownsHero(2));
    EXPECT_EQ(camp().getUsingHeroId(), 2);
    EXPECT_EQ(camp().getSkinArray().length(), 3) << "and the place for heroes to come";
    EXPECT_EQ(UserInfo::Force(), 900);
    EXPECT_EQ(UserInfo::getUserFungible(), 9);
}

TEST_F(BelongingsTest, AFullCardAlsoTellsWhatIsUsedUp) {
    UserInfo::setUserFungible(9);
    UserInfo::setMedicine(1);
    deliver(GC_USER_INFO{{.userId = Own, .level = 1, .maxExp = 150}});
    EXPECT_EQ(std::tuple(UserInfo::getUserFungible(), UserInfo::getMedicine()), std::tuple(0, 0));
}

TEST_F(BelongingsTest, WhatWasPaidForOnADeadLinkIsToldByTheOwnCard) {
    deliver(GC_USER_INFO{{.userId = Own, .vipLevel = 2, .totalPay = 300, .monthLimit = 30 * 86400}});
    EXPECT_EQ(std::tuple(UserInfo::getVipLevel(), UserInfo::getMonthlyCardDays()), std::tuple(2, 30));
    deliver(GC_USER_INFO{{.userId = Own}});
    EXPECT_EQ(std::tuple(UserInfo::getVipLevel(), UserInfo::getMonthlyCardDays()), std::tuple(2, 30));
}

TEST_F(BelongingsTest, ABalanceTooLargeForItsReplyIsAskedFor) {
    UserInfo::setUserGold(200'000'000);
    deliver(GC_BUY_ITEM{.curGold = 199'999'000, .item = {.itemType = ItemType::FLAG, .itemId = 8001, .itemNum = 1}});
    EXPECT_EQ(UserInfo::getUserGold(), 200'000'000);
    frames(2);
    EXPECT_EQ(sent<CG_GET_PLAYER_INFO>().size(), 1u);
    deliver(GC_PLAYER_INFO{.gold = 199'999'000});
    EXPECT_EQ(UserInfo::getUserGold(), 199'999'000);
}

TEST_F(BelongingsTest, ANewDanceIsInUseInThePlaceOfTheOldest) {
    constexpr int OfTheSecond = 9017;
    record::UserRoleInfo first{.itemId = 100001}, second{.itemId = 100002};
    for (int dance = 9002; dance < 9008; ++dance) first.ownAnimations.push_back({.animation = dance, .isUsing = 1});
    second.ownAnimations = first.ownAnimations;
    DataManager::roleList().roleList = {first, second};
    for (const int dance : {9009, 9009, OfTheSecond}) Belongings::book({{ShopDefined::ItemTypes::Dance, dance}});
    const auto saved = sent<CG_SAVE_ROLE_ANIMATION>();
    ASSERT_EQ(saved.size(), 3u);
    EXPECT_EQ(saved[0].roleId, 100001);
    EXPECT_EQ(saved[0].animations, (std::vector{9003, 9004, 9005, 9006, 9007, 9009}));
    EXPECT_EQ(saved[2].roleId, 100002) << "the only one who can dance it";
    EXPECT_EQ(saved[2].animations, (std::vector{9004, 9005, 9006, 9007, 9009, OfTheSecond}));
}

TEST_F(BelongingsTest, ADanceThatOnlyTheListTellsOfIsInUseAndAChoiceThatGotLostIsSavedAgain) {
    record::UserRoleInfo hero{.itemId = 100001};
    for (int dance = 9002; dance < 9008; ++dance) hero.ownAnimations.push_back({.animation = dance, .isUsing = 1});
    deliver(GC_ROLE_LIST{.roleList = {hero}});
    EXPECT_TRUE(sent<CG_SAVE_ROLE_ANIMATION>().empty());
    hero.ownAnimations.push_back({.animation = 9009});
    for (int i = 0; i < 2; ++i) deliver(GC_ROLE_LIST{.roleList = {hero}});
    const auto saved = sent<CG_SAVE_ROLE_ANIMATION>();
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_EQ(saved[1].animations, (std::vector{9003, 9004, 9005, 9006, 9007, 9009}));
}

TEST_F(BelongingsTest, WhatWasAskedIntoASilenceIsAskedAgainButNotForEver) {
    Belongings::askAnew();
    wait(60);
    EXPECT_EQ(sent<CG_GET_USER_PACKAGE>().size(), 3u);
    Belongings::askAnew();
    wait(5);
    deliver(GC_USER_INFO{.user = {.userId = Own}});
    wait(25);
    EXPECT_EQ(sent<CG_GET_USER_PACKAGE>().size(), 4u);
}

TEST_F(BelongingsTest, CountersWaitForAWheelToStop) {
    show(std::make_shared<CCYBar>(), {})->ShowType("main");
    CounterHold wheel;
    wheel.take();
    UserInfo::setUserGold(777);
    wait(1);
    EXPECT_FALSE(shown("777"));
    wheel.release();
    wait(2);
    EXPECT_TRUE(shown("777"));
}

} // namespace

#include "app/manager/data/DataManager.h"

#include "app/events/ShopEvents.h"
#include "app/manager/data/ConfigTables.h"
#include "app/manager/data/DataTables.h"
#include "app/manager/data/FriendRecords.h"
#include "app/manager/data/LevelData.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/manager/data/PrivacyTexts.h"
#include "app/manager/data/SceneResources.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/ui/ItemIcons.h"
#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "engine/Pictures.h"
#include "tests/support/ClientTest.h"

namespace {

using namespace DataManager;

class DataManagerTest : public ClientTest {
protected:
    void package(std::string_view name, std::string_view contents) {
        Files::write(name, contents);
        Files::addSearchPath(_sandbox.folder(), true);
    }
};

TEST_F(DataManagerTest, LobbyPlayersKeepTheirFirstRecordUntilTheOwnArrives) {
    UserInfo::setUserId(7);
    EXPECT_FALSE(SetPlayersCacheData({.players = {{.userId = 1, .nickname = "first"}}}));
    EXPECT_TRUE(SetPlayersCacheData({.players = {{.userId = 1, .nickname = "second"}, {.userId = 7}}}));
    EXPECT_TRUE(SetPlayersCacheData({}));
    EXPECT_EQ(PlayersCacheData()->isAll, 1);
    ASSERT_EQ(PlayersCacheData()->players.size(), 2u);
    EXPECT_EQ(PlayersCacheData()->players[0].nickname, "first");
}

TEST_F(DataManagerTest, AWholeListOfLobbyPlayersEndsTheLastOneAndIsKeptTrue) {
    UserInfo::setUserId(7);
    SetPlayersCacheData({.players = {{.userId = 1, .x = 10}, {.userId = 2}}});
    SetPlayersCacheData({.isAll = 1, .players = {{.userId = 7}, {.userId = 1, .x = 20}, {.userId = 3}}});
    moveCachedPlayer({1, 30, 40});
    moveCachedPlayer({5, 30, 40});
    for (const int64_t userId : {3, 7}) removeCachedPlayer({userId});
    ASSERT_EQ(PlayersCacheData()->players.size(), 2u);
    EXPECT_EQ(PlayersCacheData()->players[0].userId, 7);
    EXPECT_EQ(PlayersCacheData()->players[1].x, 30);
}

TEST_F(DataManagerTest, NewFriendListReplacesTheOldButKeepsInvitationTimes) {
    const std::vector<FriendData>& held = GetFriendListInfo();
    SetFriendListInfo({{1}, {2}, {3}, {4}});
    getFriendDataById(2)->cutdownTime = 50;
    SetFriendListInfo(
        {{.friendId = 5, .state = 3}, {.friendId = 2, .friendName = "b"}, {.friendId = 1, .friendName = "a"}});
    ASSERT_EQ(held.size(), 3u);
    EXPECT_FALSE(isFriend(4));
    EXPECT_EQ(getFriendDataById(2)->cutdownTime, 50);
    EXPECT_LT(getFriendDataById(5)->cutdownTime, 0);

    EXPECT_EQ(getOrderFriendsData()[0].friendId, 5);
    setFriendsDataDirty();
    EXPECT_EQ(getOrderFriendsData()[0].friendId, 1);
    EXPECT_EQ(held[2].friendId, 5);
    cleanAccountData();
    EXPECT_TRUE(held.empty());
}

TEST_F(DataManagerTest, FirstPurchaseTimeIsWhatIsLeft) {
    for (const auto& [showtime, left] : {std::pair{"1000.7", 600}, {"1e300", 0}, {"soon", -400}}) {
        SetFirstPayViewInfo({.showtime = showtime, .servertime = "400"});
        EXPECT_EQ(GetFirstPayViewInfo()->showtime, left);
    }
}

TEST_F(DataManagerTest, GunIdGivesSkinAndLevelRowOfItsWeapon) {
    EXPECT_FALSE(getItemData(10199));
    setItemTable({{.id = 4001, .name = "old"}, {.id = 4001, .name = "bandage"}});
    setWeaponTable(
        {{.id = 10002, .weaponLevels = {{.maxPower = 17}, {.maxPower = 20}}}, {.id = 10007, .weaponLevels = {{}}}});
    setWeaponTable(GC_WEAPON_TABLE{.weaponTable = {{10002}, {10007}, {10009}}});

    EXPECT_EQ(getItemData(4001)->name, "bandage");
    const ItemData gun = getItemData(10102, 2).value();
    EXPECT_EQ(std::tuple(gun.id, gun.skinId, gun.gunId, gun.weapon->maxPower), std::tuple(10002, 1, 10102, 20));
    EXPECT_EQ(getItemData(10102, 0)->weapon->maxPower, 17);
    EXPECT_EQ(getItemData(10307)->shootType, ShootType::touchDown);
    EXPECT_FALSE(getItemData(10102, 3));
    EXPECT_FALSE(getItemData(10009));
}

TEST_F(DataManagerTest, PurchaseMarksItsItemOnItsPageOnly) {
    const auto& checks = heard<CHECK_SHOP_RED>();
    const record::SubPageMsg offers{.shopItems = {{.id = 1}, {.id = 2}}};
    setShopDataTable({.sales = {{.pageType = 5, .subpages = {offers}}, {.pageType = 6, .subpages = {offers}}}});
    setShopItemBought(6, 2, 3);
    std::vector<int> bought;
    for (const auto& page : getShopDataTable()->sales) {
        for (const auto& item : page.subpages[0].shopItems) bought.push_back(item.bought);
    }
    EXPECT_EQ(bought, (std::vector{0, 0, 0, 3}));
    EXPECT_EQ(checks.size(), 2u) << "the list, and the purchase";
}

TEST_F(DataManagerTest, EmptyCellDoesNotShiftItsRow) {
    EXPECT_EQ(split(",a,,b;", ",;"), (Names{"a", "b"}));
    EXPECT_TRUE(loadCsvFile("csv/none.csv").empty());
    package("csv/level.csv", "titles\r\nlevel,note,maxExp\r\n1,x,1\n\n1,,150\n2,short\n");
    initLevelData();
    EXPECT_EQ(getLevelMaxExp(1), 150);
    EXPECT_FALSE(getLevelMaxExp(2));
    package("skin.csv", "id,name,extra\n7,\n8,hat,ignored\n");
    EXPECT_EQ(loadCsvFileSkin("skin.csv"),
              (CsvTable{{"7", {{"id", "7"}, {"name", ""}}}, {"8", {{"id", "8"}, {"name", "hat"}}}}));
}

TEST_F(DataManagerTest, RosterIsMergedWithTheOwnedHeroes) {
    package("hero/heroData.json", R"({"roleList": [{"itemId": 1, "levelData": [{"cost": 50}]}, {"itemId": 2}]})");
    initHeroData({{.heroId = 2, .level = 4, .state = 1}});
    const HeroRoster& roster = getHeroData();
    EXPECT_EQ(roster.usingHero, 2);
    EXPECT_EQ(std::tuple(roster.roleList[0].isOwned, roster.roleList[0].goldPrice), std::tuple(false, 50));
    EXPECT_EQ(std::tuple(roster.roleList[1].isOwned, roster.roleList[1].level), std::tuple(true, 4));
}

TEST_F(DataManagerTest, ThePackagedConfigurationIsThereFromTheStart) {
    ASSERT_TRUE(getVipConfig() && getHonorConfig() && getSalePackagesConfig() && getSeasonTasksConfig());
    EXPECT_FALSE(logged("[DataRow]"));
    EXPECT_EQ(getVipConfig()->size(), 8u);
    EXPECT_EQ(getWeaponIdByWeaponTrialId(500002), 10002);

    // The trophy road finds a reward by its cups, so they must rise.
    HonorRow last;
    for (const auto& [code, rows] : *getHonorConfig()) {
        EXPECT_NE(rows.at(0).itemId, 0) << code;
        for (const HonorRow& row : rows) {
            EXPECT_TRUE(row.id > last.id && row.cups > last.cups) << row.id;
            last = row;
        }
    }
}

TEST_F(DataManagerTest, ConfigurationDocumentsBecomeRows) {
    using Kind = ConfigFilesTask::ConfigFiles;
    setConfigDataList({{Kind::WeaponTrial, *Json::parse(R"({"data": [{"id": 500001, "param1": 10002}]})")},
                       {Kind::Honor, *Json::parse(R"({"data": {"257": [{"id": 3, "cups": 40}]}})")}});
    EXPECT_EQ(getWeaponIdByWeaponTrialId(500001), 10002);
    EXPECT_FALSE(getWeaponIdByWeaponTrialId(500002));
    EXPECT_EQ(getHonorConfig()->at(257)[0].cups, 40);
    EXPECT_FALSE(getVipConfig());
}

TEST_F(DataManagerTest, AccountLevelsRiseEvenlyToTheLast) {
    EXPECT_EQ(LevelData::maxExp(1), 150);
    EXPECT_EQ(LevelData::maxExp(100), 0);
    for (int level = 6; level <= 99; ++level) {
        const int step = LevelData::maxExp(level) - LevelData::maxExp(level - 1);
        EXPECT_TRUE(step >= 60 && step <= 190) << level;
    }
}

TEST_F(DataManagerTest, MatchReleaseFreesOnlyTheMatchsSheets) {
    int percentage = 0;
    retainResource({"ui_mail.plist", "ui_mail.png"}, "MainScene");
    loadResources({{"ui_rank.plist", "ui_rank.png"}, {"ui_team.plist", "ui_team.png"}},
                  [&](int done) { percentage = done; });
    // The sheets are decoded on another thread, which the hand-turned clock doesn't hurry.
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while ((percentage < 100 || !Pictures::isSheetLoaded("ui_mail.plist")) &&
           std::chrono::steady_clock::now() < deadline)
        frames();
    ASSERT_EQ(percentage, 100);
    releaseGameSceneResources();
    EXPECT_FALSE(Pictures::isSheetLoaded("ui_rank.plist"));
    EXPECT_TRUE(Pictures::isSheetLoaded("ui_mail.plist"));
    releaseMainSceneResources();
    EXPECT_FALSE(Pictures::isSheetLoaded("ui_mail.plist"));
}

TEST_F(DataManagerTest, PrivacyLabelsAreMadeOnce) {
    for (int call = 0; call < 2; ++call) {
        size_t counted = 0;
        preloadPrivacyLabel([&](int count) { counted += count; });
        EXPECT_EQ(counted, privacyTexts().size());
        EXPECT_EQ(privacyLabels().labels.size(), counted);
    }
}

} // namespace

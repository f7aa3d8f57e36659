#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"

#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "tests/support/ClientTest.h"

namespace {
using Ids = std::vector<int>;

class BattleCaDataManagerTest : public ClientTest {
protected:
    static Ids idsOf(const BattleCaDataManager::Items& list) {
        Ids ids;
        for (const BattleCaItem& item : list) ids.push_back(item->goodsId);
        return ids;
    }
    static Ids stacksOf(const BattleCaDataManager::Items& list) {
        Ids numbers;
        for (const BattleCaItem& item : list) numbers.push_back(item->number.get());
        return numbers;
    }
    static std::vector<record::UserOwnHero> heroes(const Ids& owned, int used) {
        std::vector<record::UserOwnHero> list;
        for (int id = 1; id <= 11; ++id)
            list.push_back(
                {.heroId = id, .isOwn = std::count(owned.begin(), owned.end(), id) > 0, .state = id == used});
        return list;
    }

    BattleCaDataManager& camp = BattleCaDataManager::getInstance();
    static constexpr int Soon = BattleCaItemData::ComingSoon;
};

TEST_F(BattleCaDataManagerTest, OwnedHeroesComeFirstAndWonOnesJoinThem) {
    camp.initHeroSkinData(heroes({1, 3}, 3));
    EXPECT_EQ(camp.getUsingHeroId(), 3);
    EXPECT_EQ(idsOf(camp.getSkinArray()), (Ids{3, 1, 11, 9, 10, 8, 5, 4, 2, Soon}));
    camp.AddItem(ItemType::SKIN, 100005, 1);
    camp.AddItem(ItemType::HERO, 6, 1);
    camp.AddItem(ItemType::HERO, 3, 1);
    EXPECT_EQ(idsOf(camp.getSkinArray()), (Ids{6, 5, 3, 1, 11, 9, 10, 8, 4, 2, Soon}));
}

TEST_F(BattleCaDataManagerTest, WithoutPaymentsThePaidHeroesAreNeverListed) {
    G_ClientConfig::values().AndroidChannel = "vivo";
    camp.initHeroSkinData(heroes({1, 7}, 1));
    camp.AddItem(ItemType::HERO, 6, 1);
    EXPECT_EQ(idsOf(camp.getSkinArray()), (Ids{1, 5, 4, 3, 2, Soon}));
}

TEST_F(BattleCaDataManagerTest, FlagsAndPropsAreStacked) {
    const std::tuple<int, int, Ids> cases[] = {
        {0, 0, {}},
        {9999, 0, {9999}},
        {10000, 0, {9999, 1}},
        {2 * 9999 + 5, 0, {9999, 9999, 5}},
        {0, 10000, {9999, 1}},
        {9000, 2000, {9999, 1001}},
        {9999, 20001, {9999, 9999, 9999, 3}},
    };
    for (const auto& [owned, won, stacks] : cases) {
        camp.initPackage(
            {.usingFlag = 8001, .ownFlags = {{.itemId = 8001, .count = owned}}, .ownItems = {{5019, 40, owned}}});
        camp.AddItem(ItemType::FLAG, 8001, won);
        camp.AddItem(ItemType::PVP_PROP, 5019, won);
        EXPECT_EQ(stacksOf(camp.getFlagArray()), stacks) << owned << " and " << won;
        Ids props = stacksOf(camp.getGoodsArray());
        std::sort(props.rbegin(), props.rend());
        EXPECT_EQ(props, stacks) << owned << " and " << won;
        for (const BattleCaItem& flag : camp.getFlagArray()) EXPECT_TRUE(flag->isUsing.get());
    }
    camp.AddItem(ItemType::FLAG, 7, 1);
    EXPECT_EQ(camp.getFlagArray().length(), 4) << "the tables have no flag 7";
}

TEST_F(BattleCaDataManagerTest, AParachuteIsListedOnce) {
    camp.initPackage(
        {.usingParachute = 6002,
         .ownParachutes = {{.itemId = 6001, .isOwned = 1}, {.itemId = 6002, .isOwned = 1}, {.itemId = 6003}}});
    for (int i = 0; i < 2; ++i) camp.AddItem(ItemType::SKYDIVING, 6017, 1);
    EXPECT_EQ(idsOf(camp.getEqupeArray()), (Ids{6017, 6002, 6001}));
    camp.setViewMode(BattleCaDataManager::ViewMode::BattleCaEqupe);
    camp.setSelectItemDataByIndex();
    EXPECT_EQ(camp.getSelectItemData().get()->goodsId, 6002);
}

TEST_F(BattleCaDataManagerTest, AmongTheGoodsAFlagIsAlwaysInUse) {
    camp.setViewMode(BattleCaDataManager::ViewMode::BattleCaGoods);
    camp.setSelectItemDataByIndex();
    EXPECT_EQ(camp.getSelectItemData().get(), nullptr);
    camp.initPackage({.ownFlags = {{8001, 15, 500}, {8016, 15, 1}}, .ownItems = {{5019, 40, 3}}});
    camp.setSelectItemDataByIndex();
    EXPECT_EQ(camp.getUsingFlagId(), 8016) << "the rarest";
    ASSERT_EQ(sent<CG_WEAR_NEW_EQUIPMENTS>().size(), 1u);
    EXPECT_EQ(sent<CG_WEAR_NEW_EQUIPMENTS>()[0].equipType, 15);
}

TEST_F(BattleCaDataManagerTest, OnlyTheLastReplyTakesAChoiceBack) {
    camp.initPackage({.usingFlag = 8001, .ownFlags = {{8001, 15, 1}, {8002, 15, 1}, {8003, 15, 1}}});
    const auto flag = [&](int id) {
        const auto& flags = camp.getFlagArray();
        return flags.at(flags.findIndex([&](const BattleCaItem& item) { return item->goodsId == id; }));
    };
    camp.Wear(*flag(8002));
    camp.Wear(*flag(8003));
    EXPECT_TRUE(camp.OnWorn({.newequipment = 8002, .equipType = 15}));
    EXPECT_TRUE(flag(8003)->isUsing.get());
    EXPECT_FALSE(camp.OnWorn({.newequipment = 8002, .equipType = 15})) << "8003 was refused";
    EXPECT_TRUE(flag(8002)->isUsing.get());
    EXPECT_FALSE(flag(8003)->isUsing.get());

    camp.Wear(*flag(8001)); // and the camp is closed before the reply
    camp.initPackage({.usingFlag = 8001, .ownFlags = {{8001, 15, 1}, {8002, 15, 1}}});
    camp.Wear(*flag(8002));
    EXPECT_FALSE(camp.OnWorn({.newequipment = 8001, .equipType = 15})) << "refused";
    EXPECT_TRUE(flag(8001)->isUsing.get());
}

TEST_F(BattleCaDataManagerTest, TheWaysToAHeroAreNamed) {
    EXPECT_EQ(camp.getGoodsAccess(3), "Battle Wheel/Shop/Events/Shooting Range");
    EXPECT_EQ(camp.getGoodsAccess(1), "");
    EXPECT_EQ(camp.getGoodsAccess(Soon), "");
}
} // namespace

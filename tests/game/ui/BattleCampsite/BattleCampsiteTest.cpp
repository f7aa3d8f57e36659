#include "app/events/LinkEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/hero/HeroMessages.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ClientConfig.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/ViewRoute.h"
#include "tests/game/hub/HubTest.h"

namespace {

class BattleCampsiteTest : public HubTest {
protected:
    BattleCampsiteTest() {
        camp().initHeroSkinData({{.heroId = 1, .isOwn = 1, .state = 1}, {.heroId = 3}, {.heroId = 4, .isOwn = 1}});
        enterLobby();
        openCamp();
        deliver(GC_GET_USER_PACKAGE{.usingParachute = 6001,
                                    .usingFlag = 8001,
                                    .ownParachutes = {{.itemId = 6001, .isOwned = 1}, {.itemId = 6017, .isOwned = 1}},
                                    .ownFlags = {{8001, 15, 5}, {8016, 15, 12}}});
        frames(2);
    }

    static BattleCaDataManager& camp() { return BattleCaDataManager::getInstance(); }
    void openCamp() {
        ViewRoute::current().GoTo("BattleCampsiteView");
        ASSERT_TRUE(waitUntil([&] { return shown("battlecamp") && shown("hero_v"); }, 5));
        wait(0.3f);
    }
    static bool isOpen() { return ViewRoute::current().IsActive("BattleCampsiteView"); }
    static std::string nameOfHero(int id) { return i18n::getRoleName(id); }
    std::vector<int> chosenHeroes() const {
        std::vector<int> ids;
        for (const auto& message : sent<CG_SET_USER_HERO>()) ids.push_back(message.heroId);
        return ids;
    }
};

TEST_F(BattleCampsiteTest, AHeroIsToldWhenTheCampIsLeftAndARefusalPutsTheFormerOneBack) {
    EXPECT_EQ(sent<CG_GET_USER_PACKAGE>().size(), 1u);
    tap(nameOfHero(3));
    EXPECT_TRUE(toasted(LocalText("HeroWays", {camp().getGoodsAccess(3)})));
    EXPECT_EQ(camp().getUsingHeroId(), 1) << "not owned";
    tap(nameOfHero(4));
    EXPECT_EQ(camp().getUsingHeroId(), 4);
    EXPECT_TRUE(chosenHeroes().empty());
    tap("back");
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(chosenHeroes(), std::vector{4});

    deliver(GC_SET_USER_HERO{.errMsg = "NotOwned", .heroId = 4});
    EXPECT_TRUE(toasted("NotOwned"));
    EXPECT_EQ(camp().getUsingHeroId(), 1);
    EXPECT_EQ(camp().getUsingHeroSkin()->goodsId, 1);
}

TEST_F(BattleCampsiteTest, AHeroChosenBeforeTheReplyToTheLastIsToldAfterIt) {
    tap(nameOfHero(4));
    tap("back");
    openCamp();
    tap(nameOfHero(1));
    tap("back");
    deliver(GC_SET_USER_HERO{.heroId = 4});
    EXPECT_EQ(camp().getUsingHeroId(), 1);
    EXPECT_EQ(chosenHeroes(), (std::vector{4, 1}));
}

TEST_F(BattleCampsiteTest, AParachuteAndAFlagAreToldAtOnceAndARefusalIsTakenBack) {
    clearSent();
    tap("equip_v");
    tap(i18n::getParachuteName(6017));
    tap("item_v");
    tap(i18n::getFlagName(8016));
    std::vector<std::pair<int, int>> worn;
    for (const auto& message : sent<CG_WEAR_NEW_EQUIPMENTS>())
        worn.emplace_back(message.newequipment, message.equipType);
    EXPECT_EQ(worn, (std::vector<std::pair<int, int>>{{6017, 16}, {8001, 15}, {8016, 15}}));
    deliver(GC_WEAR_NEW_EQUIPMENTS{6017, 16});
    deliver(GC_WEAR_NEW_EQUIPMENTS{8001, 15});
    EXPECT_EQ(camp().getUsingFlagId(), 8016);
    EXPECT_FALSE(toasted("NotOwned"));
    deliver(GC_WEAR_NEW_EQUIPMENTS{8001, 15});
    EXPECT_TRUE(toasted("NotOwned"));
    EXPECT_EQ(camp().getUsingFlagId(), 8001);
    EXPECT_EQ(camp().getSelectItemData().get()->goodsId, 8001);
}

TEST_F(BattleCampsiteTest, AParachuteChosenOnALostLinkIsChosenOnceItIsBack) {
    UserInfo::setTempUserToken("token");
    UserInfo::updateUserToken();
    NetworkManager::reconnectInit();
    tap("equip_v");
    tap(i18n::getParachuteName(6017));
    EXPECT_TRUE(sent<CG_WEAR_NEW_EQUIPMENTS>().empty());
    NetworkManager::tellReconnected();
    ASSERT_EQ(sent<CG_WEAR_NEW_EQUIPMENTS>().size(), 1u);
    EXPECT_EQ(sent<CG_WEAR_NEW_EQUIPMENTS>()[0].newequipment, 6017);
}

TEST_F(BattleCampsiteTest, NewsKeepTheChoiceAndALostLinkDelaysIt) {
    const GC_USER_INFO card{{.userId = Me, .ownedHeros = {{.heroId = 1, .isOwn = 1, .state = 1}, {4, 1}}}};
    const GC_GET_USER_PACKAGE package{.usingFlag = 8016, .ownFlags = {{8001, 15, 5}, {8016, 15, 14}}};
    tap("item_v");
    const BattleCaItem flag = camp().getSelectItemData().get();
    clearSent();
    deliver(package);
    EXPECT_EQ(camp().getSelectItemData().get(), flag);
    EXPECT_TRUE(shown("x 14"));
    EXPECT_TRUE(sent<CG_WEAR_NEW_EQUIPMENTS>().empty());

    tap("hero_v");
    tap(nameOfHero(4));
    deliver(card);
    EXPECT_EQ(camp().getUsingHeroId(), 4);
    tap("back");
    EventManager::dispatchEvent(GameReConnect{});
    EXPECT_EQ(chosenHeroes(), (std::vector{4, 4})) << "the first may not have arrived";
}

TEST_F(BattleCampsiteTest, TheWheelButtonOfAnEmptyListTellsTheHeroToo) {
    tap(nameOfHero(4));
    deliver(GC_GET_USER_PACKAGE{});
    tap("equip_v");
    ASSERT_TRUE(shown("empty"));
    tap("rotarytablefor");
    EXPECT_EQ(chosenHeroes(), std::vector{4});
}

TEST_F(BattleCampsiteTest, WithoutPaymentsThereAreOnlyHeroes) {
    tap("back");
    G_ClientConfig::values().AndroidChannel = "oppo";
    openCamp();
    EXPECT_FALSE(shown("equip_v"));
    tap(nameOfHero(3));
    EXPECT_FALSE(toasted(LocalText("HeroWays", {camp().getGoodsAccess(3)})));
}
} // namespace

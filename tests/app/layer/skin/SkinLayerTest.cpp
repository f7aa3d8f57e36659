#include "app/layer/skin/SkinLayer.h"

#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/skin/SkinTableViewBoard.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/Popup.h"
#include "game/ui/ViewRoute.h"
#include "tests/support/ClientTest.h"

namespace {

class SkinLayerTest : public ClientTest {
protected:
    static constexpr int WaterGun = 10024;
    static constexpr int HairDryer = 10021;

    void openRoster(int pieces = 20, int gold = 1000, int level = 1) {
        SkinDataManager::getInstance().initData(
            {{.weaponId = WaterGun, .isOwn = 1, .level = level, .pieceNum = pieces, .state = 1},
             {.weaponId = HairDryer, .isOwn = 1, .level = 1}});
        UserInfo::setUserGold(gold);
        goTo("SkinLayer");
        wait(0.5f);
        clearSent();
    }
};

TEST_F(SkinLayerTest, ARefusedChoiceChangesNothingAndCanBeRepeated) {
    openRoster();
    tap("Hair Dryer");
    for (const char* reason : {"NotOwned", ""}) {
        SCOPED_TRACE(reason);
        tap("use");
        tap("use");
        ASSERT_EQ(sent<CG_SET_USER_WEAPON>().size(), 1u) << "a second tap doesn't ask again";
        EXPECT_EQ(sent<CG_SET_USER_WEAPON>()[0].weaponId, HairDryer);
        deliver(GC_SET_USER_WEAPON{reason, HairDryer, 1, 10});
        clearSent();
        EXPECT_EQ(shown("#skin_using_icon.png"), *reason == 0);
    }
}

TEST_F(SkinLayerTest, ALevelUpIsAskedOnceAndCountsAfterThePageHasGone) {
    openRoster();
    tap("upgrade");
    wait(0.6f);
    EXPECT_TRUE(sent<CG_USER_WEAPON_UP_LV>().empty());
    tap("levelUp");
    EXPECT_EQ(Popup::Count(), 0);
    ASSERT_EQ(sent<CG_USER_WEAPON_UP_LV>().size(), 1u);
    ViewRoute::current().Cancel("SkinLayer");
    wait(0.2f);
    deliver(GC_USER_WEAPON_UP_LV{.userWeapon = {.weaponId = WaterGun, .level = 2, .pieceNum = 10}, .gold = 800});
    EXPECT_EQ(SkinDataManager::getInstance().getLevelById(WaterGun), 2);
    EXPECT_EQ(UserInfo::getUserGold(), 800);
}

TEST_F(SkinLayerTest, ALevelThatIsToldDuringTheQuestionAboutItEndsTheQuestion) {
    openRoster();
    tap("upgrade");
    wait(0.6f);
    SkinDataManager::getInstance().renew({{.weaponId = WaterGun, .isOwn = 1, .level = 2, .pieceNum = 10, .state = 1}});
    EXPECT_EQ(Popup::Count(), 0) << "the next level has another price";
}

TEST_F(SkinLayerTest, WhatIsMissingForALevelLeadsToItsSources) {
    struct Case {
        int pieces, gold, level;
        bool adventure, wheel;
    };
    for (const auto& [pieces, gold, level, adventure, wheel] :
         {Case{9, 0, 1, true, false}, {10, 199, 1, true, true}, {999, 9999, 10, false, false}}) {
        SCOPED_TRACE(fmt::format("{} pieces, {} gold, level {}", pieces, gold, level));
        openRoster(pieces, gold, level);
        EXPECT_EQ(shown("top_level"), level == 10);
        if (level < 10) tap("upgrade");
        wait(0.6f);
        EXPECT_EQ(shown("getByAdventure"), adventure);
        EXPECT_EQ(shown("getByWheel"), wheel);
        Popup::PopAll();
        ViewRoute::current().Cancel("SkinLayer");
        wait(0.2f);
    }
}

TEST_F(SkinLayerTest, ThePlaceOfHeroesToComeCantBeSelected) {
    openRoster();
    findOfType<SkinTableViewBoard>()->jumpToBottom();
    frames();
    tap("Coming Soon");
    EXPECT_TRUE(toasted("Coming Soon"));
    EXPECT_EQ(SkinDataManager::getInstance().selectItemData.selectData.get()->RoleId(), WaterGun);
}

} // namespace

#include <gmock/gmock.h>

#include "engine/Modules.h"
#include "game/catalogue/GameDebugData.h"
#include "game/catalogue/GunPointMaps.h"

namespace {

using namespace G_GameDebugData;
using testing::ElementsAre;

std::vector<std::string> names(const std::vector<ModelResources::Item>& items) {
    std::vector<std::string> found;
    for (const auto& item : items) found.push_back(item.name);
    return found;
}

void pushBullets(int launcherId, ModelResources& lists) { lists.plist.push_back({.name = std::to_string(launcherId)}); }

TEST(Catalogue, AnIdFindsTheEntryOfItsOwnTable) {
    EXPECT_EQ(GetBrawler(6)->hpPos, 145);
    EXPECT_EQ(GetBattleBrawler(6)->hpPos, 128);
    EXPECT_EQ(GetBattleBrawler(9)->flashCD, 10);
    EXPECT_EQ(FindElement<element::Brawler>(GetBattleBrawler(3)->elementArray)->bodySize, Size(30, 80));
    EXPECT_EQ(FindElement<element::Brawler>(GetBrawler(3100015)->elementArray)->shadow, 86);
    EXPECT_EQ(GetBattleGun(10004)->consume, 3);
    EXPECT_EQ(GetPveGun(10023)->back().As<element::Skills>()->id, 2);
    EXPECT_EQ(GetBrawler(12), nullptr);
    EXPECT_EQ(GetBattleBrawler(3100001), nullptr);
    EXPECT_EQ(GetBattleGun(10024), nullptr);
    EXPECT_EQ(GetPveGun(10001), nullptr);
    EXPECT_EQ(GetBrawlerLauncherElement(1), nullptr);
}

TEST(Catalogue, LosesNoMonsterAndNoAttack) {
    std::map<G_ELEMENT_TYPES, int> records; // there may be more
    for (const ModelEntry& monster : Monster()) {
        for (const ElementData& record : monster.elementArray) ++records[record.Type()];
    }
    EXPECT_GE(Monster().size(), 62u);
    EXPECT_GE(records[G_ELEMENT_TYPES::Abilities], 87);
    EXPECT_GE(records[G_ELEMENT_TYPES::Skills], 35);
}

TEST(Catalogue, ResourceListsFollowTheMonstersThatOneBringsAlong) {
    const auto slime = GetBrawlerModelPath(GetBrawler(3300006), pushBullets);
    EXPECT_THAT(names(slime->spine), ElementsAre("spine/monster/3300006", "spine/monster/3200013"));
    EXPECT_THAT(names(slime->plist), ElementsAre("10053", "10049", "10050"));
    EXPECT_THAT(names(GetBrawlerModelPath(GetBrawler(3100019), pushBullets)->plist),
                ElementsAre("bullet_10070", "10101", "10102"));
    EXPECT_THAT(names(GetBattleBrawlerModelPath(GetBattleBrawler(10))->spine), ElementsAre("spine/player/1000010"));

    ModelEntry armed = *GetBrawler(1);
    armed.elementArray.push_back(GetPveGun(10017)->front());
    const auto lists = GetBrawlerModelPath(&armed, pushBullets);
    EXPECT_THAT(names(lists->spine), ElementsAre("spine/player/100001", "spine/weapon/10017"));
    EXPECT_THAT(names(lists->plist), ElementsAre("bullet_10017b", "10"));

    armed.elementArray[0].Edit<element::Brawler>()->path = 3;
    EXPECT_FALSE(GetBrawlerModelPath(&armed));
    EXPECT_FALSE(GetBattleBrawlerModelPath(nullptr));
}

TEST(Catalogue, EachHeroHoldsAGunAtHisOwnHeightAndTheEntryStaysAsItWas) {
    const ElementArray tall = PveGunOf(6, 10024), small = PveGunOf(1, 10024);
    EXPECT_EQ(tall[0].As<element::Gun>()->muzzleOffset, Vec2(0, 40));
    EXPECT_EQ(small[0].As<element::Gun>()->muzzleOffset, Vec2(0, 26));
    EXPECT_EQ(GetPveGun(10024)->front().As<element::Gun>()->muzzleOffset, Vec2(0, 21));
    EXPECT_EQ(BattleGunOf(8, 10002)->muzzleOffset, Vec2(0, 40));
    EXPECT_EQ(BattleGunOf(12, 10002)->muzzleOffset, Vec2(0, 36)) << "the gun's own height";
    EXPECT_EQ(GetBattleGun(10002)->muzzleOffset, Vec2(0, 36));
    EXPECT_FALSE(BattleGunOf(1, 10008));
    EXPECT_TRUE(PveGunOf(1, 10001).empty());
    EXPECT_FALSE(BattleGunPointMap::Get(0, 10001));
    EXPECT_FALSE(DungeonGunPointMap::Get(1, 10001));
}

TEST(Catalogue, ThePreviewedLauncherLastsUntilTheRestart) {
    ChangeLauncherId(10040);
    EXPECT_EQ(PveGunOf(1, 10021)[0].As<element::Gun>()->launcherId, 10040);
    Modules::reset();
    EXPECT_EQ(PveGunOf(1, 10021)[0].As<element::Gun>()->launcherId, 11);
}

} // namespace

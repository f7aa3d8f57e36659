// Checks that tools/art draws everything that the catalogs and tables ask for.
#include <fmt/format.h>

#include <filesystem>

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Pictures.h"
#include "engine/skeleton/Skeleton.h"
#include "game/catalogue/GameDebugData.h"
#include "tests/support/StageTest.h"

namespace {

using PackagedArtTest = StageTest;

std::shared_ptr<Skeleton> expectSkeleton(const std::string& path, const std::string& skin,
                                         const std::vector<std::string>& animations) {
    auto skeleton = Skeleton::createUnshared(path);
    EXPECT_FALSE(skeleton->isStandIn()) << path;
    EXPECT_TRUE(skeleton->setSkin(skin)) << path << " lacks the skin " << skin;
    for (const std::string& animation : animations) {
        EXPECT_TRUE(animation.empty() || skeleton->hasAnimation(animation)) << path << " lacks " << animation;
    }
    return skeleton;
}

int modelOf(const ModelEntry& entry) { return entry.elementArray.front().As<element::Brawler>()->modelId; }

TEST_F(PackagedArtTest, EveryMonsterHasTheAnimationsOfItsSkills) {
    for (const ModelEntry& monster : G_GameDebugData::Monster()) {
        std::vector<std::string> animations{"await", "move", "attack"};
        for (const ElementData& data : monster.elementArray) {
            if (const auto* skill = data.As<element::Skills>()) {
                animations.insert(animations.end(),
                                  {skill->animate, skill->anim.start, skill->anim.loop, skill->anim.finish});
            }
        }
        expectSkeleton(fmt::format("spine/monster/{}", modelOf(monster)), "normal", animations);
    }
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(PackagedArtTest, EveryHeroHasItsFiguresAndPortraits) {
    for (const ModelEntry& hero : G_GameDebugData::Brawler()) {
        expectSkeleton(fmt::format("spine/player/{}", modelOf(hero)), "normal",
                       {"await", "run", "dead", "hurt", "hurt_await", "hurt_move", "vfx", "dance_9002", "dance_9020"});
        expectSkeleton(fmt::format("spine/mainPlayer/{}", modelOf(hero)), "default",
                       {"await", "start1", "start1_2", "start2", "display"});
        EXPECT_TRUE(Pictures::find(fmt::format("#head_{}.png", hero.id))) << hero.id;
        EXPECT_TRUE(Pictures::find(fmt::format("#head_round_10000{}.png", hero.id))) << hero.id;
    }
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(PackagedArtTest, EveryGunHasItsMuzzleInFront) {
    const auto muzzle = [](int gun, const std::string& skin, std::string_view bone) {
        const auto skeleton = expectSkeleton(fmt::format("spine/weapon/{}", gun), skin, {"await", "attack", "reload"});
        return skeleton->setupBonePosition(bone).value_or(Vec2{}).x;
    };
    for (const auto& [gun, _] : G_GameDebugData::BattleGun()) EXPECT_GT(muzzle(gun, "level_1", "qianghuo"), 30) << gun;
    for (const auto& [gun, _] : G_GameDebugData::PveGuns()) {
        EXPECT_GT(muzzle(gun, fmt::format("skin_{}", gun), "qianghuo_1"), 30) << gun;
    }
}

TEST_F(PackagedArtTest, EveryRowOfTheTablesHasItsIcon) {
    const struct {
        const char *table, *field, *prefix;
    } icons[] = {
        {"grow", "type", "#game_grow_ic"},
        {"map_items", "id", "#item_"},
        {"pveCamp", "weaponId", "#skin_icon_"},
        {"pveCamp", "skillId", "#skin_skill_"},
        {"pvpHero", "goodsId", "#battleCa_Skin_"},
        {"pvpFlag", "goodsId", "props/flag_icon_"},
        {"pvpParachute", "goodsId", "props/skin_parachute_"},
        {"pvpProp", "goodsId", "props/item_icon_"},
        {"equip/list", "modelId", "props/equip_"},
        {"equip/list", "quality", "props/equip_q"},
    };
    for (const auto& [table, field, prefix] : icons) {
        const Json rows = Json::readFile(fmt::format("data/prod/{}.json", table)).value_or(Json{});
        ASSERT_FALSE(rows.items().empty()) << table;
        for (const Json& row : rows.items()) {
            const std::string picture = fmt::format("{}{}.png", prefix, row[field].asInt(0));
            EXPECT_TRUE(Pictures::find(picture)) << picture;
        }
    }
}

TEST_F(PackagedArtTest, TheEngineReadsEverySkeleton) {
    int count = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(Files::packageFolder() + "res/spine")) {
        if (file.path().extension() != ".atlas") continue;
        const std::string path = std::filesystem::path(file).replace_extension();
        EXPECT_FALSE(Skeleton::createUnshared(path)->isStandIn()) << path;
        ++count;
    }
    EXPECT_GT(count, 0);
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(PackagedArtTest, ASignsRedTipGoesOutWhenItsTrackIsCleared) {
    const Vec2 foot{300, 300}, tipEdge = foot + Vec2{37, 124};
    const auto sign = show(Skeleton::create("spine/map/sign_hero_en"), {.at = foot});
    const auto isLit = [&] {
        wait(0.4f);
        const Color colour = colorAt(tipEdge);
        return colour.r > 180 && colour.g < 110;
    };
    sign->play("normal", true);
    EXPECT_FALSE(isLit());
    sign->play("dengpai", true, 1);
    EXPECT_TRUE(isLit());
    sign->clearTrack(1);
    EXPECT_FALSE(isLit());
}

} // namespace

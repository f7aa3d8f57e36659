#include "game/prefab/bullet/anim/BulletAnim.h"

#include <set>

#include "app/messages_cn/MatchRecords.h"

#include "engine/Audio.h"
#include "engine/ColorRect.h"
#include "engine/Files.h"
#include "engine/Sprite.h"
#include "game/catalogue/GameDebugData.h"
#include "game/esc/EntityManager.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Launchers.h"
#include "game/prefab/bullet/anim/BulletAnimFactory.h"
#include "game/prefab/bullet/anim/BulletAnimPool.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/anim/BulletLook.h"
#include "tests/support/StageTest.h"

namespace {

constexpr int LastId = 256;
using Names = std::vector<std::string>;

class BulletAnimTest : public StageTest {
protected:
    std::shared_ptr<BulletAnim> play(std::shared_ptr<BulletAnim> anim, Vec2 at = {600, 300}) {
        anim->Play();
        return show(std::move(anim), {.at = at});
    }

    static Names namesOf(const std::vector<ModelResources::Item>& items) {
        Names names;
        for (const auto& item : items) names.push_back(item.name);
        return names;
    }
};

// What is shown by a sprite at or below the node.
void collectFrames(const Node& node, std::set<std::string>& names) {
    if (const auto* sprite = dynamic_cast<const Sprite*>(&node)) names.insert(sprite->frame()->name);
    for (const auto& child : node.children()) collectFrames(*child, names);
}

TEST_F(BulletAnimTest, EveryLookFindsItsFramesInTheSheetsThatItNames) {
    for (const bool flying : {true, false}) {
        for (int id = 0; id <= LastId; ++id) {
            const BulletLook* look = flying ? BulletLook::Show(id) : BulletLook::Exposion(id);
            if (!look || look->from.empty() || look->type == BulletLook::Kind::Spine) continue;
            std::string sheets;
            for (const std::string& name : look->from) sheets += Files::read("plist/" + name + ".plist").value_or("");

            const auto anim = play(flying ? BulletAnim::CreateShow(id) : BulletAnim::CreateExposion(id));
            std::set<std::string> used;
            for (int i = 0; i < 100; ++i, Director::step(0.02f)) collectFrames(*anim, used);
            EXPECT_FALSE(used.empty()) << id;
            for (const std::string& frame : used) {
                EXPECT_NE(sheets.find(">" + frame.substr(frame.starts_with('#')) + "<"), sheets.npos)
                    << id << " " << frame;
            }
            anim->Destory();
        }
    }
    EXPECT_EQ(loggedErrors(), Names{});
}

TEST_F(BulletAnimTest, EveryPackagedLauncherHasItsLooks) {
    for (const LauncherData& launcher : G_LauncherModule::Data()) {
        const BulletData& data = *launcher.data;
        if (const auto id = BulletAnimFactory::GetLauncherId(launcher.id)) {
            EXPECT_TRUE(BulletLook::Show(*id)) << launcher.id;
        }
        if (data.explode && data.explode->id) {
            EXPECT_TRUE(BulletLook::Exposion(*data.explode->id)) << launcher.id;
        }
    }
}

TEST_F(BulletAnimTest, TheLooksSideBySide) {
    show(ColorRect::create(Color{120, 170, 100}, Size{1334, 750}));
    int place = 0;
    for (int id = 0; id <= LastId; ++id) {
        if (!BulletLook::Show(id)) continue;
        play(BulletAnim::CreateShow(id), {60 + place % 12 * 108, 690 - place / 12 * 90})->setScale(0.5f);
        ++place;
    }
    for (const char* moment : {"looks_early", "looks_late"}) {
        wait(0.2f);
        picture(moment);
        EXPECT_EQ(standIns(), Names{});
    }
}

TEST_F(BulletAnimTest, APlayEndsOnceAtItsTimeOrNever) {
    const struct {
        int id;
        std::optional<float> seconds;
    } cases[]{{0, 0.1f}, {1, {}},    {5, {}},     {24, 0.55f}, {28, 0.56f}, {32, 2.08f},
              {49, {}},  {50, 0.6f}, {69, 0.88f}, {71, 2.2f},  {79, 0.9f},  {100, 0.12f}};
    for (const auto& [id, seconds] : cases) {
        int ends = 0;
        const auto anim = play(BulletAnim::CreateShow(id, [&] { ++ends; }));
        anim->AutoRemove();
        wait(seconds.value_or(4) - 0.04f);
        EXPECT_EQ(ends, 0) << id;
        wait(0.5f);
        EXPECT_EQ(ends, seconds ? 1 : 0) << id;
        EXPECT_EQ(anim->isOnStage(), !seconds) << id;
        anim->Destory();
    }
}

TEST_F(BulletAnimTest, ALoopingSkeletonReportsEveryLoopAndMirrorsBothWays) {
    int loops = 0;
    const auto slime = play(BulletAnim::CreateShow(34, [&] { ++loops; }));
    EXPECT_TRUE(waitUntil([&] { return loops == 3; }));
    for (const bool flipped : {true, true, false}) {
        slime->setFlippedX(flipped);
        EXPECT_EQ(slime->children().front()->scaleX(), flipped ? -1 : 1);
    }
}

TEST_F(BulletAnimTest, UnknownIds) {
    EXPECT_FALSE(BulletAnimFactory::CreateExposion(22));
    EXPECT_FALSE(BulletAnimFactory::CreateTail(1, {}));
    EXPECT_EQ(play(BulletAnimFactory::CreateShow(22))->ZOrder(), 1000);
    EXPECT_TRUE(logged("ShowConfig == nil: 22"));
    EXPECT_EQ(BulletAnimFactory::CreateShow(24)->ZOrder(), -100);
    EXPECT_EQ(BulletAnimFactory::CreateExposion(1)->ZOrder(), std::nullopt);
}

TEST_F(BulletAnimTest, ThePoolHandsOutAgainWhatNobodyHoldsAsGoodAsNew) {
    BulletAnimPool pool;
    int ends = 0;
    auto first = play(pool.GetFlyBullet(72));
    const BulletAnim* address = first.get();
    first->RegisterCallFunc([&] { ++ends; });
    first->AutoRemove();
    first->setFlippedX(true);
    first->setScale(3);
    wait(2);
    EXPECT_EQ(pool.BulletFlySize(72), 0u) << "still held";
    first.reset();
    EXPECT_EQ(pool.BulletFlySize(72), 1u);

    const auto second = play(pool.GetFlyBullet(72));
    ASSERT_EQ(second.get(), address);
    EXPECT_NE(pool.GetFlyBullet(72), second);
    const Node& flame = *second->children().front();
    EXPECT_EQ(second->scale(), 1);
    EXPECT_EQ(flame.anchor(), Anchor::Left);
    EXPECT_EQ(flame.opacity(), 255);
    wait(2);
    EXPECT_EQ(ends, 1);
    EXPECT_TRUE(second->isOnStage());
}

TEST_F(BulletAnimTest, ResourcesAreListedOnceTheExplosionFirst) {
    ModelResources lists;
    for (const int launcher : {10047, 10047, 10049, 10105, 10116, 999}) {
        BulletAnimFactory::PushResByLauncherId(launcher, lists);
    }
    EXPECT_EQ(namesOf(lists.plist), (Names{"bullet_10046_e", "bullet_10046", "bullet_10004"}));
    EXPECT_EQ(namesOf(lists.spine), Names{"spine/monster/3300009"});
    EXPECT_TRUE(logged("[BulletAnimFactory] GetLauncherId(10116) fail!"));

    record::PvePlayerCombatInfo monster;
    monster.skills = {{.skillId = 1, .skillType = 10116}, {.skillId = 2, .skillType = 10002}};
    EXPECT_EQ(namesOf(BulletAnimFactory::CreateLoadTask({monster, monster}).plist), Names{"bullet_10003"});
}

TEST_F(BulletAnimTest, SoundsGoByIdAndAGrownBulletDecidesTheShot) {
    using namespace BulletAudioEffectFactory;
    const auto launcherC = EntityManager::Make<component::Launcher>();
    launcherC->data = G_LauncherModule::Get(10)->data;
    PlayLaunchByData(*launcherC);
    launcherC->skillBullet = ElementArray{element::Tail{.id = 5}, element::Bullet{.id = 97}};
    PlayLaunchByData(*launcherC);
    PlayEffect(100);
    PlayHit(100);
    PlayExplosion(23);
    PlayExplosion(22);

    Names played;
    for (const auto& sound : Audio::history()) played.push_back(sound.file);
    EXPECT_EQ(played, (Names{"music/bullet/Witch_Normal_attack.ogg", "music/bullet/Witch_Ability_attack.ogg",
                             "music/bullet/bullet_hit_10001.ogg", "music/bullet/bullet_show_23.ogg"}));
}

} // namespace

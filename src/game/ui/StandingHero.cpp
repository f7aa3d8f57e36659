#include "game/ui/StandingHero.h"

#include "engine/skeleton/Skeleton.h"
#include "game/utility/SceneRoots.h"

namespace {
struct HeroPose {
    const char* skin = "normal";
    const char* animation = "await";
    float scale = 1;
    Vec2 shift;
};

HeroPose poseOf(int heroId) {
    constexpr int LastPlainHero = 5;
    if (heroId <= LastPlainHero) return {};
    if (heroId == 10) return {"default", "display", 0.8f, {10, 0}};
    if (heroId == 11) return {"default", "display", 0.6f, {10, 40}};
    return {"default", "display"};
}
} // namespace

std::shared_ptr<Node> createStandingHero(int heroId) {
    const HeroPose pose = poseOf(heroId);
    const auto place = Node::create();
    const auto hero = place->addChild(G_Utility::CreateSpineNoCache(fmt::format("spine/mainPlayer/10000{}", heroId)),
                                      {.at = pose.shift, .scale = pose.scale});
    hero->setSkin(pose.skin);
    hero->play(pose.animation, true);
    return place;
}

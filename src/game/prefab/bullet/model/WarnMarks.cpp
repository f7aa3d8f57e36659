#include "game/prefab/bullet/model/WarnMarks.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr Color WarnRed{146, 0, 0};
constexpr float DiscRadius = 100;
constexpr float BarSide = 10;
constexpr int FinalBarOpacity = 127;
constexpr float RingFrameTime = 0.05f;
} // namespace

std::shared_ptr<Node> WarnMarks::Circle(float radius, float seconds) {
    const float scale = radius / DiscRadius;
    const auto mark = Node::create();
    mark->setName("FixedWarn");

    const auto ring = mark->addChild(Sprite::create("#warn_effect_0.png"), {.scale = scale});
    const Animation& pulse = AnimationCache::get("warn_effect", "warn_effect_%d.png", 0, 4, RingFrameTime);
    ring->runAction(Actions::forever(Actions::animate(pulse)));

    const auto disc = mark->addChild(Sprite::create("#warn_effect.png"), {.scale = 0});
    disc->setColor(WarnRed);
    disc->setOpacity(0);
    disc->runAction(Actions::parallel({Actions::scaleTo(seconds, scale), Actions::fadeIn(seconds)}));
    return mark;
}

std::shared_ptr<Node> WarnMarks::Line(Size size, float seconds) {
    const auto mark = Node::create();
    mark->setName("LineWarn");
    const auto bar = mark->addChild(Sprite::create("#pb_rect_white.png"), Vec2{size.width / 2, 0});
    bar->setScale(size.width / BarSide, size.height / BarSide);
    bar->setColor(WarnRed);
    bar->setOpacity(0);
    bar->runAction(Actions::fadeTo(seconds, FinalBarOpacity));
    return mark;
}

std::shared_ptr<Sprite> WarnMarks::Disc(Size size) {
    const auto disc = Sprite::create("#warn_effect.png");
    disc->setScale(size.width / (2 * DiscRadius), size.height / (2 * DiscRadius));
    disc->setColor({200, 10, 10});
    disc->setOpacity(DiscOpacity);
    return disc;
}

std::vector<Vec2> WarnMarks::DiscOutline(Size size) {
    constexpr int Corners = 16;
    std::vector<Vec2> corners;
    for (int i = 0; i < Corners; ++i) {
        const Vec2 way = Vec2::fromAngle(2 * Pi * i / Corners);
        corners.emplace_back(way.x * size.width / 2, way.y * size.height / 2);
    }
    return corners;
}

void WarnMarks::AddToGround(const std::shared_ptr<Node>& picture, Vec2 at) {
    picture->setPosition(at);
    G_Utility::AddPrefabToRoot(picture, GroundZ(at.y));
}

int WarnMarks::GroundZ(float y) { return G_Utility::GetZorder(y) - 20; }

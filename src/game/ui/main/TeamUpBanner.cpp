#include "game/ui/main/TeamUpBanner.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"

namespace {
constexpr float BannerWidth = 392, BannerHeight = 84;
constexpr float GrowTime = 0.2f, StayTime = 0.7f, ShrinkTime = 0.2f;
constexpr Vec2 StarPlaces[] = {{-120, 44}, {0, 62}, {120, 44}};
} // namespace

void showTeamUp(Node& screen) {
    using namespace Actions;
    const auto banner =
        screen.addChild(Node::create(), {.at = Director::center() + Vec2{0, 200}, .name = "teamUpBanner"});
    const auto panel =
        banner->addChild(NineSlice::create("#main_bg1.png", {1, BannerHeight}), {.anchor = Anchor::Center});
    panel->runAction(tween(GrowTime, [](Node& node, float progress) {
        node.setSize({std::max(1.f, BannerWidth * progress), BannerHeight});
    }));
    const auto title = banner->addChild(Sprite::create(i18n::getSpriteName("#main_w1.png")), {.scale = 0.f});
    title->runAction(ease(Ease::BackOut, scaleTo(GrowTime, 1)));
    for (const Vec2 place : StarPlaces)
        banner->addChild(Sprite::create("#main_start1.png"), place)->runAction(rotateBy(GrowTime + StayTime, 360));
    banner->runAction(sequence({delay(GrowTime + StayTime), scaleTo(ShrinkTime, 0), removeSelf()}));
}

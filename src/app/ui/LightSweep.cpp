#include "app/ui/LightSweep.h"

#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Sprite.h"
#include "engine/ui/StencilClip.h"

void sweepLight(Node& emblem, std::string_view silhouette, float scale) {
    constexpr int Above = 4;
    const auto outline = Sprite::create(silhouette);
    outline->setScale(scale);
    const auto clip = emblem.addChild(StencilClip::create({.stencil = outline}), Above);
    const auto band = clip->addChild(ColorRect::create(Colors::White.withAlpha(190), {40, 120}),
                                     {.at = Vec2{-40, 30}, .anchor = Anchor::Center});
    band->setRotation(37);
    band->runAction(Actions::moveTo(0.2f, {90, -70}));
    clip->runAction(Actions::sequence({Actions::delay(0.2f), Actions::removeSelf()}));
}

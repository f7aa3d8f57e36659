#include "game/ui/dialog/DialogParts.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/ColorRect.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"

void DialogParts::AddTapToCloseHint(Node& root, Size panel, Color color) {
    constexpr Size Line{120, 2};
    const float y = -panel.height / 2 + 38;
    const auto hint = root.addChild(
        BitmapLabel::create({.text = i18n::text("tapclose"), .font = "fonts/equip_prop.fnt", .color = color}),
        {.at = Vec2{0, y}, .scale = 0.75f});
    const float distance = (hint->boundingBox().width + Line.width) / 2 + 14;
    for (const float x : {-distance, distance}) {
        root.addChild(ColorRect::create(color.withAlpha(170), Line), {.at = Vec2{x, y}, .anchor = Anchor::Center});
    }
}

std::shared_ptr<Sprite> DialogParts::AddBurst(Node& root, float delay) {
    const auto burst = root.addChild(Sprite::create(), {.scale = 2, .name = "burst"});
    const Animation frames = Animation::numbered("main_reward_eff_%d.png", 1, 20, EffectFrameTime);
    burst->runAction(Actions::sequence({Actions::delay(delay), Actions::animate(frames), Actions::removeSelf()}));
    return burst;
}

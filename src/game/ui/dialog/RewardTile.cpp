#include "game/ui/dialog/RewardTile.h"

#include "engine/Sprite.h"
#include "game/ui/PropsIconCache.h"
#include "varogame/UILanguageLabel.h"

std::shared_ptr<Node> createRewardTile(std::shared_ptr<Node> icon, int quality, std::optional<int> count) {
    constexpr float Side = 100, IconSide = 72;
    const auto tile = PropsIconCache::GetEquipQuality(quality);
    tile->setSize({Side, Side});
    const float scale = IconSide / std::max({icon->width(), icon->height(), 1.f});
    tile->addChild(std::move(icon), {.at = Vec2{Side / 2, Side / 2}, .scale = scale});
    if (count) {
        tile->addChild(UILanguageLabel::create(
                           {.text = fmt::format("x{}", *count), .size = 22, .outline = {Colors::Black, 2}}),
                       {.at = Vec2{Side - 6, 18}, .anchor = Anchor::Right})
            ->shrinkToWidth(Side - 12);
    }
    return tile;
}

std::shared_ptr<Node> createGoldTile(std::optional<int> count) {
    return createRewardTile(Sprite::create("#main_gold.png"), 0, count);
}

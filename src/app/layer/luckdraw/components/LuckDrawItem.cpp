#include "app/layer/luckdraw/components/LuckDrawItem.h"

#include <fmt/format.h>

#include "app/layer/luckdraw/components/LuckDrawLook.h"
#include "engine/Actions.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "game/Enums.h"

namespace {
constexpr Color RarityColors[] = {{105, 192, 90}, {210, 121, 238}, {255, 137, 41}, {255, 79, 79}};
constexpr int TopRarity = std::size(RarityColors);
constexpr Size SectorSize{126, 144};
constexpr float SectorY = -8;
constexpr float PrizeRoom = 56;
constexpr float PrizeNameScale = 0.76f;
constexpr Vec2 PrizeNamePlace{0, 39};
constexpr float PrizeNameWidth = 96;
} // namespace

LuckDrawItem::LuckDrawItem() {
    _backdrop = addChild(Sprite::create("#luck_rarity.png"), Vec2{0, SectorY});
    _backdrop->setSize(SectorSize);
    _icon = addChild(Node::create());
    _star = addChild(Particles::create("particle/star.plist"));
    _name = addChild(BitmapLabel::create({.font = "fonts/pb_outline_1.fnt"}),
                     {.at = PrizeNamePlace, .anchor = Anchor::Center, .scale = PrizeNameScale, .z = 1});
    _name->shrinkToWidth(PrizeNameWidth / PrizeNameScale);
    _light = addChild(Sprite::create("#luck_rarity.png"), {.at = Vec2{0, SectorY}, .z = 2});
    _light->setSize(SectorSize);
    _light->setBlend(Blend::Additive);
    _light->setOpacity(0);
    _backdrop->setVisible(false);
}

void LuckDrawItem::reloadData(const LuckDrawEntry& entry) {
    using namespace Actions;
    const int rarity = entry.type == ItemType::HERO ? TopRarity : entry.rare + entry.multiRate - 1;
    _backdrop->setVisible(true);
    _backdrop->setColor(RarityColors[std::clamp(rarity, 1, TopRarity) - 1]);
    rarity >= TopRarity ? _star->start() : _star->stop();

    _icon->removeAllChildren();
    _icon->addChild(LuckDrawLook::createPrizeIcon(entry, PrizeRoom), Vec2{0, -4});
    _name->setString(fmt::format("{} x{}", LuckDrawLook::prizeName(entry), int64_t{entry.count} * entry.multiRate));

    stopAllActions();
    setScale(0);
    runAction(ease(Ease::BounceOut, scaleTo(0.5f, 1)));
    _name->stopAllActions();
    _name->setScale(PrizeNameScale);
    _name->setOpacity(0);
    _name->runAction(sequence({delay(0.3f), fadeIn(0.1f)}));
}

void LuckDrawItem::multiData() {
    using namespace Actions;
    _name->runAction(sequence({scaleTo(0.1f, 2 * PrizeNameScale), delay(0.3f), scaleTo(0.1f, PrizeNameScale)}));
}

void LuckDrawItem::flash() {
    using namespace Actions;
    _light->runAction(repeat(sequence({fadeTo(0.08f, 170), fadeOut(0.16f)}), 3));
}

#include "game/ui/dialog/RewardItem.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "game/Enums.h"
#include "game/ui/ItemTile.h"
#include "game/ui/PropsIconCache.h"

namespace {
constexpr float IconScale = 0.8f;
constexpr float CountScale = 0.6f;
constexpr float LabelWidth = RewardItem::Side + 22; // leaves a gap to the next tile's texts
constexpr Vec2 IconPlace{RewardItem::Side / 2, RewardItem::Side / 2 + 22};

std::shared_ptr<BitmapLabel> createCountLabel(std::string text = {}) {
    auto label = BitmapLabel::create({.text = std::move(text), .font = "fonts/lv_numbers.fnt"});
    label->setScale(CountScale);
    return label;
}
} // namespace

std::shared_ptr<RewardItem> RewardItem::Create() { return std::make_shared<RewardItem>(); }

std::shared_ptr<Node> RewardItem::CreateOreIcon(int count) {
    auto node = Node::create();
    node->addChild(PropsIconCache::GetEquipQuality(0));
    node->addChild(Sprite::create("#main_stone.png"), {.scale = IconScale});
    node->addChild(createCountLabel(fmt::format("+{}", count)), Vec2{0, -Side / 2});
    return node;
}

RewardItem::RewardItem() {
    setSize({Side, Side});
    setAnchor(Anchor::Center);
    _bg = addChild(PropsIconCache::GetEquipQuality(0), IconPlace);
    _bg->setScale(Side / _bg->width());
    _nameLabel = addChild(Label::create({.size = 23, .outline = {Colors::Black, 2}}), Vec2{Side / 2, 10}, 1);
    _nameLabel->shrinkToWidth(LabelWidth);
    _label = addChild(createCountLabel(), Vec2{Side / 2, -15}, 1);
    _label->shrinkToWidth(LabelWidth / CountScale);
}

void RewardItem::SetData(const RewardEntry& entry) {
    const bool isEquipment = entry.itemType == ItemType::EQUIP;
    const ItemLook look = itemLook(entry.itemType, entry.id);
    PropsIconCache::SetEquipQualityTexture(*_bg, look.quality);
    if (_icon) _icon->removeFromParent();
    _icon = look.icon;
    if (_icon) addChild(_icon, {.at = IconPlace, .scale = IconScale});

    _nameLabel->setString(i18n::text(look.name));
    _nameLabel->setScale(isEquipment ? 0.8f : 1);
    _nameLabel->setVisible(entry.count > 0);
    _label->setString(entry.count > 1 ? fmt::format("+{}", int64_t{entry.count} * entry.multiple) : "");
}

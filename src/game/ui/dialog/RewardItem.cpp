#include "game/ui/dialog/RewardItem.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "game/Enums.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/equipment/EquipSource.h"

namespace {
constexpr float IconScale = 0.8f;
constexpr float CountScale = 0.6f;
constexpr float LabelWidth = RewardItem::Side + 22; // leaves a gap to the next tile's texts
constexpr Vec2 IconPlace{RewardItem::Side / 2, RewardItem::Side / 2 + 22};

struct Look {
    std::string_view name; // a key or a ready text
    std::shared_ptr<Sprite> icon;
    int quality = 0;
};

Look equipmentLook(int id) {
    const EquipDefinition* row = EquipSource::getInstance().GetEquip(id);
    if (!row) return {"Equipment"};
    return {"Equipment", PropsIconCache::GetEquip(row->modelId), row->quality};
}

Look lookOf(const RewardEntry& entry) {
    switch (entry.itemType) {
        case ItemType::GEM:
            return {"gem", Sprite::create("#main_gem.png")};
        case ItemType::GOLD:
            return {"gold", Sprite::create("#main_gold.png")};
        case ItemType::ORE:
            return {"enhancementdust", Sprite::create("#main_stone.png")};
        case ItemType::SKIN_PIECE:
            return {"英雄碎片", Sprite::create(fmt::format("#hero_piece_10000{}.png", entry.id))};
        case ItemType::WEAPONS_PIECE:
            return {"item_type_37", Sprite::create(fmt::format("#weapons_piece_{}.png", entry.id))};
        case ItemType::EQUIP:
            return equipmentLook(entry.id);
        case ItemType::FLAG:
            return {"item_type_15", PropsIconCache::GetFlag(entry.id)};
        case ItemType::SKYDIVING:
            return {"item_type_16", PropsIconCache::GetParachute(entry.id)};
        case ItemType::PVP_PROP:
            return {"item_type_40", PropsIconCache::GetItem(entry.id)};
        case ItemType::SKIN:
        case ItemType::HERO:
            return {"item_type_38", Sprite::create(fmt::format("#head_{}.png", entry.id))};
        default:
            return {"未知"};
    }
}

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
    const Look look = lookOf(entry);
    PropsIconCache::SetEquipQualityTexture(*_bg, look.quality);
    if (_icon) _icon->removeFromParent();
    _icon = look.icon;
    if (_icon) addChild(_icon, {.at = IconPlace, .scale = IconScale});

    _nameLabel->setString(i18n::text(look.name));
    _nameLabel->setScale(isEquipment ? 0.8f : 1);
    _nameLabel->setVisible(entry.count > 0);
    _label->setString(entry.count > 1 ? fmt::format("+{}", int64_t{entry.count} * entry.multiple) : "");
}

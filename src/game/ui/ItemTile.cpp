#include "game/ui/ItemTile.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/equipment/data/EquipSource.h"
#include "game/ui/shop/ShopDefined.h"
#include "varogame/Look.h"

namespace {
constexpr float TileIconShare = 0.76f;

ItemLook equipmentLook(int id) {
    const EquipDefinition* row = EquipSource::getInstance().GetEquip(id);
    if (!row) return {"Equipment"};
    return {"Equipment", PropsIconCache::GetEquip(row->modelId), row->quality};
}
// For an event's items in the bag, and for the points that tasks give.
ItemLook activityLook(int id) {
    const std::string name = i18n::getItemInfo(id).name;
    if (id <= ItemType::ACTIVITY || name.empty()) return {"item_type_6", Sprite::create("#prop_icon_6.png")};
    return {name, Sprite::create(fmt::format("#prop_icon_{}.png", id))};
}
// For kinds whose items all share one name and one picture.
ItemLook kindLook(int itemType, std::string_view picture) {
    return {fmt::format("item_type_{}", itemType), Sprite::create(picture)};
}
} // namespace

ItemLook itemLook(int itemType, int id) {
    switch (itemType) {
        case ItemType::GEM:
            return {"gem", Sprite::create("#main_gem.png")};
        case ItemType::GOLD:
            return {"gold", Sprite::create("#main_gold.png")};
        case ItemType::ORE:
            return {"enhancementdust", Sprite::create("#main_stone.png")};
        case ItemType::SKIN_PIECE:
            return {"英雄碎片", Sprite::create(fmt::format("#hero_piece_10000{}.png", id))};
        case ItemType::WEAPONS_PIECE:
            return {"item_type_37", PropsIconCache::GetWeaponsPiece(id)};
        case ItemType::ACTIVITY:
        case ItemType::EXP_CARD:
        case ItemType::GOLD_CARD:
        case ItemType::WEAPON_TRIAL:
            return activityLook(id);
        case ItemType::EXP:
        case ItemType::FUNGIBLE:
        case ItemType::INTEGRAL_TICKET:
        case ItemType::GOLD_TICKET:
        case ItemType::SILVER_TICKET:
            return kindLook(itemType, fmt::format("#prop_icon_{}.png", itemType));
        case ItemType::WEAPON_POWER:
            return kindLook(itemType, "#prop_icon_80002.png");
        case ItemType::DOUBLE_BOX_PIECE:
            return kindLook(itemType, "#main_doubleler.png");
        case ItemType::BOX:
            return {"item_type_4", PropsIconCache::GetItem(id)};
        case ItemType::EQUIP:
            return equipmentLook(id);
        case ItemType::FLAG:
            return {"item_type_15", PropsIconCache::GetFlag(id)};
        case ItemType::SKYDIVING:
            return {"item_type_16", PropsIconCache::GetParachute(id)};
        case ItemType::WEAPON:
        case ItemType::WEAPON_SKIN:
            return {itemType == ItemType::WEAPON ? "item_type_10" : "item_type_18", Sprite::create(WeaponPicture(id))};
        case ShopDefined::ItemTypes::Dance:
            return {"item_type_17", Sprite::create(fmt::format("#skin_action_{}.png", id))};
        case ItemType::PVP_PROP:
            return {"item_type_40", PropsIconCache::GetItem(id)};
        case ItemType::SKIN:
        case ItemType::HERO:
            return {"item_type_38", Sprite::create(fmt::format("#head_{}.png", id))};
        default:
            logError("[ItemTile] nothing shows an item of type {} ({})", itemType, id);
            return {"未知"};
    }
}

std::shared_ptr<Node> createTile(std::shared_ptr<Node> content, int quality, float side) {
    const auto tile = PropsIconCache::GetEquipQuality(quality);
    tile->setSize({side, side});
    const float room = side * TileIconShare;
    if (content) tile->addChild(fit(std::move(content), {room, room}), pinTo(*tile, Anchor::Center));
    return tile;
}

std::shared_ptr<Node> createItemTile(int itemType, int id, int64_t count, float side) {
    const ItemLook look = itemLook(itemType, id);
    if (!look.icon) return nullptr;
    const auto tile = createTile(look.icon, look.quality, side);
    const float margin = side * 0.07f;
    if (count > 0)
        tile->addChild(label(ReadyText(fmt::format("x{}", count)), {side * 0.22f}, side - 2 * margin),
                       pinTo(*tile, Anchor::BottomRight, {margin, margin}));
    return tile;
}

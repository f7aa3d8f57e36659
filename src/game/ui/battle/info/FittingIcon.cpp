#include "game/ui/battle/info/FittingIcon.h"

#include <algorithm>

#include "app/events/BattleEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameDefined.h"
#include "game/battle/items/BattleItemModule.h"
#include "varogame/Look.h"

namespace {

namespace Kinds = BattleGameDefined::ItemTypes;

struct FittingKind {
    int type;
    const char* name;
    const char* placeholder;
    const char* gain;
    std::string_view unit;
    float factor = 1;
};
constexpr FittingKind FittingKinds[] = {
    {Kinds::Muzzle, "枪口", "#equip_muzzle.png", "damage", "%"},
    {Kinds::Sight, "瞄准镜", "#equip_sight.png", "crit", "%"},
    {Kinds::Helmet, "头盔", "#equip_helmet.png", "hp+", ""},
    {Kinds::Vest, "防弹衣", "#equip_vest.png", "reduction", "%"},
    {Kinds::Shoes, "鞋子", "#equip_shoes.png", "movespeed", "%", 100},
    {Kinds::Clip, "弹夹", "#equip_clip.png", "bomb", "%", 100},
};
constexpr float FittingPitch = 73, FirstFitting = -214;
constexpr Color FittingLevels[] = {{255, 255, 255}, {0, 233, 230}, {238, 173, 67}};

} // namespace

FittingIcon::FittingIcon() {
    for (Vec2 place{FirstFitting, 5}; const FittingKind& kind : FittingKinds) {
        const auto root = addChild(Node::create(), place);
        place.x += FittingPitch;
        for (const char* picture : {"#slot_shadow_small.png", "#slot_bg_small.png"})
            root->addChild(Sprite::create(picture), {.scale = 0.7f});
        root->addChild(Sprite::create(kind.placeholder));
        Icon& icon = _icons[kind.type];
        icon.item = root->addChild(Sprite::create(kind.placeholder), {.scale = 0.9f});
        icon.item->setVisible(false);
        icon.level = root->addChild(label("LV.1", {16}), Vec2{0, -30});
        icon.level->setVisible(false);
        icon.name = root->addChild(label(kind.name, {16, Color{150, 150, 150}}, FittingPitch - 5), Vec2{0, -50});
    }
    listen<BattlePickupItem>(this, [this](const BattlePickupItem& event) {
        const CarriedItem& item = event.data->item;
        if (BattleGameDefined::IsLevelEquip(item.type)) _Update(item.type, &item);
    });
    listen<BattleUpdateFollow>(this, [this] { _ShowFollowed(); });
    _ShowFollowed(); // after coming back into a match
}

void FittingIcon::_Update(int kind, const CarriedItem* item) {
    const Icon& icon = _icons.at(kind);
    icon.item->setVisible(item);
    icon.level->setVisible(item);
    icon.name->setVisible(item);
    if (!item) return;
    icon.item->setPicture(fmt::format("#slot_{}.png", item->id));
    const size_t level = std::clamp<int>(item->level, 1, std::size(FittingLevels));
    icon.level->setMyString(fmt::format("Lv.{}", item->level));
    icon.level->setColor(FittingLevels[level - 1]);
    icon.name->setMyString("");
}

void FittingIcon::_ShowFollowed() {
    component::EquipItems* itemsC = component::EquipItems::Followed();
    if (!itemsC) return;
    for (const FittingKind& kind : FittingKinds) _Update(kind.type, itemsC->GetItem(kind.type));
}

std::string FittingIcon::_ConverValue(int kind, float value) {
    const auto row = std::ranges::find(FittingKinds, kind, &FittingKind::type);
    if (value <= 0 || row == std::end(FittingKinds)) return {};
    return i18n::text(row->gain) + ReadyText(value * row->factor).text + std::string(row->unit);
}

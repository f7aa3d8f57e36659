#include "app/layer/luckdraw/components/LuckDrawLook.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/tables/LuckDrawEntry.h"
#include "game/ui/ItemTile.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/equipment/data/EquipDefined.h"
#include "varogame/UIBMLabel.h"
#include "varogame/UIButton.h"

namespace LuckDrawLook {
namespace {
constexpr float LargestRadius = 272;
constexpr float Gap = 12;
constexpr float WheelY = 336;
constexpr Vec2 VideoMarkPlace{46, 44};

// The digits of an equipment's id are its properties.
struct EquipDigits {
    int part, stage, colour;

    explicit EquipDigits(int id) : part(id / 10000 % 10), stage(id / 10 % 10), colour(id % 10) {}
};

float shownRadius() { return std::min(LargestRadius, (Director::center().x - 2 * Gap) / 2); }

std::shared_ptr<Sprite> bareIcon(const LuckDrawEntry& prize) {
    if (prize.type == ItemType::HERO) return Sprite::create(fmt::format("#luck_hero_{}.png", prize.rewardId));
    if (prize.type != ItemType::EQUIP) return itemLook(prize.type, prize.rewardId).icon;
    const EquipDigits equip(prize.rewardId);
    return PropsIconCache::GetEquipPart(equip.colour, equip.part);
}

std::shared_ptr<Node> createStageBadge(int stage) {
    const auto badge = Sprite::create("#luck_equip_ic_3.png");
    badge->addChild(UIBMLabel::Create({.text = EquipDefined::ConverStage(stage), .font = "fonts/equip_stage.fnt"}),
                    badge->size().center());
    return badge;
}
} // namespace

float wheelScale() { return shownRadius() / WheelRadius; }

Vec2 wheelPlace() { return {Director::center().x - Gap - shownRadius(), WheelY}; }

Vec2 columnPlace() { return Director::center() + Vec2{250, 0}; }

std::shared_ptr<Node> createPrizeIcon(const LuckDrawEntry& prize, float room) {
    auto holder = Node::create();
    const auto icon = bareIcon(prize);
    if (!icon) return holder;
    holder->addChild(fit(icon, {room, room}));
    if (prize.type == ItemType::EQUIP) {
        holder->addChild(createStageBadge(EquipDigits(prize.rewardId).stage),
                         {.at = Vec2{-room, room} * 0.36f, .scale = room / 70});
    }
    return holder;
}

std::string prizeName(const LuckDrawEntry& prize) {
    constexpr std::string_view Parts[] = {"", "(头部)", "(上衣)", "(手套)", "(腰饰)", "(裤子)", "(鞋)"};
    switch (prize.type) {
        case ItemType::GOLD:
            return i18n::text("金币");
        case ItemType::ORE:
            return i18n::text("强化之尘");
        case ItemType::EQUIP: {
            const size_t part = EquipDigits(prize.rewardId).part;
            return i18n::text(fmt::format("装备{}", part < std::size(Parts) ? Parts[part] : ""));
        }
        case ItemType::SKIN_PIECE:
            return i18n::text("英雄碎片");
        case ItemType::WEAPONS_PIECE:
            return i18n::text("枪械碎片");
        case ItemType::HERO:
            return i18n::text("英雄");
        case ItemType::PVP_PROP:
            return i18n::text("道具");
        case ItemType::FLAG:
            return i18n::text("旗帜");
        case ItemType::SKYDIVING:
            return i18n::text("降落伞");
        default:
            return i18n::text(itemLook(prize.type, prize.rewardId).name);
    }
}

void bounceIn(Node& node, float delay) {
    using namespace Actions;
    node.setScale(0);
    node.runAction(sequence(
        {Actions::delay(delay), scaleTo(0, 0.3f), scaleTo(0.1f, 1.1f), scaleTo(0.1f, 0.9f), scaleTo(0.1f, 1)}));
}

std::shared_ptr<Sprite> addVideoMark(UIButton& button) {
    return button.getNormalNode()->addChild(Sprite::create("#pb_video.png"), {.at = VideoMarkPlace, .scale = 0.9f});
}

std::shared_ptr<Sprite> createLoop(const char* frames, int count) {
    constexpr float FrameTime = 0.06f;
    auto light = Sprite::create();
    light->runAction(Actions::forever(Actions::animate(Animation::numbered(frames, 1, count, FrameTime))));
    return light;
}

} // namespace LuckDrawLook

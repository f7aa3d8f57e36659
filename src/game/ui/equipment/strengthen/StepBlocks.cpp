#include "game/ui/equipment/strengthen/StepBlocks.h"

#include "app/i18n/i18n.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "game/ui/equipment/PropertyRows.h"
#include "game/ui/equipment/strengthen/StepPrice.h"
#include "varogame/Plate.h"

namespace StepBlocks {
namespace {
using EquipDefined::NameText;
using EquipDefined::NewValue;
using EquipDefined::PropsWidth;
using EquipDefined::ValueConverString;
namespace PropTitles = EquipDefined::PropTitles;

constexpr float StepWidth = 460;
constexpr float StepNameWidth = 150;
constexpr Size SlotSize{PropsWidth, 24};
constexpr float SlotMargin = 24;
constexpr int SlotLevels = 3; // every third level adds a property
constexpr int MostSlots = 4;

constexpr float PriceDistance = 90;
constexpr Size PriceBox{46, 46};

std::shared_ptr<Node> sectionTitle(int section) {
    return EquipDefined::CreatePropTitle(ReadyText(i18n::getPropType(section)));
}

std::shared_ptr<Node> number(const std::string& text) {
    return UIBMLabel::Create({.text = text, .font = "equip_prop_outline1_num", .size = 22});
}

std::shared_ptr<Node> gainText(const std::string& text, float size) {
    return UIBMLabel::Create({.text = text, .font = "equip_prop_outline2", .size = size, .color = Palette::Lime});
}

// The difference of the values as they are shown, so that the numbers add up.
std::string gained(double before, double after, int valueType) {
    const bool isShare = valueType == EquipDefined::ValueTypes::Percentage;
    const double scale = isShare ? 100 : 1;
    const double gain = NewValue(after * scale).value - NewValue(before * scale).value;
    return fmt::format("(+{}{})", NewValue(gain).Text(), isShare ? "%" : "");
}

std::shared_ptr<Node> slot(const PropertyRecord& prop) {
    const auto line = Node::create(SlotSize);
    const auto value = EquipDefined::ValueText(ValueConverString(prop.value, prop.valueType));
    line->addChild(NameText(i18n::getPropType(prop.type), SlotSize.width - value->width() - 2 * SlotMargin - 12),
                   pinTo(*line, Anchor::Left, {SlotMargin, 0}));
    line->addChild(value, pinTo(*line, Anchor::Right, {SlotMargin, 0}));
    return line;
}

std::shared_ptr<Node> emptySlot(bool isNext) {
    const auto line = Node::create(SlotSize);
    const auto band = NineSlice::create("#barrage_label_bg.png", {SlotSize.width - SlotMargin, SlotSize.height - 4});
    band->setColor(Palette::Ink);
    band->setOpacity(60);
    line->addChild(band, line->size().center());
    const std::shared_ptr<Node> content =
        isNext ? gainText(i18n::text("nextenhancement"), 18) : fit(Sprite::create("#equip_ic_6.png"), {20, 20});
    line->addChild(content, pinTo(*line, Anchor::Center));
    return line;
}

std::shared_ptr<Node> price(std::string_view picture, int64_t amount, int64_t balance) {
    const auto box = plate(PriceBox, Palette::Ink);
    box->addChild(fit(Sprite::create(picture), {36, 36}), PriceBox.center());
    const auto text = label(amount, Style::Body.in(StepPrice::ColorOf(amount, balance)), PriceDistance - 6);
    return column({box, text}, 1);
}
} // namespace

std::shared_ptr<Node> Base(const EquipData& equip) {
    const auto props = equip.GetBaseProp();
    if (props.empty()) return nullptr;
    const PropertyRecord& prop = props.front();
    Nodes parts{NameText(i18n::getPropType(prop.type), StepNameWidth, 22),
                number(ValueConverString(prop.value, prop.valueType))};
    const double* growth = equip.IsQualityLv() ? nullptr : equip.NextStrengthen();
    if (growth) {
        const double next = (*growth + 1) * prop.base;
        parts.push_back(Sprite::create("#equip_ic_8.png"));
        parts.push_back(number(ValueConverString(next, prop.valueType)));
        parts.push_back(gainText(gained(prop.value, next, prop.valueType), 22));
    }
    return column({sectionTitle(PropTitles::Base), fit(row(parts, 10), {StepWidth, 26})}, 2);
}

std::shared_ptr<Node> Strengthen(const EquipData& equip) {
    const int slots = std::min(equip.MaxLv() / SlotLevels, MostSlots);
    if (slots < 1) return nullptr;
    const bool isNext = equip.Level() < slots * SlotLevels && (equip.Level() + 1) % SlotLevels == 0;
    Nodes rows{sectionTitle(PropTitles::Strengthen)};
    for (const PropertyRecord& prop : equip.GetStrengthenProps()) rows.push_back(slot(prop));
    const size_t held = rows.size();
    while (rows.size() <= static_cast<size_t>(slots)) rows.push_back(emptySlot(isNext && rows.size() == held));
    return column(rows);
}

std::shared_ptr<Node> Price(const EquipData& equip) {
    const auto block = Node::create({PropsWidth, 74});
    const EquipCost* cost = equip.Cost();
    if (!cost) return block;
    Nodes prices;
    if (cost->gold > 0) prices.push_back(price("#main_gold.png", cost->gold, UserInfo::getUserGold()));
    if (cost->ore > 0) prices.push_back(price("#main_stone.png", cost->ore, UserInfo::getOre()));
    float x = block->width() / 2 - PriceDistance * static_cast<float>(prices.size() - 1) / 2;
    for (const auto& entry : prices) {
        block->addChild(entry, {.at = Vec2{x, block->height() / 2}, .anchor = Anchor::Center});
        x += PriceDistance;
    }
    block->addChild(label(ReadyText(i18n::text("Cost") + ":"), Style::Body, 80), pinTo(*block, Anchor::Left, {16, 0}));
    return block;
}

} // namespace StepBlocks

#include "game/ui/equipment/EquipmentAllProps.h"

#include "app/i18n/i18n.h"
#include "engine/NineSlice.h"
#include "game/ui/equipment/EquipmentWear.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size SquareSize{489, 481};
constexpr float SquareTop = 575;
constexpr float BaseTitle = SquareTop - 34;
constexpr float AddTitle = BaseTitle - 141;
constexpr float FirstLine = 45;
constexpr float LinePitch = 26;
constexpr float LastLine = 112; // above the button that closes the list
constexpr float ColumnX = 120;
constexpr Size EntrySize{232, 20};

std::shared_ptr<Node> createEntry(const PropertyRecord& prop) {
    const auto band = NineSlice::create("#barrage_label_bg.png", EntrySize);
    band->setColor(Palette::Slate);
    const float middle = EntrySize.height / 2;
    const auto value = EquipDefined::ValueText(EquipDefined::ValueConverString(prop.value, prop.valueType), 90);
    band->addChild(value, {.at = Vec2{EntrySize.width - 8, middle}, .anchor = Anchor::Right});
    band->addChild(
        EquipDefined::NameText(i18n::getPropType(prop.type), std::min(160.f, EntrySize.width - value->width() - 24)),
        {.at = Vec2{8, middle}, .anchor = Anchor::Left});
    return band;
}
} // namespace

EquipmentAllProps::EquipmentAllProps(const EquipDefined::Totals& totals) {
    const Size panel = EquipmentWear::PanelSize;
    setSize(panel);
    setAnchor(Anchor::Center);
    addChild(ButtonFactory::touchButton(panel), panel.center());
    addChild(NineSlice::create("#equip_bg3.png", SquareSize),
             {.at = Vec2{panel.width / 2, SquareTop}, .anchor = Anchor::Top});
    _AddSection(EquipDefined::PropTitles::Base, totals.base, BaseTitle);
    _AddSection(EquipDefined::PropTitles::Add, totals.add, AddTitle);

    const auto button = addChild(ButtonFactory::pictureButton("#main_btn1.png", [this] { removeFromParent(); }),
                                 {.at = EquipmentWear::StatsPlace, .name = "Collapse"});
    button->addNormalLabel({.text = "Collapse", .size = 16, .outline = {Colors::Black, 2}});
}

void EquipmentAllProps::_AddSection(int type, const EquipDefined::PropertyList& props, float y) {
    const float middle = width() / 2;
    addChild(EquipDefined::CreatePropTitle(ReadyText(i18n::getPropType(type))),
             {.at = Vec2{middle, y}, .anchor = Anchor::Center});
    const float first = y - FirstLine;
    const float gaps = std::max(1.f, std::ceil(static_cast<float>(props.size()) / 2) - 1);
    const float pitch = std::min(LinePitch, (first - LastLine) / gaps);
    for (size_t i = 0; i < props.size(); ++i) {
        const float x = i % 2 == 0 ? -ColumnX : ColumnX;
        addChild(createEntry(props[i]), Vec2{middle + x, first - pitch * static_cast<float>(i / 2)});
    }
}

#include "game/ui/equipment/PropertyRows.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "game/tables/Numbers.h"
#include "game/ui/ItemTile.h"
#include "game/ui/PropsIconCache.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace EquipDefined {
namespace {
constexpr float RowPitch = 21;
constexpr float TitleRoom = 48;
constexpr float ValueRight = 306; // leaves room for a rise arrow
constexpr float RiseGap = 8;
constexpr float SlotLevels = 3; // every third level opens a slot
constexpr int LastSlotLevel = 12;

std::shared_ptr<UIBMLabel> letters(std::string font, const ReadyText& text, float width, float size) {
    auto label = UIBMLabel::Create({.text = text, .font = std::move(font), .size = size});
    if (width > 0) label->shrinkToWidth(width);
    return label;
}

void addTo(std::map<int, EquipData::Sum>& sums, const PropertyList& props) {
    for (const PropertyRecord& prop : props)
        sums.try_emplace(prop.type, EquipData::Sum{0, prop.valueType}).first->second.value += prop.value;
}

bool rises(const PropsSection& section, size_t place) {
    if (!section.oldArray) return false;
    return place >= section.oldArray->size() || section.array[place].value > (*section.oldArray)[place].value;
}

std::shared_ptr<Node> CreateStrengLock() {
    const auto frame = NineSlice::create("#equip_bg11.png", {PropsWidth - 60, RowPitch - 3});
    frame->addChild(Sprite::create("#equip_ic_6.png"), {.at = frame->size().center(), .scale = 0.7f});
    return frame;
}

// Null where there is nothing to show.
std::shared_ptr<Node> CreatePropsArray(const PropsSection& section) {
    if (section.type == PropTitles::Add && section.array.empty()) return nullptr;
    Nodes rows;
    for (size_t i = 0; i < section.array.size(); ++i)
        rows.push_back(CreateProp(section.array[i], static_cast<int>(i) + 1, rises(section, i)));
    const auto slots = static_cast<size_t>(std::min(section.max, LastSlotLevel) / SlotLevels);
    while (rows.size() < slots) rows.push_back(CreateStrengLock());
    return CreateSection(section.type, rows);
}

template <class Props>
std::vector<int32_t> idsOf(const Props& props) {
    std::vector<int32_t> ids;
    for (const PropertyRecord& prop : props) ids.push_back(prop.id);
    return ids;
}
} // namespace

Totals AllProps(const std::vector<std::shared_ptr<EquipData>>& wearArray, const PropertyList& heroProps,
                const PropertyList& titleProps) {
    std::map<int, EquipData::Sum> sums;
    addTo(sums, titleProps);
    addTo(sums, heroProps);
    for (const auto& equip : wearArray) equip->AddPropsMap(sums);
    Totals totals;
    for (const auto& [type, sum] : sums)
        (IsBaseProp(type) ? totals.base : totals.add)
            .push_back({.type = type, .value = sum.value, .valueType = sum.valueType});
    return totals;
}

std::shared_ptr<UIBMLabel> NameText(const ReadyText& text, float width, float size) {
    return letters("equip_prop", text, width, size);
}

std::shared_ptr<UIBMLabel> ValueText(const ReadyText& text, float width, float size) {
    return letters("equip_prop_outline1", text, width, size);
}

std::string PropertyText(const PropertyRecord& data) {
    if (data.valueType != ValueTypes::Percentage) return ReadyText(data.value).text;
    return ReadyText(G_Utility::ParseFloat(data.value * 100)).text + "%";
}

std::shared_ptr<Node> CreateLevel(const EquipData& data, float size) {
    if (data.Level() < 1) return nullptr;
    return UIBMLabel::Create({.text = fmt::format("+{}", data.Level()), .font = "lv_numbers", .size = size});
}

std::shared_ptr<Node> CreateStage(const EquipData& data) {
    const auto badge = Sprite::create("#equip_ic_3.png");
    const auto text = UIBMLabel::Create({.text = ConverStage(data.Stage()), .font = "equip_stage", .size = 15});
    text->setAdditionalKerning(1);
    badge->addChild(text, badge->size().center() + Vec2{0, 1});
    return badge;
}

std::shared_ptr<Node> CreatePower(int power, std::shared_ptr<Node> mark) {
    const auto word = fit(Sprite::create(i18n::getSpriteName("#main_force_w1.png")), {62, 22});
    return row({word, std::move(mark), UIBMLabel::Create({.text = power, .font = "force_normal", .size = 24})}, 6);
}

std::shared_ptr<Node> CreateRiseArrow(float scale) {
    using namespace Actions;
    const auto arrow = Sprite::create("#main_force_up.png");
    arrow->setScale(scale);
    arrow->runAction(forever(sequence({moveBy(0.2f, {0, 4}), delay(0.1f), moveBy(0.2f, {0, -4})})));
    return arrow;
}

std::shared_ptr<Node> CreatePropTitle(const LocalText& text) {
    const auto title = Node::create({PropsWidth, 30});
    title->setCascadeOpacity(true);
    const Vec2 middle = title->size().center();
    const Size half{PropsWidth / 2 - 8, 28};
    for (const bool left : {true, false}) {
        const auto bar = title->addChild(Sprite::create("#equip_bar1.png"),
                                         {.at = middle, .anchor = left ? Anchor::Right : Anchor::Left});
        bar->setSize(half);
        bar->setFlippedX(left);
    }
    title->addChild(
        row({Sprite::create("#equip_start.png"), NameText(text.resolve(), 220, 20), Sprite::create("#equip_start.png")},
            8),
        {.at = middle, .anchor = Anchor::Center});
    return title;
}

std::shared_ptr<Node> CreateProp(const PropertyRecord& data, int index, bool isUp) {
    const auto line = Node::create({PropsWidth, RowPitch});
    line->setCascadeOpacity(true);
    const float middle = RowPitch / 2;
    if (index % 2 == 1) {
        const auto band = NineSlice::create("#barrage_label_bg.png", {PropsWidth - 24, RowPitch});
        band->setColor(Palette::Slate);
        band->setOpacity(110);
        line->addChild(band, line->size().center());
    }
    const auto value = ValueText(PropertyText(data), 120);
    line->addChild(value, {.at = Vec2{ValueRight, middle}, .anchor = Anchor::Right});
    line->addChild(NameText(i18n::getPropType(data.type), ValueRight - value->width() - 34),
                   {.at = Vec2{22, middle}, .anchor = Anchor::Left, .name = "name"});
    if (isUp) line->addChild(CreateRiseArrow(0.4f), {.at = Vec2{ValueRight + RiseGap + 9, middle - 2}});
    return line;
}

std::shared_ptr<Node> CreateSection(int type, const Nodes& rows) {
    const auto section = Node::create({PropsWidth, TitleRoom + RowPitch * static_cast<float>(rows.size())});
    section->setCascadeOpacity(true);
    const auto at = [&](float depth) {
        return Placement{.at = Vec2{PropsWidth / 2, section->height() - depth}, .anchor = Anchor::Center};
    };
    section->addChild(CreatePropTitle(ReadyText(i18n::getPropType(type))), at(16));
    float depth = TitleRoom;
    for (const auto& line : rows) {
        section->addChild(line, at(depth));
        depth += RowPitch;
    }
    return section;
}

std::shared_ptr<Node> CreateAllPropsArray(const EquipData& data, const EquipData* oldData) {
    std::vector<PropsSection> sections{{PropTitles::Base, data.GetBaseProp()},
                                       {PropTitles::Add, data.GetAddProps().items()}};
    if (oldData) {
        sections[0].oldArray = oldData->GetBaseProp();
        sections[1].oldArray = oldData->GetAddProps().items();
    }
    return CreateAllPropsArray(data, std::move(sections), oldData);
}

std::shared_ptr<Node> CreateAllPropsArray(const EquipData& data, std::vector<PropsSection> Props,
                                          const EquipData* oldData) {
    if (data.MaxLv() >= SlotLevels) {
        Props.push_back({PropTitles::Strengthen, data.GetStrengthenProps().items(), {}, data.MaxLv()});
        if (oldData) Props.back().oldArray = oldData->GetStrengthenProps().items();
    }
    Nodes sections;
    for (const PropsSection& section : Props) sections.push_back(CreatePropsArray(section));
    const auto all = column(sections);
    all->setAnchor(Anchor::Top);
    return all;
}

std::shared_ptr<Node> CreateHead(const EquipData& data, const EquipData* oldData) {
    constexpr float Side = 92;
    constexpr Size BarSize{200, 36};
    const auto tile = createTile(PropsIconCache::GetEquip(data.Model()), data.Quality(), Side);
    tile->addChild(CreateStage(data), {.at = Vec2{16, Side - 12}});
    if (const auto level = CreateLevel(data, 22))
        tile->addChild(level, {.at = Vec2{Side - 6, 4}, .anchor = Anchor::BottomRight});

    const auto* module = Globe::get<EquipModule>();
    const int power = module ? module->GetPower(data) : 0;
    const auto bar = Sprite::create("#equip_bar1.png");
    bar->setSize(BarSize);
    const auto number = bar->addChild(CreatePower(power), {.at = Vec2{12, BarSize.height / 2}, .anchor = Anchor::Left});
    if (oldData && module && power > module->GetPower(*oldData))
        bar->addChild(CreateRiseArrow(0.6f), {.at = Vec2{12 + number->width() + RiseGap + 14, BarSize.height / 2 - 2}});
    return row({tile, bar}, 10);
}

std::shared_ptr<Node> CreateSuitName(const EquipData& data) {
    if (data.SuitId() <= 0) return Node::create();
    const auto name = row({NameText(i18n::getPropType(data.SuitId() * 10000), PropsWidth - 60),
                           Sprite::create(fmt::format("#equip_color{}.png", data.Quality()))});
    return column({CreatePropTitle(ReadyText(i18n::getPropType(PropTitles::Suit))), name}, 4);
}

record::UserOwnEquip CreateUpEquip(const EquipData& data) {
    record::UserOwnEquip next;
    next.id = data.Uuid();
    next.equipId = data.ConverId();
    next.level = data.ConverLevel();
    next.lock = data.IsLock();
    next.used = data.IsUsed();
    if (const auto base = data.ConverBaseProp(); !base.empty()) next.baseAtt = base.front().id;
    next.addAtt = idsOf(data.ConverAddProp());
    next.levelAtt = idsOf(data.ConverStrengthenProps());
    return next;
}

} // namespace EquipDefined

// The rows, sections and headers in which every equipment screen shows a piece's properties. Each function returns a
// new node that is as large as its content, for `column`, `pinTo` and the like.
//
//     panel->addChild(EquipDefined::CreateAllPropsArray(*equip), pinTo(*panel, Anchor::Top, {0, 20}));
#pragma once

#include "app/messages_cn/AccountRecords.h"
#include "engine/ui/Arrange.h"
#include "game/ui/equipment/data/EquipData.h"
#include "varogame/UIBMLabel.h"

namespace EquipDefined {

using PropertyList = std::vector<PropertyRecord>;
constexpr float PropsWidth = 346;
constexpr float PropTextSize = 18;

// The properties of hero, title and worn pieces added up: one entry for each property type, in the order of the types.
struct Totals {
    PropertyList base;
    PropertyList add;
};
Totals AllProps(const std::vector<std::shared_ptr<EquipData>>& wearArray, const PropertyList& heroProps,
                const PropertyList& titleProps = {});

// --- Lettering: names are plain, values have an outline. With a width they shrink to stay within it.

std::shared_ptr<UIBMLabel> NameText(const ReadyText& text, float width = 0, float size = PropTextSize);
std::shared_ptr<UIBMLabel> ValueText(const ReadyText& text, float width = 0, float size = PropTextSize);
// The value as a row shows it, rounded: "12.5%" or "120".
std::string PropertyText(const PropertyRecord& data);
// "+12"; null at level 0.
std::shared_ptr<Node> CreateLevel(const EquipData& data, float size);
// The stage's name on its badge.
std::shared_ptr<Node> CreateStage(const EquipData& data);
// The word "power" and the number, with `mark` just before the number.
std::shared_ptr<Node> CreatePower(int power, std::shared_ptr<Node> mark = nullptr);
// An arrow that bobs beside a number that has risen.
std::shared_ptr<Node> CreateRiseArrow(float scale = 1);

// --- Rows, all of them `PropsWidth` wide.

// A section's title between two stars.
std::shared_ptr<Node> CreatePropTitle(const LocalText& text);
// `index` counts from 1. With `isUp`, an arrow shows that the value has risen.
std::shared_ptr<Node> CreateProp(const PropertyRecord& data, int index, bool isUp = false);
// A title of `PropTitles` and rows below it.
std::shared_ptr<Node> CreateSection(int type, const Nodes& rows);

struct PropsSection {
    int type = PropTitles::Base;
    PropertyList array;
    std::optional<PropertyList> oldArray = {}; // without it, no row is marked as risen
    int max = 0;                               // of the strengthening section: the highest level, for the locked slots
};
// All properties of a piece, one section below the other. Marks what has risen since `oldData`, the former state.
std::shared_ptr<Node> CreateAllPropsArray(const EquipData& data, const EquipData* oldData = nullptr);
// The same with `Props` in place of the base and the extra section.
std::shared_ptr<Node> CreateAllPropsArray(const EquipData& data, std::vector<PropsSection> Props,
                                          const EquipData* oldData = nullptr);

// --- A piece as a whole.

// Icon, stage, level and power.
std::shared_ptr<Node> CreateHead(const EquipData& data, const EquipData* oldData = nullptr);
// Empty without a suit.
std::shared_ptr<Node> CreateSuitName(const EquipData& data);
// The piece as it will be after its quality has risen, for a preview by `EquipData::Create`.
record::UserOwnEquip CreateUpEquip(const EquipData& data);

} // namespace EquipDefined

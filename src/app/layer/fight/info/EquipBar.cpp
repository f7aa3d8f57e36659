#include "app/layer/fight/info/EquipBar.h"

#include "app/i18n/i18n.h"
#include "app/manager/data/DataTables.h"
#include "engine/NineSlice.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr float SlotSide = 60;
constexpr float ItemScale = 0.6F;
constexpr std::string_view SlotNames[] = {"helmet", "vest", "shoes", "muzzle", "sight"};

// One kind of gear: three plain grades and nine high ones.
struct Effect {
    const char* word;
    int firstPlain;
    int plain[3];
    int firstHigh;
    int high; // of the first high grade
    int step;
    const char* unit;
    int picture; // of all the high grades
};
constexpr Effect Effects[] = {
    {"伤害", 5001, {5, 10, 15}, 5034, 20, 10, "%", 2},          {"暴击", 5007, {5, 10, 15}, 5043, 20, 5, "%", 5},
    {"生命", 5010, {80, 100, 200}, 5052, 400, 100, "", 3},      {"减伤", 5013, {10, 20, 30}, 5061, 35, 5, "%", 4},
    {"ShortMoveSpeed", 5016, {5, 10, 20}, 5070, 22, 2, "%", 1},
};
constexpr int PlainGrades = 3, HighGrades = 9;

constexpr Color GradeColors[] = {{255, 255, 255}, {129, 221, 255}, {224, 102, 255}, {175, 183, 255},
                                 {0, 255, 252},   {98, 251, 78},   {255, 253, 102}, {255, 163, 43},
                                 {249, 151, 255}, {255, 114, 91},  {255, 0, 0},     {255, 0, 0}};
// Each color is for two levels.
constexpr Color PlusColors[] = {{255, 255, 255}, {0, 255, 0}, {0, 240, 255}, {234, 0, 255}};

struct Gear {
    std::string picture;
    std::string caption;
    Color color;
    int plus = 0;
};

Gear gearOf(int id) {
    for (const Effect& effect : Effects) {
        const int plain = id - effect.firstPlain, plus = id - effect.firstHigh;
        const bool isHigh = plus >= 0 && plus < HighGrades;
        if (!isHigh && (plain < 0 || plain >= PlainGrades)) continue;
        const int value = isHigh ? effect.high + plus * effect.step : effect.plain[plain];
        return {.picture = isHigh ? fmt::format("#item_h_{}.png", effect.picture) : fmt::format("#item_{}.png", id),
                .caption = fmt::format("{}\n{}{}", i18n::text(effect.word), value, effect.unit),
                .color = GradeColors[isHigh ? PlainGrades + plus : plain],
                .plus = isHigh ? plus : 0};
    }
    return {.picture = fmt::format("#item_{}.png", id)};
}

} // namespace

class EquipBar::Slot : public Node {
public:
    explicit Slot(std::string_view kind) : _empty(fmt::format("#equip_{}.png", kind)) {
        addChild(NineSlice::create("#equip_bg.png", {SlotSide, SlotSide}));
        _icon = addChild(Sprite::create(_empty));
        _caption = addChild(paragraph({}, {17, Colors::White, 2}, {SlotSide + 8, 44}, Align::Center), Vec2{0, -50});
        _plus = addChild(label({}, {18, Colors::White, 1}), Vec2{20, 22});
    }

    void show(const Gear& gear) {
        _icon->setPicture(gear.picture);
        _icon->setScale(ItemScale);
        _caption->setMyString(gear.caption);
        _caption->setColor(gear.color);
        _plus->setMyString(gear.plus > 0 ? fmt::format("+{}", gear.plus) : "");
        if (gear.plus > 0) _plus->setColor(PlusColors[(gear.plus - 1) / 2]);
    }

    void clean() {
        _icon->setPicture(_empty);
        _icon->setScale(1);
        _caption->setMyString("");
        _plus->setMyString("");
    }

private:
    std::string _empty;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<UILanguageLabel> _caption;
    std::shared_ptr<UILanguageLabel> _plus;
};

EquipBar::EquipBar(float pitch) {
    float x = -2 * pitch;
    for (const std::string_view name : SlotNames) {
        _slots[name] = addChild(std::make_shared<Slot>(name), Vec2{x, 0});
        x += pitch;
    }
}

void EquipBar::show(int itemId) {
    const auto item = DataManager::getItemData(itemId);
    if (!item) return;
    const auto slot = _slots.find(item->itemType);
    if (slot != _slots.end()) slot->second->show(gearOf(itemId));
}

void EquipBar::clean() {
    for (const auto& [name, slot] : _slots) slot->clean();
}

} // namespace classic

#include "app/game/prefab/map/items/ItemLogic.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"

namespace classic::ItemLogic {
namespace {

using namespace Actions;

constexpr EquipInfo Equips[] = {
    {EquipTypes::Helmet, 5052, 5060, 5010, 5012, "helmet", "item_h_3.png"},
    {EquipTypes::Armor, 5061, 5069, 5013, 5015, "vest", "item_h_4.png"},
    {EquipTypes::Muzzle, 5034, 5042, 5001, 5003, "muzzle", "item_h_2.png"},
    {EquipTypes::Sight, 5043, 5051, 5007, 5009, "sight", "item_h_5.png"},
    {EquipTypes::Kicks, 5070, 5078, 5016, 5018, "shoes", "item_h_1.png"},
};
constexpr int FirstHighLevel = 4;

// Two levels share a color.
constexpr Color HighColors[] = {Colors::White, {0, 255, 0}, {0, 240, 255}, {234, 0, 255}};
constexpr Color LevelColors[] = {{255, 255, 255}, {129, 221, 255}, {224, 102, 255}, {175, 183, 255},
                                 {0, 255, 252},   {98, 251, 78},   {255, 253, 102}, {255, 163, 43},
                                 {249, 151, 255}, {255, 114, 91},  {255, 64, 64},   {255, 0, 0}};

bool isHigh(const EquipInfo& info, int id) { return id >= info.highFirst && id <= info.highLast; }
bool isLow(const EquipInfo& info, int id) { return id >= info.lowFirst && id <= info.lowLast; }

template <class Matches>
const EquipInfo* findEquip(Matches matches) {
    const auto* found = std::ranges::find_if(Equips, matches);
    return found == std::end(Equips) ? nullptr : found;
}

} // namespace

const EquipInfo* GetEquipInfo(int id) {
    return findEquip([id](const EquipInfo& info) { return isHigh(info, id) || isLow(info, id); });
}
const EquipInfo* IsHighEquip(int id) {
    return findEquip([id](const EquipInfo& info) { return isHigh(info, id); });
}

int HighEquipLevel(int id, const EquipInfo& info) { return id - info.highFirst + FirstHighLevel; }

Color HighEquipColor(int level) { return level >= 1 && level <= 8 ? HighColors[(level - 1) / 2] : Colors::White; }
Color LevelColor(int level) {
    return level >= 1 && level <= std::ssize(LevelColors) ? LevelColors[level - 1] : Colors::White;
}

std::shared_ptr<Sprite> CreateLight() {
    constexpr Color Amber{255, 192, 0};
    auto light = Sprite::create("#item_light.png");
    light->setColor(Amber);
    light->setAnchor(Anchor::Bottom);
    light->setPosition({0, -18});
    light->runAction(forever(sequence({fadeIn(0.5F), fadeOut(0.5F)})));
    return light;
}

std::shared_ptr<UILanguageLabel> CreateLevel(int level) {
    auto text = label(ReadyText(fmt::format("lv.{}", level)), {18, LevelColor(level), 1, Colors::Black});
    text->setAnchor(Anchor::Bottom);
    return text;
}

void RunShowAction(Node& node) {
    node.setScale(0);
    node.runAction(sequence({scaleTo(0.08F, 1.5F), scaleTo(0.05F, 1)}));
}

void RunFloatAction(Node& node) {
    const Vec2 place = node.position();
    node.runAction(forever(sequence({moveTo(0.5F, place + Vec2{0, 10}), moveTo(0.5F, place)})));
}

} // namespace classic::ItemLogic

#include "game/battle/items/BattleFlagPrefab.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/text/Label.h"
#include "game/utility/SceneRoots.h"

namespace {

// Of the killer's name, by the number of kills.
constexpr Color KillerColors[] = {{150, 246, 129}, {66, 227, 29},  {29, 229, 185}, {45, 110, 253}, {192, 39, 242},
                                  {245, 140, 187}, {253, 211, 22}, {252, 124, 70}, {247, 63, 71}};
constexpr int LastKillPicture = 20;

std::shared_ptr<Label> nameLabel(const std::string& name, Color color) {
    return Label::create({.text = name, .size = 14, .color = color, .outline = {Colors::Black, 1}});
}

} // namespace

// The parts are added one after the other, so that a death doesn't slow down a single frame much.
BattleFlagPrefab::BattleFlagPrefab(const Data& data)
    : BattleGroundPrefab("BattleFlagPrefab", fmt::format("flag-{}-{}", data.killerId, data.deadId), data.point),
      _data(data) {
    constexpr float StepTime = 0.1f;
    setZ(G_Utility::GetZorder(data.point.y));
    after(StepTime, [this] { _AddFlag(); });
    after(2 * StepTime, [this] { _AddTexts(); });
}

void BattleFlagPrefab::_AddFlag() {
    const auto flag = addChild(G_Utility::CreateSpine(fmt::format("spine/mainFlag/{}", _data.flagId)), {.scale = 0.3f});
    flag->play("show", false);
    flag->after(flag->animationDuration("show"), [flag = flag.get()] { flag->play("fly", true); });
}

void BattleFlagPrefab::_AddTexts() {
    const int kills = _data.killNumber;
    const bool hasColor = kills >= 1 && kills <= static_cast<int>(std::size(KillerColors));
    addChild(nameLabel(_data.killerName, hasColor ? KillerColors[kills - 1] : Colors::White), Vec2{0, 100});
    addChild(nameLabel(_data.deadName, Colors::White), Vec2{0, -10});
    if (kills >= 1 && kills <= LastKillPicture)
        addChild(Sprite::create(i18n::getSpriteName(fmt::format("#battle_killnum_{}.png", kills))), Vec2{0, 128});
}

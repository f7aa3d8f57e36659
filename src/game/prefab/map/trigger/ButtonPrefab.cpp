#include "game/prefab/map/trigger/ButtonPrefab.h"

#include "game/prefab/body/Bodies.h"

namespace {

constexpr std::pair<std::string_view, Vec2> BodyOffsets[] = {
    {"spectate", {150, 130}}, {"rank", {150, 100}},   {"mail", {200, 100}},       {"skin", {200, 130}},
    {"weapon", {130, 80}},    {"honor", {100, 80}},   {"shop", {280, 0}},         {"sports", {80, 60}},
    {"dungeon", {80, 60}},    {"cups_box", {80, 60}}, {"fragment_box", {80, 60}}, {"shooting", {160, 120}},
};

// The area of a building that isn't listed covers its own rectangle.
Vec2 bodyPlace(const BaseTrigger::Entry& entry) {
    for (const auto& [name, offset] : BodyOffsets) {
        if (name == entry.name) return Vec2{entry.rect.x, entry.rect.y} + offset;
    }
    return entry.rect.center();
}

} // namespace

ButtonPrefab::ButtonPrefab(const Entry& entry) : BaseTrigger(entry) {
    _body->setPosition(bodyPlace(entry));
    setPosition({entry.rect.x, entry.rect.y});
}

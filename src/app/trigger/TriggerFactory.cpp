#include "app/trigger/TriggerFactory.h"

#include "app/manager/DataTables.h"

namespace classic::TriggerFactory {
namespace {

constexpr Size FlameReach{460, 200};

// "<type>_<id>_<direction>"
struct TrapName {
    explicit TrapName(const MapTrap& trap) : parts(DataManager::split(trap.name, "_")) { parts.resize(3); }

    const std::string& type() const { return parts[0]; }
    const std::string& direction() const { return parts[2]; }

    std::vector<std::string> parts;
};

void placeFlame(MapTrap& trap, const std::string& direction) {
    const Rect& object = trap.box;
    const auto [length, width] = FlameReach;
    if (direction == "left") {
        trap.pos = {object.x, object.center().y};
        trap.box = {trap.pos.x, trap.pos.y - width / 2, length, width};
    } else if (direction == "right") {
        trap.pos = {object.right(), object.center().y};
        trap.box = {trap.pos.x - length, trap.pos.y - width / 2, length, width};
    } else if (direction == "up") {
        trap.pos = {object.center().x, object.top()};
        trap.box = {trap.pos.x - width / 2, trap.pos.y - length, width, length};
    } else if (direction == "down") {
        trap.pos = {object.center().x, object.y};
        trap.box = {trap.pos.x - width / 2, trap.pos.y, width, length};
    }
}

} // namespace

MapTrap createRectByData(MapTrap trap) {
    constexpr float SawWidth = 40;
    static const std::map<std::string, Size> Extents{
        {"lava", {200, 300}}, {"maptrap", {111, 83}}, {"spikeweed", {50, 80}}, {"venom", {220, 138}}};

    const TrapName name(trap);
    if (name.type() == "flame") {
        placeFlame(trap, name.direction());
    } else if (name.type() == "saw") {
        trap.pos = trap.box.origin();
        (name.direction() == "v" ? trap.box.width : trap.box.height) = SawWidth;
    } else if (const auto extent = Extents.find(name.type()); extent != Extents.end()) {
        trap.pos = trap.box.center();
        trap.box = Rect::around(trap.pos, extent->second);
    }
    return trap;
}

} // namespace classic::TriggerFactory

#include "server/battle/Rulebook.h"

#include <set>

#include "server/rules/Tables.h"

namespace server {
namespace {

Rulebook readBattleRules() {
    constexpr float FieldCell = 50;
    constexpr float GrassCell = 100;
    static const Floor waitingArea(tables().waitingArea, {1500, 900});
    static const Floor field(tables().battleField, {4000, 4000}, FieldCell);

    Rulebook rules{.waitingArea = {&waitingArea, tables().waitingArea.size},
                   .field = {&field, tables().battleField.size},
                   .heart = {1900, 1900, 4200, 4200},
                   .itemAreas = tables().battleField.itemAreas,
                   .things = tables().mapItems,
                   .guns = battleGuns()};
    std::set<std::pair<int, int>> tiles;
    const auto tileAt = [](Vec2 point) {
        return std::pair(static_cast<int>(point.x / GrassCell), static_cast<int>(point.y / GrassCell));
    };
    for (const MapGrass& grass : tables().battleField.green) tiles.insert(tileAt(grass.position));
    rules.isInGrass = [tiles, tileAt](Vec2 point) { return tiles.contains(tileAt(point)); };
    for (const auto& [id, thing] : rules.things) {
        if (const BattlePropDefinition* prop = G_Utility::BattleProps(id)) rules.props[id] = *prop;
    }
    // The whole map lies within the first circle.
    rules.gas = {{{4000, 4000}, 5700},
                 {{2600, 50, 30, 10}, {1500, 35, 25, 20}, {800, 25, 20, 35}, {350, 20, 15, 60}, {1, 15, 20, 100}}};
    return rules;
}

} // namespace

const Rulebook& battleRules() {
    static const Rulebook rules = readBattleRules();
    return rules;
}

} // namespace server

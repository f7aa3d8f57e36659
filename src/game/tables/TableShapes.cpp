#include "game/tables/TableShapes.h"

#include <vector>

#include "game/tables/DataRow.h"

namespace {
using Fields = std::vector<std::string_view>;

struct Shape {
    std::string_view table;
    Fields numbers; // the first is the row's key
    std::string_view list;
    Fields numbersInList;
};

void checkNumbers(DataRow& row, const Fields& fields) {
    for (const std::string_view field : fields) row.Number(field);
}
} // namespace

void TableShapes::Check() {
    const Fields goods{"goodsId", "goodsType", "level", "isHaveAni"};
    const Shape shapes[] = {
        {"equip/cost", {"group"}, "array", {"ore", "gold"}},
        {"equip/strengthenLevels", {"group"}},
        {"equip/baseProps", {"id", "type", "value", "realValue", "valueType", "strengthGroup", "converId"}},
        {"equip/addProps", {"id", "type", "value", "realValue", "valueType", "converId", "group", "weight"}},
        {"equip/strengthenProps", {"id", "type", "value", "realValue", "valueType", "converId"}},
        {"equip/suitPower", {"id"}, "array", {"count", "power"}},
        {"powerTypes", {"type", "coefficient"}},
        {"pveCamp",
         {"weaponId", "itemId", "unlockCost", "getType", "getParam", "skillId", "offensive", "defensive",
          "functionality", "powerOffset"},
         "levelData",
         {"fragmentCost", "goldCost", "damage", "hp", "armor", "attackSpeed"}},
        {"pvpHeroSkillId", {"heroId"}},
        {"pvpParachute", goods},
        {"pvpFlag", goods},
        {"pvpProp", goods},
    };
    for (const Shape& shape : shapes) {
        DataRow::ReadAll(shape.table, shape.numbers.front(), [&](DataRow& row) {
            checkNumbers(row, shape.numbers);
            if (!shape.list.empty())
                row.Each(shape.list, [&](DataRow& item) { checkNumbers(item, shape.numbersInList); });
        });
    }
}

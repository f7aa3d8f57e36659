// The maps of the first generation's match, as the build draws them from their tables.
#include <gtest/gtest.h>

#include "app/mapinfo/TileMapInfo.h"
#include "app/trigger/TriggerFactory.h"
#include "engine/tilemap/TileMap.h"
#include "tests/support/StageTest.h"

namespace {

using classic::TileMapInfo;

using FieldTest = StageTest;

TEST_F(FieldTest, EveryMapHasItsRowsAndTheirPictures) {
    struct Row {
        const char* kind;
        int id;
        size_t sprites, boxes;
    };
    for (const Row& row :
         {Row{"fight", 1002, 31, 11}, {"guide", 1001, 0, 4}, {"prepare", 1001, 14, 8}, {"prepare", 1002, 0, 4}}) {
        SCOPED_TRACE(fmt::format("{}_{}", row.kind, row.id));
        const auto info = TileMapInfo::Create(row.kind, row.id);
        ASSERT_TRUE(info);
        EXPECT_EQ(info->getSingleList().size(), row.sprites);
        EXPECT_EQ(info->getBoxList().size(), row.boxes);
        EXPECT_TRUE(info->getMap().layer("floor"));
    }
    const auto field = TileMapInfo::Create("fight", 1001);
    ASSERT_TRUE(field);
    EXPECT_EQ(field->getSize(), (Size{120 * 128, 120 * 128}));
    for (const classic::DynamicRecord& record : field->getSingleList()) {
        const Frame frame = Pictures::get("#" + record.id);
        EXPECT_FALSE(frame->standIn) << record.id;
        EXPECT_LE(std::abs(frame->size().width - record.box.width), 1) << record.id;
        EXPECT_LE(std::abs(frame->size().height - record.box.height), 1) << record.id;
    }
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

// The ground that a player can walk to from the middle of the field, in steps.
class Walk {
public:
    explicit Walk(const TileMapInfo& field) : _field(field) {
        std::vector<Cell> open{cellOf(field.getSize().center())};
        while (!open.empty()) {
            const auto [x, y] = open.back();
            open.pop_back();
            if (_cells.contains({x, y}) || !isFree({x * Step, y * Step})) continue;
            _cells.insert({x, y});
            open.insert(open.end(), {{x + 1, y}, {x - 1, y}, {x, y + 1}, {x, y - 1}});
        }
    }

    // Or next to it.
    bool reaches(Vec2 point) const {
        const auto [x, y] = cellOf(point);
        for (const int dx : {0, -1, 1}) {
            for (const int dy : {0, -1, 1}) {
                if (_cells.contains({x + dx, y + dy})) return true;
            }
        }
        return false;
    }

private:
    using Cell = std::pair<int, int>;
    static constexpr int Step = 32;
    static Cell cellOf(Vec2 point) { return {std::lround(point.x / Step), std::lround(point.y / Step)}; }

    bool isFree(Vec2 feet) const {
        const Rect body = Rect::around(feet, {50, 30});
        const auto stops = [&](const Rect& box) { return box.intersects(body); };
        return Rect{{}, _field.getSize()}.contains(feet) && std::ranges::none_of(_field.getBoxList(), stops) &&
               std::ranges::none_of(_field.getRiverBoxList(), stops);
    }

    const TileMapInfo& _field;
    std::set<Cell> _cells;
};

TEST_F(FieldTest, EveryHouseThingAndTrapOfTheFieldCanBeWalkedTo) {
    const auto field = TileMapInfo::Create("fight", 1001);
    const Walk walk(*field);
    EXPECT_FALSE(walk.reaches({300, 300}));
    for (const classic::HouseRecord& house : field->HouseList()) {
        EXPECT_TRUE(walk.reaches(house.box[0].origin() + Vec2{130, 130})) << house.id;
        EXPECT_TRUE(field->getMap().layer("roof")->spriteAt(static_cast<int>(house.roof.back().x),
                                                            static_cast<int>(house.roof.back().y)))
            << house.id;
    }
    for (const MapObject& item : field->getMap().objects("item")) {
        EXPECT_TRUE(walk.reaches(item.box.origin())) << item.type << " at " << item.box.x << ", " << item.box.y;
    }
    std::set<std::string> kinds;
    for (const MapObject& object : field->getMap().objects("trigger")) {
        const auto trap = classic::TriggerFactory::createByName(
            classic::TriggerFactory::createRectByData({.name = object.name, .box = object.box}));
        ASSERT_TRUE(trap) << object.name;
        EXPECT_TRUE(walk.reaches(trap->getTriggerBox().center())) << object.name;
        kinds.insert(object.name.substr(0, object.name.find('_')));
    }
    EXPECT_EQ(kinds.size(), 6u);
}

} // namespace

// The maps of the first generation's match, as the build draws them from their tables.
#include <gtest/gtest.h>

#include "app/mapinfo/TileMapInfo.h"
#include "app/trigger/TriggerFactory.h"
#include "engine/tilemap/TileMap.h"
#include "tests/support/StageTest.h"

namespace {

using classic::TileMapInfo;

using FieldMapsTest = StageTest;

TEST_F(FieldMapsTest, EveryMapHasItsRowsAndTheirPictures) {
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
    explicit Walk(const TileMapInfo& field) {
        _isOpen.assign(Across * Across, true);
        for (const auto* boxes : {&field.getBoxList(), &field.getRiverBoxList()}) {
            for (const Rect& box : *boxes) close(box);
        }
        std::vector<int> next{cellOf(field.getSize().center())};
        _isReached.assign(_isOpen.size(), false);
        while (!next.empty()) {
            const int cell = next.back();
            next.pop_back();
            if (!_isOpen[cell] || _isReached[cell]) continue;
            _isReached[cell] = true;
            // The thicket around the field keeps the search off the array's edge.
            for (const int step : {1, -1, Across, -Across}) next.push_back(cell + step);
        }
    }

    // True also for a point next to a reached cell.
    bool reaches(Vec2 point) const {
        const int cell = cellOf(point);
        return std::ranges::any_of(
            std::array{0, 1, -1, Across, -Across, Across + 1, Across - 1, 1 - Across, -1 - Across},
            [&](int step) { return _isReached[cell + step]; });
    }

private:
    static constexpr int Step = 32;
    static constexpr int Across = 120 * 128 / Step;
    static constexpr Size Body{50, 30};

    static int cellOf(Vec2 point) {
        return static_cast<int>(point.y / Step + 0.5F) * Across + static_cast<int>(point.x / Step + 0.5F);
    }

    void close(const Rect& box) {
        const auto clamped = [](float place) { return std::clamp(static_cast<int>(place / Step), 0, Across - 1); };
        for (int y = clamped(box.y - Body.height / 2 + Step - 1); y <= clamped(box.top() + Body.height / 2); ++y) {
            const int left = clamped(box.x - Body.width / 2 + Step - 1), right = clamped(box.right() + Body.width / 2);
            for (int x = left; x <= right; ++x) _isOpen[y * Across + x] = false;
        }
    }

    std::vector<bool> _isOpen, _isReached;
};

TEST_F(FieldMapsTest, EveryHouseThingAndTrapOfTheFieldCanBeWalkedTo) {
    const auto field = TileMapInfo::Create("fight", 1001);
    const Walk walk(*field);
    EXPECT_FALSE(walk.reaches({300, 300}));
    for (const classic::HouseRecord& house : field->HouseList()) {
        EXPECT_TRUE(walk.reaches(house.box[0].origin() + Vec2{130, 130})) << house.id;
        ASSERT_FALSE(house.roof.empty());
        EXPECT_TRUE(field->getMap().layer("roof")->spriteAt(static_cast<int>(house.roof.back().x),
                                                            static_cast<int>(house.roof.back().y)))
            << house.id;
    }
    for (const MapObject& item : field->getMap().objects("item")) {
        EXPECT_TRUE(walk.reaches(item.box.origin())) << item.type << " at " << item.box.x << ", " << item.box.y;
    }
    ASSERT_TRUE(Pictures::loadSheet("map_d/traps"));
    std::set<std::string> kinds;
    for (const MapObject& object : field->getMap().objects("trigger")) {
        const auto trap = classic::TriggerFactory::createByName(
            classic::TriggerFactory::createRectByData({.name = object.name, .box = object.box}));
        ASSERT_TRUE(trap) << object.name;
        EXPECT_TRUE(walk.reaches(trap->getTriggerBox().center())) << object.name;
        kinds.insert(object.name.substr(0, object.name.find('_')));
    }
    EXPECT_EQ(kinds.size(), 6u);
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

} // namespace

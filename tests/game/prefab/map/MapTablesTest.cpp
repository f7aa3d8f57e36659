#include "game/prefab/map/info/MapTables.h"

#include <gmock/gmock.h>

#include "engine/Find.h"
#include "engine/Log.h"
#include "game/GameDefined.h"
#include "game/prefab/map/info/RoomNotation.h"
#include "tests/support/StageTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

constexpr Size DungeonBody{30, 40}, BattleBody{30, 80};

Rect bodyAt(Vec2 feet, Size body) { return {feet - Vec2{body.width / 2, 0}, body}; }

// The ground that a body can walk to from a point, in steps of `step`.
class Reach {
public:
    Reach(const MapLayout& map, Vec2 start, Size body, int step) : _step(step) {
        const Rect bounds{{}, map.size};
        std::vector<Cell> open{cellOf(start)};
        while (!open.empty()) {
            const auto [x, y] = open.back();
            open.pop_back();
            const Vec2 feet{x * step, y * step};
            if (_cells.contains({x, y}) || !map.IsFree(bodyAt(feet, body))) continue;
            _escapes = _escapes || !bounds.contains(feet);
            if (!bounds.contains(feet)) continue;
            _cells.insert({x, y});
            open.insert(open.end(), {{x + 1, y}, {x - 1, y}, {x, y + 1}, {x, y - 1}});
        }
    }

    bool has(Vec2 point) const { return _cells.contains(cellOf(point)); }
    bool escapes() const { return _escapes; }

private:
    using Cell = std::pair<int, int>;
    Cell cellOf(Vec2 point) const { return {std::lround(point.x / _step), std::lround(point.y / _step)}; }

    int _step;
    std::set<Cell> _cells;
    bool _escapes = false;
};

TEST(MapTables, EveryRoomHasItsPiecesAndWalls) {
    // Pictures and walls of each room, from room 10000 on.
    constexpr std::pair<size_t, size_t> Counts[] = {
        {92, 8},   {100, 8},  {100, 8},  {107, 9},  {114, 10}, {102, 7},  {99, 7},   {110, 8},  {117, 13}, {140, 10},
        {140, 10}, {108, 8},  {110, 10}, {98, 6},   {96, 4},   {110, 6},  {124, 7},  {150, 19}, {118, 14}, {116, 24},
        {104, 12}, {106, 14}, {106, 14}, {115, 21}, {114, 16}, {116, 20}, {126, 22}, {109, 17}, {116, 18}, {108, 16},
        {147, 17}, {118, 16}, {107, 15}, {106, 14}, {111, 19}, {120, 12}, {128, 23}, {127, 29}, {144, 18}, {119, 27},
        {121, 17}, {113, 9},  {112, 16}, {106, 14}, {111, 19}, {104, 12}, {120, 16}, {109, 11}, {108, 15}, {109, 17},
        {104, 12}, {105, 13}, {107, 15}, {108, 14}, {148, 12}, {100, 8},  {100, 8},  {100, 8},  {100, 8},  {100, 8},
        {100, 8},  {96, 4},   {100, 8},  {100, 8},  {100, 8},  {100, 8}};
    ASSERT_EQ(MapTables::Rooms().size(), std::size(Counts));
    for (const auto& [id, room] : MapTables::Rooms()) {
        SCOPED_TRACE(id);
        EXPECT_EQ(std::pair(room.imgLayer.size(), room.bodys.wall.size()), Counts[id - 10000]);
        EXPECT_FALSE(room.floor.empty());
        for (const MapImage& piece : room.imgLayer) EXPECT_TRUE(room.textureMap.contains(piece.gid));
    }
}

TEST(MapTables, EveryRoomLeadsFromTheEntranceToItsDoor) {
    for (const auto& [id, room] : MapTables::Rooms()) {
        SCOPED_TRACE(id);
        ASSERT_EQ(room.triggerAnimLayer.size(), 1u);
        const Rect sensor = room.triggerAnimLayer[0].bodys.at(0);
        const Reach reach(room, {id == 10000 ? 525 : 675, 125}, DungeonBody, 25);
        EXPECT_TRUE(reach.has({sensor.center().x, sensor.y - 28}));
        EXPECT_FALSE(reach.escapes());
        if (id < 10055) continue;
        // A boss room may end a run, and then has a door 200 to either side.
        for (int side : {-200, 200}) EXPECT_TRUE(reach.has({sensor.center().x + side, sensor.y - 28}));
    }
}

TEST(MapTables, WhatIsThrownLandsWhereAHeroCanWalk) {
    for (const auto& [id, room] : MapTables::Rooms()) {
        const Reach reach(room, {id == 10000 ? 525 : 675, 125}, DungeonBody, 25);
        for (int x = 0; x < room.size.width; x += 25) {
            for (int y = 0; y < room.size.height; y += 25) {
                const Vec2 from = Vec2{x, y};
                if (!reach.has(from)) continue;
                for (const Vec2 way : {Vec2{150, 0}, {-150, 0}, {150, -75}, {-150, -75}, {0, -75}}) {
                    const Vec2 place = room.Landing(from, from + way);
                    ASSERT_TRUE(room.IsFree(bodyAt(place, DungeonBody))) << id << ": " << x << "," << y;
                    ASSERT_LE(from.distanceTo(place), way.length() + 0.1f);
                }
            }
        }
    }
    const MapLayout& room = *MapTables::Layout(10001);
    const Vec2 inTheWall = room.bodys.wall[0].center();
    EXPECT_TRUE(room.IsFree(bodyAt(room.Landing(inTheWall, inTheWall), DungeonBody)));
}

TEST(MapTables, RoomsKeepTheirExceptions) {
    const auto room = [](int id) { return *MapTables::Layout(id); };
    EXPECT_EQ(room(10000).size, Size(1100, 700));
    EXPECT_EQ(room(10000).triggerAnimLayer[0].z, 963);
    EXPECT_EQ(room(10002).triggerAnimLayer[0].z, 935);
    EXPECT_EQ(room(10030).triggerAnimLayer[0].bodys[0], Rect(657, 1051, 58, 24));
    EXPECT_EQ(room(10053).bodys.wall[1].right(), 73);
    EXPECT_EQ(room(10054).bodys.wall[1].right(), 50);
    EXPECT_EQ(room(10039).textureMap.size(), 11u);
    EXPECT_EQ(room(10040).textureMap.at(34), "game_portal_door");
    EXPECT_EQ(room(10057).MissileArea(), Rect(119, 115, 1116, 894));
    EXPECT_EQ(room(10059).MissileArea(), Rect(100, 100, 1150, 925));
    EXPECT_EQ(MapZOrder(-50), 1004);
    EXPECT_EQ(MapTables::Layout(10066), nullptr);
    EXPECT_EQ(MapTables::Images(10001), nullptr);
}

TEST(RoomNotation, ARunStandsUnderOneWall) {
    const MapLayout room = ParseRooms("7 28/15: 2,3^2 @10,-20>3; N30: 4,4; W: 1,2,3,4\r\n").at(7);
    EXPECT_THAT(std::vector(room.bodys.wall.begin() + 4, room.bodys.wall.end()),
                ElementsAre(Rect(100, 165, 50, 100), Rect(10, -5, 150, 50), Rect(1, 2, 3, 4)));
    ASSERT_EQ(room.imgLayer.size(), 6u);
    EXPECT_EQ(room.imgLayer[1].rect, Rect(100, 200, 50, 78));
    EXPECT_EQ(room.imgLayer[4].rect, Rect(110, -20, 50, 78));
    EXPECT_EQ(room.imgLayer[5].rect, Rect(200, 200, 100, 80));
}

TEST(RoomNotation, AWrongLineIsNamedAndLeftOut) {
    for (const std::string line :
         {"2 21/17: 3", "2 22/17: 1,1", "2 21: 1,1", "2 floor: lava", "2 W: 1,2,3", "2 N21: 1,1>0", "x", "1"}) {
        std::string logged;
        const Connection watch = Log::watch([&](Log::Level, std::string_view text) { logged += text; });
        const auto rooms = ParseRooms("1 N21: 1,1\n" + line + "\n3");
        EXPECT_EQ(rooms.size(), 2u) << line;
        EXPECT_EQ(rooms.at(1).imgLayer.size(), 1u) << line;
        EXPECT_THAT(logged, HasSubstr("line 2")) << line;
    }
}

TEST(MapTables, TheWaitingAreaIsAnIslandWithTwoOpenHouses) {
    const MapLayout& map = *MapTables::Layout(MapTables::WaitingArea);
    EXPECT_EQ(map.bodys.wall.size(), 17u);
    EXPECT_EQ(map.loadArray.size(), 9u);
    ASSERT_EQ(map.green.size(), 12u);
    EXPECT_EQ(map.green[2].gid, 5);
    EXPECT_EQ(map.green[2].position, Vec2(1700, 1500));
    ASSERT_EQ(map.roomLayer.size(), 2u);
    EXPECT_EQ(map.roomLayer[0].roof.size(), 24u);
    EXPECT_EQ(map.roomLayer[0].roof[0].position, Vec2(800, 1600));
    EXPECT_EQ(map.roomLayer[0].roof[0].rect, Rect(1, 205, 100, 100));
    EXPECT_EQ(map.roomLayer[1].face.size(), 8u);
    EXPECT_TRUE(map.roomLayer[1].face.back().fx);
    EXPECT_EQ(map.loadArray[map.roomLayer[1].face[0].load - 1].name, "map_1001_house");

    const Reach reach(map, {1600, 900}, BattleBody, 25);
    EXPECT_FALSE(reach.escapes());
    EXPECT_FALSE(reach.has({900, 500}));
    for (const Vec2 inside : {Vec2{1250, 1400}, Vec2{2050, 1400}, Vec2{2350, 1400}}) EXPECT_TRUE(reach.has(inside));
}

TEST(MapTables, TheFieldKeepsItsLandmarks) {
    const MapLayout& map = *MapTables::Layout(MapTables::BattleField);
    EXPECT_THAT(map.roomLayer.at(0).bodys, ElementsAre(Rect(700, 6800, 700, 552)));
    EXPECT_EQ(map.roomLayer[0].roof.size(), 45u);
    EXPECT_EQ(map.roomLayer[0].face.at(0).position, Vec2(600, 6800));

    const MapImageTable& images = *MapTables::Images(MapTables::BattleField);
    EXPECT_EQ(images.texture.at(14), "map_1001_img_00015");
    std::vector<int> counts(15);
    for (const auto& object : images.objects) ++counts.at(object.id - 1);
    EXPECT_THAT(counts, testing::ElementsAreArray({5, 6, 3, 3, 3, 13, 2, 13, 18, 9, 7, 12, 2, 16, 6}));
    EXPECT_EQ(images.objects.front().rect, Rect(3024, 800, 198, 246));
    EXPECT_EQ(images.objects.back().rect, Rect(1487, 7363, 166, 167));
}

TEST(MapTables, EveryHouseAndItemOfTheFieldCanBeWalkedTo) {
    const MapLayout& map = *MapTables::Layout(MapTables::BattleField);
    const Reach reach(map, {3400, 3950}, BattleBody, 50);
    EXPECT_FALSE(reach.escapes());
    EXPECT_EQ(map.itemAreas.size(), 10u);
    for (const MapItemArea& area : map.itemAreas) {
        EXPECT_GE(area.points.size(), 8u) << area.name;
        for (const Vec2 point : area.points) EXPECT_TRUE(reach.has(point - Vec2{0, 40})) << point.x << ", " << point.y;
    }
    for (const MapHouse& house : map.roomLayer)
        EXPECT_TRUE(reach.has(house.bodys[0].origin() + Vec2{100, 100})) << house.id;
}

bool touches(const MapTrigger& trigger, Vec2 feet) {
    return std::any_of(trigger.bodys.begin(), trigger.bodys.end(),
                       [&](const Rect& area) { return area.intersects(bodyAt(feet, DungeonBody)); });
}

// Walks with one key held, from the middle of the square to either side.
TEST(MapTables, WhoeverWalksStraightUpToTheForgeOrTheCampMayEnter) {
    const MapLayout& hub = MapTables::map_main();
    for (const auto& [type, step] : {std::pair{G_GameDefined::TriggerTypes::Equip, -5.f},
                                     std::pair{G_GameDefined::TriggerTypes::Battlecampsite, 5.f}}) {
        Vec2 feet{928, 670};
        while (hub.IsFree(bodyAt(feet + Vec2{step, 0}, DungeonBody))) feet.x += step;
        const MapTrigger* place = findIn(hub.triggerAnimLayer, type, &MapTrigger::type);
        ASSERT_TRUE(place);
        EXPECT_TRUE(touches(*place, feet)) << type << ": " << feet.x;
    }
}

// The walk that follows a tap on a sign goes straight for the entry's corner and ends at the first touch.
TEST(MapTables, EveryPlaceOfTheHubLiesAStraightWalkFromTheEntrance) {
    const MapLayout& hub = MapTables::map_main();
    const Vec2 entrance{928, 655};
    EXPECT_FALSE(Reach(hub, entrance, DungeonBody, 25).escapes());
    EXPECT_EQ(hub.triggerAnimLayer.size(), 7u);
    for (const MapTrigger& place : hub.triggerAnimLayer) {
        SCOPED_TRACE(place.type);
        Vec2 target = place.type == MapTrigger::AutoTeam ? place.bodys.at(0).center() : place.rect.origin();
        if (place.type == G_GameDefined::TriggerTypes::Dungeon) target.x += 50;
        if (place.type <= 10) {
            EXPECT_TRUE(hub.textureMap.contains(place.gid));
        }
        for (Vec2 feet = entrance; !touches(place, feet); feet += (target - feet).normalized() * 5) {
            ASSERT_GT(feet.distanceTo(target), 5);
            ASSERT_TRUE(hub.IsFree(bodyAt(feet, DungeonBody)));
            for (const MapTrigger& other : hub.triggerAnimLayer) ASSERT_FALSE(touches(other, feet)) << other.type;
        }
    }
    EXPECT_EQ(MapTables::main_collision().trigger.size(), 12u);
    EXPECT_EQ(MapTables::main_collision().staticItems.at("sports"), Vec2(1184, 786));
}

} // namespace

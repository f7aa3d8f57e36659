// Checks that every picture that the layouts name exists.
#include "engine/Pictures.h"
#include "engine/tilemap/TileMap.h"
#include "game/prefab/map/info/MapTables.h"
#include "tests/support/StageTest.h"

namespace {

class MapArtTest : public StageTest {
protected:
    void expectArtOf(const MapLayout& map, const std::string& name) {
        SCOPED_TRACE(name);
        EXPECT_EQ(TileMap::create("map/" + name + ".tmx")->size(), map.size);
        for (const MapTexture& entry : map.loadArray) {
            EXPECT_TRUE(entry.type == MapTexture::Sheet ? Pictures::loadSheet("map/" + entry.name)
                                                        : !!Pictures::texture("map/" + entry.name + ".png"))
                << entry.name;
        }
        for (const MapImage& image : map.imgLayer) {
            EXPECT_EQ(Pictures::get("#" + map.textureMap.at(image.gid) + ".png")->size(), image.rect.size())
                << image.gid;
        }
        for (const MapHouse& house : map.roomLayer) {
            for (const auto* tiles : {&house.roof, &house.face}) {
                for (const MapTile& tile : *tiles) {
                    const Rect whole = Pictures::get("map/" + map.loadArray.at(tile.load - 1).name + ".png")->pixels;
                    EXPECT_EQ(whole.intersection(tile.rect), tile.rect) << house.id;
                }
            }
        }
    }
};

TEST_F(MapArtTest, EveryMapHasItsGroundAndItsPictures) {
    for (const auto& [id, room] : MapTables::Rooms()) expectArtOf(room, std::to_string(id));
    for (int id : {MapTables::WaitingArea, MapTables::BattleField})
        expectArtOf(*MapTables::Layout(id), std::to_string(id));
    expectArtOf(MapTables::map_main(), "main");
    for (const std::string& name : MapTables::Images(MapTables::BattleField)->texture)
        EXPECT_TRUE(Pictures::find("#" + name + ".png")) << name;
    for (const char* name : {"#grass_00010.png", "#mini_map.png", "map/map_bg_en.png"})
        EXPECT_FALSE(Pictures::get(name)->standIn) << name;
    EXPECT_EQ(loggedErrors(), std::vector<std::string>{});
}

TEST_F(MapArtTest, TheFieldsWaterAndItemPointsLieWhereTheLayoutHasThem) {
    const MapLayout& field = *MapTables::Layout(MapTables::BattleField);
    const auto ground = show(TileMap::create("map/1001.tmx"));
    const auto isWater = [&](Vec2 point) {
        ground->setPosition(Director::center() - point);
        const Color color = colorAt(Director::center());
        return color.b > color.g && color.b > color.r + 60;
    };
    for (size_t index = 0; index < field.bodys.throughA.size(); index += 6)
        EXPECT_TRUE(isWater(field.bodys.throughA[index].center())) << index;
    for (const MapItemArea& area : field.itemAreas) {
        EXPECT_FALSE(isWater(area.points.back())) << area.name;
        EXPECT_EQ(ground->objects(area.name).at(0).box.origin(), area.points[0]);
    }
    picture("field");
}

} // namespace

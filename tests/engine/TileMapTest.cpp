#include "engine/tilemap/TileMap.h"

#include "engine/Sprite.h"
#include "tests/engine/ArtSamples.h"

using TileMapTest = ArtSamplesTest;

TEST_F(TileMapTest, TilesAndTheirSpritesLookAlikeInEveryFlip) {
    const auto map = show(TileMap::create("maps/room.tmx"), {.at = Vec2{-10, 100}, .scale = 4});
    TileLayer& floor = *map->layer("floor");
    const auto expectUpperCorners = [&] {
        const Color corners[] = {Colors::Red,  Colors::Green, Colors::Green, Colors::Red,
                                 Colors::Blue, Colors::Red,   Colors::Red,   Colors::Blue};
        for (int i = 0; i < 8; ++i) EXPECT_EQ(colorAt(map->toWorld({5 + 10 * i, 35})), corners[i]) << i;
        EXPECT_EQ(colorAt(map->toWorld({5, 15})), colorAt({1000, 700}));
    };
    expectUpperCorners();

    for (int column = 0; column < 4; ++column) map->addChild(floor.spriteAt(column, 0));
    EXPECT_FALSE(floor.spriteAt(0, 1));
    EXPECT_FALSE(floor.spriteAt(3, 1)) << "no picture has this id";
    EXPECT_FALSE(floor.spriteAt(4, 0));
    floor.removeFromParent();
    EXPECT_FALSE(map->layer("floor"));
    expectUpperCorners();
}

TEST_F(TileMapTest, ObjectsCountFromTheLowerLeftCorner) {
    const auto map = TileMap::create("maps/room.tmx");
    EXPECT_EQ(map->size(), Size(80, 40));
    const auto& items = map->objects("item");
    ASSERT_EQ(items.size(), 2u);
    EXPECT_EQ(items[0].type, "10002");
    EXPECT_EQ(items[0].box, Rect(5, 24, 8, 6));
    EXPECT_EQ(items[0].properties.at("ID"), "7");
    EXPECT_EQ(items[1].box, Rect(20, 30, 20, 20));
    EXPECT_TRUE(map->objects("trigger").empty());
    EXPECT_EQ(map->tileProperties(map->layer("ground")->tileAt(0, 1).id).at("kind"), "grass");
}

TEST_F(TileMapTest, WhatIsMissingLeavesAPlainFloorOrNothing) {
    Files::remove("art/colours.png");
    show(TileMap::create("maps/room.tmx"));
    EXPECT_NE(colorAt({5, 35}), colorAt({1000, 700}));
    EXPECT_FALSE(show(TileMap::create("maps/none.tmx"))->isLoaded());
    EXPECT_TRUE(logged("maps/none.tmx"));
}

#include "game/prefab/map/info/MapCollision.h"

#include "engine/Files.h"
#include "game/GameConfig.h"
#include "game/prefab/map/info/MapLayout.h"
#include "game/prefab/map/info/MapTables.h"

void MapCollision::Init2() const {
    for (const int id : {MapTables::WaitingArea, MapTables::BattleField}) {
        if (const MapLayout* map = MapTables::Layout(id))
            Files::write(fmt::format("map_collision_{}.txt", id), Grid(*map));
    }
}

std::string MapCollision::Grid(const MapLayout& map) {
    constexpr int Tile = G_GAME_CONFIG::TILE;
    std::string grid;
    for (int y = static_cast<int>(map.size.height) - Tile / 2; y > 0; y -= Tile) {
        for (int x = Tile / 2; x < static_cast<int>(map.size.width); x += Tile) {
            const Vec2 middle{static_cast<float>(x), static_cast<float>(y)};
            const auto covers = [middle](const Rect& wall) { return wall.contains(middle); };
            grid += std::ranges::any_of(map.bodys.wall, covers) ? '#' : '.';
        }
        grid += '\n';
    }
    return grid;
}

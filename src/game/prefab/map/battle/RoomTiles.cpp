#include "game/prefab/map/battle/RoomTiles.h"

#include "engine/Pictures.h"
#include "engine/Renderer.h"

namespace {
std::string pictureOf(const MapLayout& layout, const MapTile& tile) {
    const bool isListed = tile.load <= static_cast<int>(layout.loadArray.size());
    return fmt::format("map/{}.png", isListed ? layout.loadArray[tile.load - 1].name : std::to_string(tile.load));
}
} // namespace

RoomTiles::RoomTiles(const MapLayout& layout, const std::vector<MapTile>& tiles) {
    Vec2 corner{INFINITY, INFINITY}, opposite = -corner;
    for (const MapTile& tile : tiles) {
        const Rect cell{tile.position, tile.rect.size()};
        const Rect mirrored{cell.right(), cell.y, -cell.width, cell.height};
        _squares.push_back({Pictures::texture(pictureOf(layout, tile)), tile.rect, tile.fx ? mirrored : cell});
        corner = {std::min(corner.x, cell.x), std::min(corner.y, cell.y)};
        opposite = {std::max(opposite.x, cell.right()), std::max(opposite.y, cell.top())};
    }
    if (!tiles.empty()) _bounds = {corner.x, corner.y, opposite.x - corner.x, opposite.y - corner.y};
}

void RoomTiles::draw(const DrawState& state) {
    if (state.color.a == 0 || !state.world.apply(_bounds).intersects(Renderer::visibleBox())) return;
    for (const Square& square : _squares)
        Renderer::drawRect(square.texture.get(), square.pixels, square.box, state.world, state.color);
}

#include "engine/tilemap/TileMap.h"

#include "engine/Renderer.h"
#include "engine/Sprite.h"

namespace {

// Stands in for the tiles of a picture that is missing: a checkered floor.
constexpr Color PlainFloors[] = {Color::hex(0x7FA968), Color::hex(0x78A162)};

// Tiles are cut half a pixel smaller all round, or smoothing would draw seams from their neighbors in the picture.
constexpr float SeamGuard = 0.5f;

// How many cells beyond the map a view may look.
constexpr float FarthestCell = 1000;

// A cell at the edge of the view, limited to the `count` cells of the map unless the layer is endless.
int cellInView(float cell, int count, bool isEndless) {
    const auto last = static_cast<float>(count - 1);
    return static_cast<int>(
        std::floor(isEndless ? std::clamp(cell, -FarthestCell, last + FarthestCell) : std::clamp(cell, 0.f, last)));
}

// The cell whose tile is shown at `cell` if the outermost `edge` cells repeat.
int repeatedCell(int cell, int count, int edge) {
    if (cell < 0) return (cell % edge + edge) % edge;
    return cell < count ? cell : count - edge + (cell - count) % edge;
}

} // namespace

TileLayer::TileLayer(std::shared_ptr<const TileMapData> map, size_t index)
    : _map(std::move(map)), _layer(_map->layers[index]) {
    setName(_layer.name);
    setSize(_map->size());
    setVisible(_layer.visible);
    setOpacity(static_cast<int>(255 * _layer.opacity));
}

Tile TileLayer::tileAt(int column, int row) const {
    if (column < 0 || column >= _map->columns || row < 0 || row >= _map->rows) return {};
    return _layer.tiles[row * _map->columns + column];
}

// A picture larger than the cell stands on the cell's lower-left corner.
Vec2 TileLayer::centreOf(const Tile& tile, Size picture, int column, int row) const {
    const Vec2 corner = _map->tileSize.at({column, _map->rows - 1 - row});
    return corner + (tile.turned ? Size{picture.height, picture.width} : picture).center();
}

std::shared_ptr<Sprite> TileLayer::spriteAt(int column, int row) const {
    const Tile tile = tileAt(column, row);
    const auto* tileset = _map->tilesetOf(tile.id);
    const auto pixels = tileset ? tileset->pixelsOf(tile.id) : std::nullopt;
    if (!pixels) return nullptr;
    auto sprite =
        Sprite::create(std::make_shared<SpriteFrame>(SpriteFrame{tileset->texture, pixels->grown(-SeamGuard)}));
    sprite->setSize(pixels->size());
    sprite->setPosition(centreOf(tile, pixels->size(), column, row));
    sprite->setFlippedX(tile.flippedX);
    sprite->setFlippedY(tile.flippedY);
    sprite->setRotation(tile.turned ? 90 : 0);
    return sprite;
}

void TileLayer::draw(const DrawState& state) {
    const Size cell = _map->tileSize;
    float overhang = 0;
    for (const auto& tileset : _map->tilesets) {
        const auto longest = static_cast<float>(std::max(tileset.tileWidth, tileset.tileHeight));
        overhang = std::max(overhang, longest - std::min(cell.width, cell.height));
    }
    const Rect view = state.world.inverse().apply(Renderer::visibleBox()).grown(overhang);
    const bool isEndless = _edge > 0;
    if (_layer.tiles.empty() || (!isEndless && !view.intersects({{}, _map->size()}))) return;
    const int firstColumn = cellInView(view.x / cell.width, _map->columns, isEndless);
    const int lastColumn = cellInView(view.right() / cell.width, _map->columns, isEndless);
    const int firstRow = _map->rows - 1 - cellInView(view.top() / cell.height, _map->rows, isEndless);
    const int lastRow = _map->rows - 1 - cellInView(view.y / cell.height, _map->rows, isEndless);
    for (int row = firstRow; row <= lastRow; ++row) {
        for (int column = firstColumn; column <= lastColumn; ++column) drawTile(column, row, state);
    }
}

void TileLayer::drawTile(int column, int row, const DrawState& state) const {
    const Tile tile = _edge > 0
                          ? tileAt(repeatedCell(column, _map->columns, _edge), repeatedCell(row, _map->rows, _edge))
                          : tileAt(column, row);
    const auto* tileset = _map->tilesetOf(tile.id);
    if (!tileset) return;
    if (!tileset->texture) {
        const Rect box = Rect::around(centreOf({}, _map->tileSize, column, row), _map->tileSize);
        return Renderer::fillRect(box, state.world, state.color * PlainFloors[(column + row) % 2]);
    }
    const auto pixels = tileset->pixelsOf(tile.id);
    if (!pixels) return;
    const Vec2 centre = centreOf(tile, pixels->size(), column, row);
    const float x = tile.flippedX ? -1 : 1;
    const float y = tile.flippedY ? -1 : 1;
    const Affine place = tile.turned ? Affine{0, -x, y, 0, centre.x, centre.y} : Affine{x, 0, 0, y, centre.x, centre.y};
    Renderer::drawRect(tileset->texture.get(), pixels->grown(-SeamGuard), Rect::around({}, pixels->size()),
                       state.world * place, state.color);
}

std::shared_ptr<TileMap> TileMap::create(std::string_view file) { return std::make_shared<TileMap>(file); }

TileMap::TileMap(std::string_view file)
    : _data(std::make_shared<TileMapData>(TileMapData::read(file).value_or(TileMapData()))) {
    setSize(_data->size());
    for (size_t i = 0; i < _data->layers.size(); ++i)
        addChild(std::make_shared<TileLayer>(_data, i), static_cast<int>(i));
}

TileLayer* TileMap::layer(std::string_view name) const { return dynamic_cast<TileLayer*>(childByName(name)); }

const std::vector<MapObject>& TileMap::objects(std::string_view group) const {
    static const std::vector<MapObject> none;
    const auto found = _data->objectGroups.find(group);
    return found == _data->objectGroups.end() ? none : found->second;
}

const TileProperties& TileMap::tileProperties(uint32_t tileId) const {
    static const TileProperties none;
    const auto found = _data->tileProperties.find(tileId);
    return found == _data->tileProperties.end() ? none : found->second;
}

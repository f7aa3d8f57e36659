// A map of tiles from a TMX file, with its lower-left corner on the node's origin. Its layers are its children, at
// z 0, 1, 2 ... in file order; other children may stand between them. Only what is in view is drawn.
#pragma once

#include "engine/Node.h"
#include "engine/tilemap/TileMapData.h"

class Sprite;

// Columns count from the left and rows from the top, both from 0.
class TileLayer : public Node {
public:
    TileLayer(std::shared_ptr<const TileMapData> map, size_t index);

    // An empty tile outside the map.
    Tile tileAt(int column, int row) const;
    // A new sprite that looks like the tile, with its center where the tile's is; null for an empty cell.
    std::shared_ptr<Sprite> spriteAt(int column, int row) const;

    // From now on the layer goes on for ever: its outermost `cells` columns and rows repeat beyond the map.
    void repeatEdges(int cells) { _edge = cells; }

protected:
    void draw(const DrawState& state) override;

private:
    Vec2 centreOf(const Tile& tile, Size picture, int column, int row) const;
    void drawTile(int column, int row, const DrawState& state) const;

    std::shared_ptr<const TileMapData> _map;
    const TileMapData::Layer& _layer;
    int _edge = 0;
};

class TileMap : public Node {
public:
    // Never null: a missing or broken file is logged and gives a map without cells.
    static std::shared_ptr<TileMap> create(std::string_view file);

    explicit TileMap(std::string_view file);

    bool isLoaded() const { return columns() > 0; }
    int columns() const { return _data->columns; }
    int rows() const { return _data->rows; }
    Size tileSize() const { return _data->tileSize; }

    // Null when the file lacks it or it has been removed.
    TileLayer* layer(std::string_view name) const;
    // In file order; empty when there is no such group.
    const std::vector<MapObject>& objects(std::string_view group) const;
    const TileProperties& tileProperties(uint32_t tileId) const;

private:
    std::shared_ptr<const TileMapData> _data;
};

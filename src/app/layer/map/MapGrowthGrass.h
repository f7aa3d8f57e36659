// The tall grass of the first generation's map. The local player and his partners see into the tiles around the grass
// in which they stand; an enemy in any other grass is hidden. Only the grass near the camera is drawn.
#pragma once

#include <map>
#include <set>

#include "app/layer/map/MapGrass.h"
#include "app/layer/map/MapPart.h"

namespace classic {

class MapGrowthGrass : public MapPart {
public:
    explicit MapGrowthGrass(MapLayer& map);

    void Listen() override;
    void Clear() override { _displayed.clear(); }
    // `view` is what to draw. `followed` may be null.
    void OnUpdate(const Player* followed, const Rect& view);
    void OnExit();

private:
    using Tiles = std::set<uint32_t>;

    void draw(const Rect& view);
    std::vector<const Player*> ownSide(const Player* followed) const;
    // Stores the tile where a player of the local player's side stands, and adds the tiles that he sees into.
    void moveOwn(const Player& player, bool isFollowed, Tiles& seen) const;
    void moveOther(const Player& player, const Tiles& seen) const;

    MapGrass::Pool _green;
    MapGrass::Pool _yellow;
    std::map<uint32_t, std::unique_ptr<MapGrass>> _displayed;
    Tiles _seen; // the tiles that the local player's side saw into in the last frame
};

} // namespace classic

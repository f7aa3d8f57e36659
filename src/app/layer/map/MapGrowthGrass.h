// The tall grass of the first generation's map. Whoever of the own side stands in it sees into the tiles around; an
// enemy in any other grass is hidden. Only the grass near the camera is drawn.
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
    // Notes where a player of the own side stands, and adds the tiles that he sees into.
    void moveOwn(const Player& player, bool isFollowed, Tiles& seen) const;
    void moveOther(const Player& player, const Tiles& seen) const;

    MapGrass::Pool _green;
    MapGrass::Pool _yellow;
    std::map<uint32_t, std::unique_ptr<MapGrass>> _displayed;
    Tiles _seen; // into which the own side saw in the last frame
};

} // namespace classic

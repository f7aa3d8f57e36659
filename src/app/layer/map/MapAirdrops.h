// The marks where supply boxes will fall, and the opening of boxes.
#pragma once

#include "app/layer/map/MapPart.h"

struct DELETE_AIRDROP_AREA;
struct GC_OPEN_BOX;
struct GC_START_AIRBOX;

namespace classic {

class MapItems;

class MapAirdrops : public MapPart {
public:
    MapAirdrops(MapLayer& map, MapItems& items) : MapPart(map), _items(items) {}

    void Listen() override;
    void Clear() override { _airdropArea.clear(); }

private:
    void receiveAirdropPlane(const GC_START_AIRBOX& drop);
    void receiveDeleteAirdropArea(const DELETE_AIRDROP_AREA& area);
    void receiveOpenBox(const GC_OPEN_BOX& box);

    MapItems& _items;
    std::vector<std::shared_ptr<Node>> _airdropArea;
};

} // namespace classic

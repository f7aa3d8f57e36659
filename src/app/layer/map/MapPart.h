// One kind of thing on the map of the first generation's match, with its own listeners. The map layer makes its parts
// and owns them.
#pragma once

#include "app/layer/map/MapLayer.h"

namespace classic {

class MapPart {
public:
    explicit MapPart(MapLayer& map) : _map(map) {}
    virtual ~MapPart() = default;

    // Called when the layer comes onto the stage. Listeners that are added here end when it leaves.
    virtual void Listen() {}
    // Called when another map has been loaded. The nodes on the last one are gone with it.
    virtual void Clear() {}

protected:
    // `hear(&MapGas::receiveGasReady)`: the method's argument says which event it wants.
    template <class Part, class Event>
    void hear(void (Part::*method)(const Event&)) {
        _map.pushEventListener<Event>(static_cast<Part*>(this), method);
    }

    MapLayer& _map;
};

} // namespace classic

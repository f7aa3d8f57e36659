// The gas that closes in on the field: what it has reached, and the next safe zones for the minimap.
#pragma once

#include <optional>

#include "app/layer/map/MapPart.h"

class GasPicture;
struct GC_GAS_READY;

namespace classic {

struct GasCircle {
    // Where the gas is now; nothing between the announcement of a zone and the gas's next move.
    struct Reached {
        Vec2 center;
        float radius = 0;
        Vec2 centerSpeed; // map points a second
        float radiusSpeed = 0;
    };

    std::optional<Reached> reached;
    Vec2 safeCenter;
    float safeRadius = 0;
};

class MapGas : public MapPart {
public:
    using MapPart::MapPart;

    // To be called when the field phase begins.
    void addGasLayer();
    void updateGasLayer(float dt);
    void receiveGasReady(const GC_GAS_READY& zone);
    void receiveGasMove(const GC_GAS_SPREAD& spread, int countDown);
    const std::optional<GasCircle>& Circle() const { return _gasData; }

    void Listen() override;

private:
    std::optional<GasCircle> _gasData;
    std::shared_ptr<GasPicture> _picture;
};

} // namespace classic

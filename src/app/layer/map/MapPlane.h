// The airplane that carries everybody over the field, and the clouds around it. The camera follows it while it flies.
#pragma once

#include "app/layer/map/MapPart.h"
#include "engine/Audio.h"

namespace classic {

class MapPlane : public MapPart {
public:
    using MapPart::MapPart;

    void addPlane(const GC_PLANE_POSITION& flight);
    void removePlane();
    void removeCloud();
    // Moves the plane and returns its new place; empty without a plane.
    std::optional<Vec2> OnUpdate(float dt);

    const MapLayer::Plane* Get() const { return _plane ? &*_plane : nullptr; }
    bool IsCanJump() const { return _isCanjump; }

private:
    void addClouds();

    std::optional<MapLayer::Plane> _plane;
    Vec2 _originPos;
    float _speed = 0; // map points a second
    bool _isCanjump = false;
    SoundHandle _planeSound;
    std::shared_ptr<Node> _sprite;
    std::shared_ptr<Node> _cloudLayer_1; // below falling players
    std::shared_ptr<Node> _cloudLayer_2;
};

} // namespace classic

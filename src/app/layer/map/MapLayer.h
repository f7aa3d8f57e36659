// The map of the first generation's match with all that lies and moves on it, and the camera. It applies what the
// server says of players and things; each kind has a part of its own in this folder.
#pragma once

#include "app/layer/BaseLayer.h"

class TileMap;
struct GC_GAS_SPREAD;
struct GC_PLANE_POSITION;

namespace classic {

class Player;

class MapLayer : public BaseLayer {
public:
    explicit MapLayer(Node* scene = nullptr);
    ~MapLayer() override;

    // The waiting area; the field.
    void setPrepare();
    void setFight();
    // Shows a place while nobody is followed.
    void UpdateDeadPoint(Vec2 point);

    // In map points, drawn in this order: under everybody, among them by `GameManager::getZorder`, over them.
    Node& FloorLayer() const { return *_floorLayer; }
    Node& DynamicLayer() const { return *_dynamicLayer; }
    Node& HighLayer() const { return *_highLayer; }

    // The flight over the field, which the own player may leave once it has gone far enough.
    struct Plane {
        Vec2 curPos;
        float radius = 0; // its heading, in radians
    };
    void addPlane(const GC_PLANE_POSITION& flight);
    void removePlane();
    const Plane* GetPlane() const;
    bool IsCanJump() const;

    // Also for a resynchronisation, whose fields the scene copies into the message.
    void receiveGasMove(const GC_GAS_SPREAD& gas, int countDown = 0);

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;
    void update(float dt) override;

private:
    std::shared_ptr<Node> _floorLayer;
    std::shared_ptr<Node> _dynamicLayer;
    std::shared_ptr<Node> _highLayer;
};

} // namespace classic

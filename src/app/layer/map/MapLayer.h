// The map of the first generation's match with everything on it, and the camera. It applies the server's messages about
// players and things; each kind of thing has a part of its own in this folder.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "app/layer/BaseLayer.h"

struct CHANGE_MAPSCALE;
struct GC_GAS_SPREAD;
struct GC_PLANE_POSITION;
struct SHAKE;

namespace classic {

class BulletSystem;
class ContactSystem;
class MapGas;
class MapGrowthGrass;
class MapGuideBoards;
class MapItems;
class MapMechanisms;
class MapPart;
class MapPlane;
class MapScenery;
class MapThrownProps;
class Player;
struct GasCircle;

class MapLayer : public BaseLayer {
public:
    explicit MapLayer(Node* scene = nullptr);
    ~MapLayer() override;

    // The phases: the waiting area, the field.
    void setPrepare();
    void setFight();
    // Shows the map of the present scene state, without the players of the last one.
    void loadMap();
    // Shows a place while nobody is followed.
    void UpdateDeadPoint(Vec2 point);

    // In map points, drawn in this order: under everybody, among them by `GameManager::getZorder`, over them.
    Node& FloorLayer() const { return *_floorLayer; }
    Node& DynamicLayer() const { return *_dynamicLayer; }
    Node& HighLayer() const { return *_highLayer; }
    // The part of the map that is on the screen, in map points.
    Rect View() const;

    void receiveChangeScale(const CHANGE_MAPSCALE& change);
    void receiveShake(const SHAKE& shake);

    // The plane over the field. The local player may jump once it has flown far enough.
    struct Plane {
        Vec2 curPos;
        float radius = 0; // its heading, in radians
    };
    void addPlane(const GC_PLANE_POSITION& flight);
    void removePlane();
    const Plane* GetPlane() const;
    bool IsCanJump() const;

    // Also called for a resynchronization, whose fields the scene copies into the message.
    void receiveGasMove(const GC_GAS_SPREAD& gas, int countDown = 0);
    // Null before the first announcement.
    const GasCircle* Gas() const;

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;
    void update(float dt) override;

private:
    template <class Part, class... Args>
    Part& add(Args&... args);
    void updatePlayer(float dt, const Player* followed);
    void updatePosition(float dt, Player* followed);
    Vec2 NewPosition(Vec2 target) const;

    std::shared_ptr<Node> _layer; // holds the tiles; only this shakes
    std::shared_ptr<Node> _map;
    std::shared_ptr<Node> _floorLayer;
    std::shared_ptr<Node> _dynamicLayer;
    std::shared_ptr<Node> _highLayer;
    ActionId _shakeAction = ActionId::None;

    // While the layer is on the stage.
    std::unique_ptr<ContactSystem> _contactSystem;
    std::unique_ptr<BulletSystem> _bulletSystem;

    std::vector<std::unique_ptr<MapPart>> _parts;
    MapScenery& _scenery;
    MapGas& _gas;
    MapPlane& _plane;
    MapGrowthGrass& _growthGrass;
    MapGuideBoards& _guideBoards;
    MapThrownProps& _thrownProps;
    MapItems& _items;
    MapMechanisms& _mechanisms;
};

} // namespace classic

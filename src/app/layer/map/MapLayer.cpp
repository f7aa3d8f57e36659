#include "app/layer/map/MapLayer.h"

namespace classic {

MapLayer::MapLayer(Node* scene)
    : BaseLayer(scene), _floorLayer(Node::create()), _dynamicLayer(Node::create()), _highLayer(Node::create()) {
    addChild(_floorLayer);
    addChild(_dynamicLayer);
    addChild(_highLayer);
}
MapLayer::~MapLayer() = default;
void MapLayer::setPrepare() {}
void MapLayer::setFight() {}
void MapLayer::UpdateDeadPoint(Vec2) {}
void MapLayer::addPlane(const GC_PLANE_POSITION&) {}
void MapLayer::removePlane() {}
const MapLayer::Plane* MapLayer::GetPlane() const { return {}; }
bool MapLayer::IsCanJump() const { return {}; }
void MapLayer::receiveGasMove(const GC_GAS_SPREAD&, int) {}
void MapLayer::onEnterTransitionFinish() {}
void MapLayer::onExit() {}
void MapLayer::update(float) {}

} // namespace classic

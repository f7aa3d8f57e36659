#include "app/layer/map/MapPlane.h"

#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/Sound.h"
#include "engine/ColorRect.h"
#include "engine/Random.h"
#include "engine/Sprite.h"

namespace classic {
namespace {

constexpr int LowCloudsZ = 99, HighCloudsZ = 101, PlaneZ = 200;
constexpr float PlaneScale = 1.6F; // on the screen
constexpr float FlightBeforeJump = 2500;
constexpr float VeilSize = 15300;
constexpr int VeilOpacity = 80;

// Clouds stand on a grid whose steps are random for each cloud.
struct CloudBank {
    int firstPicture;
    Vec2 corner;
    int minColumn, maxColumn;
    float scale;
    bool isThin;
};
constexpr CloudBank LowClouds{2, {-1500, -1500}, 1000, 1300, 5, true}, HighClouds{1, {}, 1400, 1800, 7, false};
constexpr int CloudColumns = 15, CloudRows = 20;

void fillWithClouds(Node& layer, const CloudBank& bank) {
    for (int i = 1; i <= CloudColumns; ++i) {
        for (int j = 1; j <= CloudRows; ++j) {
            const int picture = Random::between(bank.firstPicture, bank.firstPicture + 1);
            const Vec2 step{Random::between(bank.minColumn, bank.maxColumn), Random::between(900, 1100)};
            const auto cloud = layer.addChild(Sprite::create(fmt::format("#cloud_jump_{}.png", picture)),
                                              {.at = bank.corner + Vec2{i * step.x, j * step.y}, .scale = bank.scale});
            cloud->setRotation(static_cast<float>(Random::between(-20, 20)));
            if (bank.isThin) cloud->setOpacity(Random::between(100, 140));
        }
    }
}

void drop(std::shared_ptr<Node>& node) {
    if (node) std::exchange(node, nullptr)->removeFromParent();
}

} // namespace

void MapPlane::addPlane(const GC_PLANE_POSITION& flight) {
    removePlane();
    const Vec2 start{flight.curPointX, flight.curPointY}, end{flight.targetPointX, flight.targetPointY};
    const float minScale = GameManager::getMapMinScale();
    _plane = {.curPos = start, .radius = (end - start).angle()};
    _originPos = {flight.startPointX, flight.startPointY};
    _speed = flight.planeSpeed;
    _sprite =
        _map.addChild(Sprite::create("#airplane.png"), {.at = start, .scale = PlaneScale / minScale, .z = PlaneZ});
    _sprite->setRotation(90 - toDegrees(_plane->radius));
    _planeSound = playEffect(localSound("effect_plane"), true);
    _map.setScale(minScale);
    addClouds();
}

void MapPlane::addClouds() {
    _cloudLayer_1 = _map.addChild(Node::create(), LowCloudsZ);
    _cloudLayer_1->addChild(ColorRect::create(Colors::White.withAlpha(VeilOpacity), {VeilSize, VeilSize}));
    fillWithClouds(*_cloudLayer_1, LowClouds);
    _cloudLayer_2 = _map.addChild(Node::create(), HighCloudsZ);
    fillWithClouds(*_cloudLayer_2, HighClouds);
}

std::optional<Vec2> MapPlane::OnUpdate(float dt) {
    if (!_plane) return {};
    // The plane flies on over its target, until everybody has jumped.
    _plane->curPos += Vec2::fromAngle(_plane->radius) * (dt * _speed);
    _sprite->setPosition(_plane->curPos);
    _isCanjump = _plane->curPos.distanceTo(_originPos) > FlightBeforeJump;
    return _plane->curPos;
}

void MapPlane::removePlane() {
    stopEffect(std::exchange(_planeSound, {}));
    _plane.reset();
    drop(_sprite);
    removeCloud();
    drop(_cloudLayer_2);
    _isCanjump = false;
}

void MapPlane::removeCloud() { drop(_cloudLayer_1); }

} // namespace classic

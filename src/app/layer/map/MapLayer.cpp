#include "app/layer/map/MapLayer.h"

#include "app/events/ClassicMapEvents.h"
#include "app/game/system/ContactSystem.h"
#include "app/game/system/bullet/BulletSystem.h"
#include "app/layer/map/MapAirdrops.h"
#include "app/layer/map/MapBombing.h"
#include "app/layer/map/MapGas.h"
#include "app/layer/map/MapGrowthGrass.h"
#include "app/layer/map/MapGuideBoards.h"
#include "app/layer/map/MapItems.h"
#include "app/layer/map/MapMechanisms.h"
#include "app/layer/map/MapPlane.h"
#include "app/layer/map/MapPlayers.h"
#include "app/layer/map/MapScenery.h"
#include "app/layer/map/MapThrownProps.h"
#include "app/manager/GameManager.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/MatchRecords.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Random.h"
#include "engine/tilemap/TileMap.h"

namespace classic {
namespace {

using namespace Actions;

constexpr int ScaleTag = 2;
constexpr float ScaleTime = 0.5F;
constexpr float TargetBelowCenter = 50; // on the screen
constexpr float DefaultShake = 12;

// The map's scale for a player at this height: smallest in the airplane, and about 1 on the ground.
float scaleAt(float height) {
    constexpr float Closer = 0.02F;
    const float max = GameManager::getMapMaxScale();
    const float slope = GameManager::PlayerHeight / (max / GameManager::getMapMinScale() - 1);
    return max / (height / slope + 1) - Closer;
}

} // namespace

MapLayer::MapLayer(Node* scene)
    : BaseLayer(scene),
      _layer(addChild(Node::create())),
      _map(_layer->addChild(Node::create())),
      _floorLayer(_map->addChild(Node::create())),
      _dynamicLayer(_map->addChild(Node::create())),
      _highLayer(_map->addChild(Node::create())),
      _scenery(add<MapScenery>()),
      _gas(add<MapGas>()),
      _plane(add<MapPlane>()),
      _growthGrass(add<MapGrowthGrass>()),
      _guideBoards(add<MapGuideBoards>()),
      _thrownProps(add<MapThrownProps>()),
      _items(add<MapItems>()),
      _mechanisms(add<MapMechanisms>()) {
    GameManager::setMapLayer(this);
    keep(Director::keepStepsAlike());
    add<MapAirdrops>(_items);
    add<MapPlayers>();
    add<MapBombing>();
    setScale(GameManager::getMapMaxScale());
}

MapLayer::~MapLayer() = default;

template <class Part, class... Args>
Part& MapLayer::add(Args&... args) {
    auto part = std::make_unique<Part>(*this, args...);
    Part& added = *part;
    _parts.push_back(std::move(part));
    return added;
}

void MapLayer::onEnterTransitionFinish() {
    BaseLayer::onEnterTransitionFinish();
    _contactSystem = std::make_unique<ContactSystem>();
    _bulletSystem = std::make_unique<BulletSystem>();
    for (const auto& part : _parts) part->Listen();
    pushEventListener<CHANGE_MAPSCALE>(this, &MapLayer::receiveChangeScale);
    pushEventListener<SHAKE>(this, &MapLayer::receiveShake);
}

void MapLayer::onExit() {
    BaseLayer::onExit();
    _contactSystem.reset();
    _bulletSystem.reset();
    _growthGrass.OnExit();
}

void MapLayer::setPrepare() { loadMap(); }

void MapLayer::setFight() {
    loadMap();
    _gas.addGasLayer();
    stopAllActions();
    setScale(scaleAt(UserInfo::getUserData().height));
}

void MapLayer::loadMap() {
    GameManager::cleanPlayer();
    GameManager::cleanPartner();
    const TileMapInfo* info = GameManager::getMapInfo();
    if (!info) return;
    _map->removeFromParent();
    for (const auto& part : _parts) part->Clear();
    _map = _layer->addChild(info->getMap().shared_from_this());
    _floorLayer = info->getFloorLayer().shared_from_this();
    _dynamicLayer = info->getDynamicLayer().shared_from_this();
    _highLayer = info->getHighLayer().shared_from_this();
    _scenery.addRoofs(*info);
}

void MapLayer::update(float dt) {
    Player* followed = GameManager::getDisplayPlayer();
    updatePlayer(dt, followed);
    _bulletSystem->OnUpdate(dt);
    _gas.updateGasLayer(dt);
    if (followed) {
        _scenery.updateHouse(*followed);
        _scenery.seeThrough(*followed);
        _guideBoards.updateGuideProps(dt, *followed);
        _thrownProps.updatGrenadeRange(*followed);
        _items.updateItemData(*followed);
        _items.updateItem(*followed);
    }
    updatePosition(dt, followed);
    _mechanisms.updateMapTrigger(View());
    _mechanisms.updateMapTriggerCollision(dt, followed);
}

void MapLayer::updatePlayer(float dt, const Player* followed) {
    // A copy, because a player who dies may leave the list.
    const auto players = GameManager::getPlayers();
    for (const auto& [id, player] : players) {
        if (!player) continue;
        player->update(dt);
        player->updateVisible(followed);
    }
}

void MapLayer::updatePosition(float dt, Player* followed) {
    std::optional<Vec2> target = _plane.OnUpdate(dt);
    if (!target && followed) target = followed->Movement().CurrPos();
    if (!target) return;
    setPosition(NewPosition(*target));
    _scenery.updateDynamicData();
    // Larger than the view, mostly at the top, because grass from outside reaches into it.
    const Rect view = View();
    _growthGrass.OnUpdate(followed, {view.x - 150, view.y - 200, view.width + 300, view.height + 528});
}

void MapLayer::UpdateDeadPoint(Vec2 point) { setPosition(NewPosition(point)); }

// Nothing beyond the map's edges is shown; a map that is smaller than the screen keeps to its upper right corner.
Vec2 MapLayer::NewPosition(Vec2 target) const {
    const Rect window = Director::window();
    const Size map = GameManager::getMapContentSize() * scale();
    const Vec2 wanted = Director::center() - Vec2{0, TargetBelowCenter} - target * scale();
    return {std::max(std::min(wanted.x, window.x), window.right() - map.width),
            std::max(std::min(wanted.y, window.y), window.top() - map.height)};
}

Rect MapLayer::View() const {
    const Rect window = Director::window();
    return {(window.origin() - position()) / scale(), window.size() * (1 / scale())};
}

void MapLayer::receiveChangeScale(const CHANGE_MAPSCALE& change) {
    if (!change.isAction.value_or(false)) return setScale(change.scale);
    stopActionByTag(ScaleTag);
    runAction(sequence({delay(change.delay.value_or(0)), ease(Ease::SineOut, scaleTo(ScaleTime, change.scale))}),
              ScaleTag);
}

void MapLayer::receiveShake(const SHAKE& shake) {
    const float range = shake.range.value_or(DefaultShake);
    std::vector<Action> steps;
    for (int left = Random::between(20, 30); left > 0; --left) {
        const float x = Random::real(), y = Random::real();
        steps.push_back(moveTo(0.01F, Vec2{x, y} * range));
    }
    steps.push_back(moveTo(0.02F, {}));
    _layer->stopAction(_shakeAction);
    _shakeAction = _layer->runAction(sequence(std::move(steps)));
}

void MapLayer::addPlane(const GC_PLANE_POSITION& flight) { _plane.addPlane(flight); }
void MapLayer::removePlane() { _plane.removePlane(); }
const MapLayer::Plane* MapLayer::GetPlane() const { return _plane.Get(); }
bool MapLayer::IsCanJump() const { return _plane.IsCanJump(); }

void MapLayer::receiveGasMove(const GC_GAS_SPREAD& gas, int countDown) { _gas.receiveGasMove(gas, countDown); }
const GasCircle* MapLayer::Gas() const { return _gas.Circle() ? &*_gas.Circle() : nullptr; }

} // namespace classic

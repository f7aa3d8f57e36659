#include "app/game/prefab/bullet/MatchBullet.h"

#include "app/game/EntityFactory.h"
#include "app/game/prefab/bullet/types/BulletLogic.h"
#include "app/game/prefab/bullet/types/BulletRebound.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/utility/Obstacles.h"

namespace classic {
namespace {

constexpr float FlyFrameTime = 0.03F;
constexpr float ExplosionFrameTime = 0.05F;
// From a bullet to the ground below it.
constexpr Vec2 Drop = Obstacles::MidFeet - Player::WeaponPos;

PhysicsFilter filterOf(int64_t ownId) {
    using namespace GameDefined;
    PhysicsFilter filter{.category = CategoryBitmask::Bullet, .group = Groups::Bullet};
    if (ownId == UserInfo::getUserId() || GameManager::isPartner(ownId)) {
        filter.mask = ContactBitmask::Bullet_Hero;
        filter.layers = Layers::Bullet_Hero;
    } else if (GameManager::IsDungeon()) {
        filter.mask = ContactBitmask::Bullet_EnemyA;
        filter.layers = Layers::Bullet_EnemyA;
    } else {
        filter.mask = ContactBitmask::Bullet_EnemyB;
        filter.layers = Layers::Bullet_EnemyB;
    }
    return filter;
}

Vec2 reachFromShooter(const BulletFlight& flight, float width) {
    using namespace GameDefined;
    if (!flight.shooter) return flight.start;
    const PhysicsFilter walls{.mask = CategoryBitmask::Wall, .layers = Layers::Wall};
    const Vec2 start = Obstacles::reach(*flight.shooter + Obstacles::MidFeet, flight.start + Drop, walls) - Drop;
    // A thrown bullet flies over people.
    if (flight.endPos) return start;
    PhysicsFilter people = filterOf(flight.ownId);
    people.mask &= CategoryBitmask::Hero | CategoryBitmask::Enemy;
    return Obstacles::reachPastPeople(*flight.shooter + Player::WeaponPos, start, width, people,
                                      [&](const PhysicsBody& body) {
                                          const Entity* entity = EntityOf(body);
                                          const auto* brawler = entity ? BulletLogic::BrawlerOf(*entity) : nullptr;
                                          return brawler && brawler->id != flight.ownId;
                                      });
}

} // namespace

MatchBullet::MatchBullet(const BulletParams& params)
    : _params(params),
      _entity(EntityFactory::CreateBulletEntity()),
      _sprite(addChild(Sprite::create())),
      _body(std::make_shared<EntityBody>(_entity)),
      _shape(_body->addChild(PhysicsBody::create(PhysicsShape::box(params.box)))),
      _ground(_body->addChild(PhysicsBody::create(PhysicsShape::box({params.box.width, Obstacles::GroundWidth})))) {
    _entity->SetPrefab(this);
    ActiveComponents::Contact contact;
    contact.category = GameDefined::Categorys::Bullet;
    _entity->AddComponent(std::move(contact));
}

MatchBullet::~MatchBullet() = default;

void MatchBullet::SetData(const BulletFlight& flight) {
    const float rad = flight.rad.value_or(0);
    auto& bullet = _entity->AddComponent(ActiveComponents::Bullet{});
    bullet.weaponId = _params.id;
    bullet.ownId = flight.ownId;
    bullet.rotation = 360 - toDegrees(rad);
    auto& launch = _entity->AddComponent(ActiveComponents::Launch{});
    launch.start = _params.throughAll ? flight.start : reachFromShooter(flight, _params.box.height);
    launch.distance = flight.distance;
    launch.endPos = flight.endPos;
    auto& move = _entity->AddComponent(ActiveComponents::Move{});
    move.rad = rad;
    move.speed = flight.speed;
    auto& position = _entity->AddComponent(ActiveComponents::Position{});
    position.x = launch.start.x;
    position.y = launch.start.y;
    _entity->AddComponent(ActiveComponents::Explosion{}).r = flight.explosion;

    PhysicsFilter filter = filterOf(flight.ownId);
    filter.mask &= ~GameDefined::CategoryBitmask::Wall;
    _shape->setFilter(filter);
    filter.mask = GameDefined::CategoryBitmask::Wall;
    _ground->setFilter(filter);
    _ground->setPosition(Drop.rotated(-rad));
    _body->setRotation(bullet.rotation);
    _sprite->setRotation(bullet.rotation);
    MatchBullet::Move();
}

void MatchBullet::BodyAddTo(Node& root) { root.addChild(_body); }

Vec2 MatchBullet::Ground() const {
    const auto* position = _entity->GetComponent<ActiveComponents::Position>();
    return Vec2{position->x, position->y} + Drop;
}

void MatchBullet::PlayFlyAnimate() {
    const std::string name = fmt::format("shot_{}", _params.id);
    _sprite->setPicture(fmt::format("#{}_1.png", name));
    loopRun(*_sprite, name, FlyFrameTime);
}

void MatchBullet::PlayExposionAnimate() {
    _body->Destroy();
    _sprite->stopAllActions();
    const Animation explosion = Animation::numbered(fmt::format("shot_{}_end_%d.png", _params.id), 1,
                                                    _params.exposionFramesCount, ExplosionFrameTime);
    _sprite->runAction(Actions::animate(explosion));
    after(explosion.duration(), [this] { removeFromParent(); });
    const MapLayer* map = GameManager::getMapLayer();
    if (_entity->GetComponent<ActiveComponents::Explosion>()->r > 0 && map && map->View().contains(position())) {
        playEffect(localSound(fmt::format("effect_explosion_{}", _params.id)));
    }
}

void MatchBullet::Hit() {
    // The player who is hit may turn the bullet back.
    BulletLogic::HitBrawler(*_entity);
    if (_entity->ExistComponent(ComponentType::REBOUND)) return BulletRebound::Rebound(*this);
    _behaviour->Hit();
}

void MatchBullet::Move() {
    const auto* position = _entity->GetComponent<ActiveComponents::Position>();
    setPosition({position->x, position->y});
    _body->setPosition({position->x, position->y});
}

void MatchBullet::onExit() { _body->Destroy(); }

} // namespace classic

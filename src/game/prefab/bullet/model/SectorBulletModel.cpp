#include "game/prefab/bullet/model/SectorBulletModel.h"

#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/utility/Obstacles.h"

namespace {

constexpr float DegreesPerSegment = 10;
// Long enough for the physics to report contacts at the full reach.
constexpr float LifeAtFullReach = 0.01f;
// A body can't be scaled to nothing.
constexpr float SmallestBodyScale = 0.001f;

std::vector<Vec2> fan(float radius, float degrees) {
    const int count = std::max(1, static_cast<int>(degrees / DegreesPerSegment));
    std::vector<Vec2> points;
    points.reserve(count + 2);
    for (int i = count; i >= 0; --i) {
        const Vec2 point = Vec2::fromAngle(toRadians(degrees * i / count)) * radius;
        points.emplace_back(std::floor(point.x), std::floor(point.y));
    }
    points.emplace_back(0, 0);
    return points;
}

} // namespace

void SectorBulletModel::AddElementCompoent(component::Element&) {
    const auto& data = Data<element::SectorBullet>();
    Prefab().SetRange(data.radius);
    Prefab().setZ(TopZ);
    AddSectorBody(data);
    SetReach(data.radius > 0 ? data.fixed / data.radius : 1);
}

void SectorBulletModel::AddSectorBody(const element::SectorBullet& data) {
    const std::vector<Vec2> points = fan(data.radius, data.angle);
    const Filter filter = BulletFilter(Walls::Met);
    AddBody().AddPolygonBody(filter.category, filter.mask & ~BodyCategoryTypes::Wall, points);
    if (!data.wall) return;

    // A wall for the monsters' bullets alone: neither walkers nor the heroes' bullets find it.
    BaseDynamicBody& shield = AddBody();
    shield.SetPrefab(&Prefab(), BodyDefined::PrefabType::Shield);
    shield.RegisterContactCallFunc({});
    shield.AddPolygonBody(BodyCategoryTypes::Wall, BodyCategoryTypes::EnemyBullet, points);
}

void SectorBulletModel::SetStart(float x, float y, float angle) {
    SetBodyPos({x, y});
    SetBodyRotation(angle);
    const std::optional<Vec2> ground = ShootersGround();
    if (!ground) return;
    const Vec2 end = *ground + Direction() * Data<element::SectorBullet>().radius;
    if (const Vec2 wall = Obstacles::reach(*ground, end, MapWalls); wall != end) _room = ground->distanceTo(wall);
}

void SectorBulletModel::PlayShow() {
    if (BulletComponent().visible) Show(TakeFlyBullet(Data<element::SectorBullet>().id));
    _growing = _reach < 1;
    PlayShowEndCallBack();
}

void SectorBulletModel::Update(float tick) {
    if (!_growing) return;
    const auto& data = Data<element::SectorBullet>();
    SetReach(std::min(1.f, _reach + tick * data.speed / data.radius));
    if (_room < _reach * data.radius && !std::exchange(_hasMetWall, true)) MeetWall();
    if (_reach < 1) return;
    _growing = false;
    after(LifeAtFullReach, [this] { PlayOut(); });
}

void SectorBulletModel::SetReach(float scale) {
    _reach = scale;
    const auto& data = Data<element::SectorBullet>();
    setPosition({std::min(scale * data.radius, std::max(_room, data.fixed)), 0});
    for (const auto& body : Bodies()) body->setScale(std::max(scale, SmallestBodyScale));
}

Vec2 SectorBulletModel::Direction() const { return Vec2::fromAngle(toRadians(-Prefab().rotation())); }

void SectorBulletModel::MeetWall() {
    BulletAudioEffectFactory::PlayHit(Data<element::SectorBullet>().audio);
    Prefab().Explode(false, ContactData{GetPos().Get() + Direction() * _room});
}

bool SectorBulletModel::IsBehindWall(const Body& other) const {
    const auto* victim = other.Prefab() ? other.Prefab()->GetComponent<component::Point>() : nullptr;
    const std::optional<Vec2> ground = ShootersGround();
    return victim && ground && Obstacles::areBetween(*ground, victim->Get() + Obstacles::MidFeet, MapWalls);
}

void SectorBulletModel::_OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData& data) {
    if (type != BodyDefined::CollisionTypes::Begin || IsBehindWall(other)) return;
    Record(other, data);
    BulletAudioEffectFactory::PlayHit(Data<element::SectorBullet>().audio);
}

#include "game/prefab/bullet/model/BulletModel.h"

#include "engine/Actions.h"
#include "game/GameObject.h"
#include "game/esc/components/Timers.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/utility/Obstacles.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float LifeWithoutEnd = 0.3f;
}

std::shared_ptr<BulletAnim> TakeFlyBullet(int id) {
    GameObject* game = GameObject::Current();
    return game ? game->GetFlyBullet(id) : nullptr;
}

std::shared_ptr<BulletAnim> TakeExposionBullet(int id) {
    GameObject* game = GameObject::Current();
    return game ? game->GetExposionBullet(id) : nullptr;
}

BaseBulletPrefab& BulletModel::Prefab() const { return static_cast<BaseBulletPrefab&>(*Owner().Prefab()); }

void BulletModel::OnUpdate(float tick, float) {
    if (!_destroyed) return Update(tick);
    // Contacts right before the end still count, and the contact system runs later in this update.
    if (Owner().Get<component::BulletContact>() && !std::exchange(_hasWaited, true)) return;
    ElementC().sleeping = true;
    Prefab().OnDestroyCallBack();
}

void BulletModel::_OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData&) {
    if (type == BodyDefined::CollisionTypes::Begin) Record(other);
}

void BulletModel::Record(Body& other, const std::optional<ContactData>& contactData) {
    EntityManager::GetOrAddComponent<component::BulletContact>(Owner()).array.push_back(
        {.body = &other,
         .bodyCategory = other.GetCategory(),
         .brawler = BodyDefined::CreateHitBrawlerDataByBody(other),
         .model = this,
         .bullet = &Prefab(),
         .contactData = contactData});
}

BulletModel::Filter BulletModel::FilterOf(const std::optional<BodyInfo>& info, Walls walls) {
    if (!info) return {};
    if (walls == Walls::Met) return {info->bulletCategory, info->bulletContact};
    return {info->bulletCategoryNonWall, info->bulletContactNonWall};
}

BaseDynamicBody& BulletModel::AddBody() {
    const auto body = _bodies.emplace_back(BaseDynamicBody::Create());
    body->SetPrefab(this);
    body->Disable();
    body->RegisterContactCallFunc([this](BodyDefined::CollisionTypes type, Body& other, const ContactData& data) {
        if (!_destroyed) _OnContact(type, other, data);
    });
    G_Utility::AddBodyToRoot(body);
    return *body;
}

void BulletModel::AddBody(Filter filter, std::optional<float> r, std::optional<Size> size, Vec2 offset) {
    if (!r && !size) return;
    BaseDynamicBody& body = AddBody();
    if (r) {
        body.AddCircle(filter.category, filter.mask, *r);
    } else {
        body.AddRectBody(filter.category, filter.mask, *size);
    }
    body.SetPositionOffset(offset);
}

void BulletModel::addFlyingBody(int bitmaskType, std::optional<float> r, std::optional<Size> size, Vec2 offset) {
    if (!r && !size) return;
    const Filter filter = BulletFilter(WallsOf(bitmaskType));
    const uint32_t walls = filter.mask & BodyCategoryTypes::Wall;
    AddBody({filter.category, filter.mask & ~walls}, r, size, offset);
    _people = {filter.category, filter.mask & (BodyCategoryTypes::Hero | BodyCategoryTypes::Enemy)};
    _width = r ? 2 * *r : size->height;
    if (!walls) return;
    _groundBody = &AddBody();
    _groundBody->AddRectBody(filter.category, walls, {r ? 2 * *r : size->width, Obstacles::GroundWidth});
}

Vec2 BulletModel::drop() const { return Obstacles::MidFeet - BulletComponent().rise; }

std::optional<Vec2> BulletModel::ShootersGround() const {
    const component::Launcher& launcherC = *BulletComponent().launcherC;
    if (!launcherC.world) return std::nullopt;
    return launcherC.world->Get() - launcherC.rise + Obstacles::MidFeet;
}

Vec2 BulletModel::ReachFromShooter(Vec2 muzzle) const {
    const std::optional<Vec2> shooter = ShootersGround();
    if (!shooter) return muzzle;
    if (_groundBody) muzzle = Obstacles::reach(*shooter, muzzle + drop(), MapWalls) - drop();
    // A bullet that circles the shooter isn't fired from the muzzle: it starts on its circle.
    if (Owner().Get<component::Annular>()) return muzzle;
    return Obstacles::reachPastPeople(*shooter - drop(), muzzle, _width, _people, [this](const PhysicsBody& body) {
        const auto* owner = dynamic_cast<const Body*>(body.owner());
        const auto brawler = owner ? BodyDefined::CreateHitBrawlerDataByBody(*owner) : std::nullopt;
        return brawler && brawler->id != BulletComponent().shootBrawler;
    });
}

void BulletModel::GrowBodies(const std::optional<element::BodyScale>& growth) {
    if (!growth) return;
    using namespace Actions;
    for (const auto& body : _bodies) {
        body->runAction(sequence({delay(growth->delay), scaleTo(growth->duration, growth->scale)}));
    }
}

void BulletModel::SetBodyPos(Vec2 point) {
    for (const auto& body : _bodies) body->setPosition(point);
    if (_groundBody) _groundBody->setPosition(point + drop());
}

void BulletModel::SetBodyRotation(float degrees) {
    for (const auto& body : _bodies) body->setRotation(degrees);
}

void BulletModel::BodyEnable() {
    for (const auto& body : _bodies) body->Enable();
}

void BulletModel::BodyDisable() {
    for (const auto& body : _bodies) body->Disable();
}

void BulletModel::BodyDestroy() {
    for (const auto& body : _bodies) body->Destroy();
}

void BulletModel::PlayShowEndCallBack() {
    BodyEnable();
    Prefab().PlayShowEndCallBack();
}

std::shared_ptr<BulletAnim> BulletModel::Show(std::shared_ptr<BulletAnim> anim) {
    if (!anim) return nullptr;
    anim->Play();
    return addChild(std::move(anim));
}

void BulletModel::FinishWith(BulletAnim* anim) {
    if (anim && anim->Ends()) {
        anim->RegisterCallFunc([this] { Finish(); });
    } else if (!Owner().Get<component::DurationDestory>()) {
        after(LifeWithoutEnd, [this] { Finish(); });
    }
}

void BulletModel::Halt() {
    BodyDisable();
    Entity().DisableAllComponents();
    if (parent()) Owner().DisableAllComponents();
}

void BulletModel::Finish() {
    _destroyed = true;
    Halt();
}

void BulletModel::_OnExit() {
    BodyDisable();
    BodyDestroy();
}

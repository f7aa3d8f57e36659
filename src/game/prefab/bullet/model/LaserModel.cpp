#include "game/prefab/bullet/model/LaserModel.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"

namespace {
constexpr int BeamId = 49;
constexpr float BeamArtLength = 200;
constexpr int HitInterval = 40; // updates
constexpr float EndRadius = 30;
constexpr float GlowInset = 8;
constexpr Vec2 GlowRise{0, 16};
} // namespace

void LaserModel::AddElementCompoent(component::Element&) {
    const ::Entity* shooter = EntityManager::GetBrawlerEntity(BulletComponent().shootBrawler);
    auto* slotC = shooter ? shooter->Get<component::Slot>() : nullptr;
    auto* skin = slotC ? G_SlotUtility::GetElement<BrawlerBaseModel>(*slotC, G_ELEMENT_TYPES::Brawler) : nullptr;
    if (!skin) return;
    Prefab().setZ(TopZ);
    _shooterC = shooter->Get<component::Brawler>();
    _shooterPointC = shooter->Get<component::Point>();
    _shooterMoveC = shooter->Get<component::Move>();

    _rad = Aim();
    const bool right = std::cos(_rad) > 0;
    skin->SetFlippedX(right);
    _offset = Prefab().LauncherC()->offset;
    // An ability has already mirrored its launcher's offset. Mirrored again, the beam would start behind the shooter.
    _offset.x = std::copysign(_offset.x, right ? 1.f : -1.f);
}

void LaserModel::PlayShow() {
    if (!_shooterC) return Finish();
    const auto& data = Data<element::Laser>();
    _beam = Show(TakeFlyBullet(BeamId));
    if (_beam) {
        _beam->KeepBare();
        _beam->setScaleX(data.w / BeamArtLength);
    }
    _glow = Show(TakeExposionBullet(BeamId));

    const Filter filter = FilterOf(_shooterC->data->BodyInfo(), Walls::Passed);
    AddBody(filter, std::nullopt, Size{data.w, data.h}, {data.w / 2, 0});
    AddBody(filter, EndRadius, std::nullopt, {data.w, 0});
    _running = true;
    SetAngle(_rad);
    Follow();
    PlayShowEndCallBack();
}

void LaserModel::Start() {
    BulletModel::Start();
    if (_running) Follow();
}

void LaserModel::Update(float) {
    if (!IsStart() || !_running) return;
    Turn();
    Follow();
    _dwellers.Update(HitInterval, [this](const auto& dweller) { Hit(dweller.id); });
}

float LaserModel::Aim() const {
    const auto aim = G_LauncherModule::FindAttackTargetRad(*_shooterC, _shooterC->data->AttackTarget(), _offset);
    const float rad = aim ? aim->rad : _shooterMoveC->rad;
    return rad < 0 ? rad + 2 * Pi : rad;
}

void LaserModel::Turn() {
    if (!_shooterC->IsEnable()) return;
    const float target = Aim();
    const float shortWay = std::remainder(target - _rad, 2 * Pi);
    const float step = Data<element::Laser>().speedRad;
    SetAngle(std::abs(shortWay) <= step ? target : _rad + std::copysign(step, shortWay));
}

void LaserModel::SetAngle(float rad) {
    _rad = rad;
    SetBodyRotation(RotationOf(rad));
    if (_beam) _beam->setRotation(RotationOf(rad));
    if (_glow) _glow->setPosition(Vec2::fromAngle(rad) * (Data<element::Laser>().w - GlowInset) + GlowRise);
}

// The picture goes where the bodies go: a beam mustn't hurt where it isn't seen.
void LaserModel::Follow() {
    const Vec2 muzzle = _shooterPointC->Get() + _offset;
    SetBodyPos(muzzle);
    setPosition(muzzle - Prefab().position());
}

void LaserModel::_OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData&) {
    _dwellers.OnContact(type, other, HitInterval);
}

void LaserModel::Hit(int64_t userId) const {
    if (userId != UserInfo::getUserId()) return;
    const auto powerId = _shooterC->data->ReleaseAbilitiesId(BulletComponent().launcher);
    EventManager::dispatchEvent(
        Debug_Hit{.hitBrawler = userId, .shootBrawler = _shooterC->userId, .powerId = powerId.value_or(0)});
}

#include "game/shooting/ShootingGun.h"

#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"

namespace {
constexpr Vec2 Zero{ShootingDefined::Width / 2, 67};
constexpr float MuzzleOffset = 68;
} // namespace

ShootingGun::ShootingGun() {
    _picture = addChild(Sprite::create("#shooting_gun.png"), {.scale = 0.8f});
    SetBottom();
}

void ShootingGun::SetBottom() { setPosition(Zero); }

void ShootingGun::Reset(const ShootingLevelData& level) {
    _isShoot = false;
    _speed = level.GunSpeed();
    _space = level.GunSpace();
    SetBottom();
}

void ShootingGun::OnUpdate() {
    if (_isShoot || _speed <= 0) return;
    setX(position().x + (_isAdd ? _speed : -_speed) * ShootingDefined::Tick);
    if (position().x > Zero.x + _space) {
        _isAdd = false;
    } else if (position().x < Zero.x - _space) {
        _isAdd = true;
    }
}

void ShootingGun::Shoot() {
    using namespace Actions;
    _isShoot = true;
    _picture->runAction(sequence({moveTo(0.04f, {0, -14}), ease(Ease::BackOut, moveTo(0.16f, {}))}));
    playEffect("music_cn/effect_attack_10002.wav");
}

float ShootingGun::GunX() const { return position().x + MuzzleOffset; }

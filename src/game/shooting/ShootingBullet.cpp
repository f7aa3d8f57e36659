#include "game/shooting/ShootingBullet.h"

#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Animation.h"

namespace {
constexpr const char* BulletPicture = "#bullet_10019_1.png";
// The share of the picture's length that lies behind the bullet's head.
constexpr float Tail = 0.7f;
} // namespace

ShootingBullet::ShootingBullet() {
    _picture = addChild(Sprite::create(BulletPicture), {.scale = 1.4f});
    _picture->setRotation(-90);
    setVisible(false);
}

void ShootingBullet::Reset(const ShootingLevelData& level) {
    _isOut = false;
    _isRuning = false;
    _speed = level.BulletSpeed();
    _body = level.BulletBody();
    stopAllActions();
    setPosition({StartX, StartY});
    setVisible(false);
}

void ShootingBullet::Launch(float x, float y) {
    _picture->stopAllActions();
    _picture->setPicture(BulletPicture);
    _picture->setAnchor({Tail, 0.5f});
    _isRuning = true;
    setPosition({x, y});
    setVisible(true);
}

void ShootingBullet::OnUpdate() {
    if (!_isRuning) return;
    setY(position().y + _speed * ShootingDefined::Tick);
    if (position().y < MaxHeight) return;
    _isOut = true;
    _isRuning = false;
    // The tail follows the head out of the field.
    using namespace Actions;
    const float rest = _picture->width() * _picture->scale();
    runAction(sequence({moveBy(rest / _speed, {0, rest}), hide()}));
}

Rect ShootingBullet::Box() const { return _isRuning ? Rect::around(position(), _body) : Rect{}; }

std::vector<Rect> ShootingBullet::GetBoxArray(float startX) const {
    const float step = _speed * ShootingDefined::Tick;
    std::vector<Rect> boxes;
    if (step <= 0) return boxes;
    const auto count = static_cast<size_t>(std::ceil(MaxHeight / step));
    for (size_t i = 1; i <= count; ++i) boxes.push_back(Rect::around({startX, StartY + step * i}, _body));
    return boxes;
}

void ShootingBullet::Explode() {
    using namespace Actions;
    _isRuning = false;
    _picture->setAnchor(Anchor::Center);
    _picture->runAction(
        sequence({Actions::animate(AnimationCache::get("explosion_10019", "explosion_10019_%d.png", 1, 7, 0.03f)),
                  call([this] { setVisible(false); })}));
    playEffect("music_cn/effect_explosion_10002.wav");
}

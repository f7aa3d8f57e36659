#include "game/prefab/buff/BloodSuckingEffect.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"

namespace {

constexpr float Speed = 1200;
constexpr float NearRange = 200;
constexpr int AboveBrawlers = 1000;

Action Frames(std::string_view pattern, int first, int last) {
    return Actions::animate(Animation::numbered(pattern, first, last, 0.05f));
}

} // namespace

BloodSuckingEffect::BloodSuckingEffect()
    : BasePrefab("BloodSuckingEffect"), _sprite(addChild(Sprite::create("#effect_skill3_b0.png"), Vec2{-120, 0})) {
    setZ(AboveBrawlers);
    AddComponent<component::Prefab>();
    AddComponent<component::Point>();
    AddComponent<component::Move>().speed = Speed;
    auto& chaserC = AddComponent<component::Chaser>();
    chaserC.nearRange = NearRange;
    chaserC.callFuncNear = [this] { _OnNear(); };
    chaserC.callFuncEnd = [this] { _OnFinish(); };
    _sprite->runAction(
        Actions::sequence({Frames("effect_skill3_b%d.png", 0, 7), Actions::call([this] { _OnRepeat(); })}));
}

void BloodSuckingEffect::SetPoint(Vec2 point) {
    GetComponent<component::Point>()->Set(point);
    setPosition(point);
}

void BloodSuckingEffect::SetTarget(int64_t userId, Ref<component::Point> pointC) {
    _userId = userId;
    GetComponent<component::Chaser>()->targetPointC = std::move(pointC);
}

void BloodSuckingEffect::OnUpdate(float, float) {
    setPosition(GetComponent<component::Point>()->Get());
    setRotation(360 - toDegrees(GetComponent<component::Move>()->rad));
}

void BloodSuckingEffect::_OnRepeat() { _sprite->runAction(Actions::forever(Frames("effect_skill3_d%d.png", 17, 26))); }

void BloodSuckingEffect::_OnNear() {
    _sprite->stopAllActions();
    _sprite->runAction(Frames("effect_skill3_b%d.png", 8, 11));
}

void BloodSuckingEffect::_OnFinish() {
    EventManager::dispatchEvent(event::BloodSuckingEffect{.userId = _userId});
    Destroy();
}

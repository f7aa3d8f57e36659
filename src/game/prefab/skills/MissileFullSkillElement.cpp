#include "game/prefab/skills/MissileFullSkillElement.h"

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/GameObject.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/map/info/MapLayout.h"

namespace {
constexpr int RainSound = 32;
constexpr int RisingMissiles = 3;
constexpr float RisingDistance = 340;
} // namespace

bool MissileFullSkillElement::_OnPlay() {
    if (!_PlayAttack("attack_2")) return false;
    _DrawPlaces();
    _BeginStrikes(_Skill().startDelay, _Skill().times, _Skill().spaceTime);
    if (_Skill().tail) _PlayLaunch();
    after(0.5f, [] { BulletAudioEffectFactory::PlayEffect(RainSound); });
    return true;
}

// The release contains the seed, so that the missiles fall at the same places for every player. All places are drawn at
// once, because each client uses other random numbers in between.
void MissileFullSkillElement::_DrawPlaces() {
    _places.clear();
    const GameObject* game = GameObject::Current();
    if (!game || !game->MapInfo()) return;
    if (const int64_t seed = _Monster().ReleaseData()->time; seed != 0) Random::seed(static_cast<uint32_t>(seed));
    const Rect area = game->MapInfo()->MissileArea();
    for (int i = 0; i < _Skill().times; ++i) {
        const int x = Random::between(static_cast<int>(area.x), static_cast<int>(area.right()));
        const int y = Random::between(static_cast<int>(area.y), static_cast<int>(area.top()));
        _places.emplace_back(x, y);
    }
}

void MissileFullSkillElement::_OnLauncher() {
    if (_places.empty()) return;
    _AddLauncher(_places.back());
    _places.pop_back();
}

void MissileFullSkillElement::_PlayLaunch() {
    const bool right = std::cos(Owner().Get<component::Move>()->rad) > 0;
    for (int i = 0; i < RisingMissiles; ++i) {
        const float offsetX = static_cast<float>(i) * (right ? -14 : 14);
        _CreateTail(_Skill().delay + 0.2f * static_cast<float>(i), offsetX, right);
    }
}

void MissileFullSkillElement::_CreateTail(float delay, float offsetX, bool right) {
    using namespace Actions;
    const float angle = right ? 75 : 105;
    const Vec2 start = Vec2{right ? _Skill().offset.x : -_Skill().offset.x, _Skill().offset.y} + Vec2{offsetX, 0};

    const auto missile = addChild(Sprite::create("#bullet_10046_1.png"), start);
    missile->setRotation(-angle);
    missile->setOpacity(0);
    missile->runAction(forever(Actions::animate(Animation::numbered("bullet_10046_%d.png", 1, 5, 0.04f))));
    const Vec2 way = Vec2::fromAngle(toRadians(angle)) * RisingDistance;
    missile->runAction(
        sequence({Actions::delay(delay), fadeIn(0.02f), moveBy(0.3f, way), fadeOut(0.02f), removeSelf()}));

    const auto exhaust = addChild(Sprite::create("#bullet_10046s_0.png"),
                                  {.at = start + Vec2{right ? -110.f : 110.f, -330}, .anchor = Anchor::Left});
    exhaust->setRotation(-angle);
    exhaust->setOpacity(0);
    exhaust->runAction(sequence({Actions::delay(delay + 0.1f), fadeIn(0.01f),
                                 Actions::animate(Animation::numbered("bullet_10046s_%d.png", 0, 11, 0.04f)),
                                 fadeOut(0.1f), removeSelf()}));
}

#include "game/prefab/buff/ShieldBuffEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/body/Body.h"
#include "game/prefab/brawler/data/BaseSkill.h"
#include "game/prefab/buff/BuffEffects.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr int WellCount = 12;
constexpr Size WellSize{20, 110};
constexpr float Radius = 175;  // of the decoration
constexpr float RotateDur = 4; // half a turn
constexpr int LightCount = 3;
constexpr float IronRad = 1.07f; // angle from a light to its iron
} // namespace

void ShieldBuffEffect::AddElementCompoent(component::Element& elementC) {
    BuffEffects::FinishWith(elementC.data, *this);
    for (int i = 0; i < WellCount; ++i) {
        const auto body = _bodys.emplace_back(BaseDynamicBody::Create());
        body->AddRectBody(BodyCategoryTypes::HeroWall, BodyCollisionTypes::HeroWall, WellSize);
        body->SetPrefab(this);
        body->setRotation(-360.f * i / WellCount);
        G_Utility::AddBodyToRoot(body);
    }
    OnUpdate(0, 0);
    _AddDecoration();
}

void ShieldBuffEffect::_AddDecoration() {
    using namespace Actions;
    const auto ring = addChild(Node::create());
    ring->runAction(forever(rotateBy(RotateDur, 180)));
    const Animation gust = Animation::numbered("skill_21_%d.png", 1, 10, 0.04f);
    for (int i = 0; i < LightCount; ++i) {
        const float rad = 2 * Pi * i / LightCount;
        const auto light = ring->addChild(Sprite::create(gust.frames.front()), Vec2::fromAngle(rad) * Radius);
        light->setRotation(-toDegrees(rad));
        light->runAction(forever(Actions::animate(gust)));
        ring->addChild(Sprite::create("#skill_21_0.png"), {.at = Vec2::fromAngle(rad + IronRad) * Radius, .z = 1})
            ->setRotation(-toDegrees(rad + IronRad) - 4);
    }
}

void ShieldBuffEffect::OnUpdate(float /*tick*/, float /*dt*/) {
    const Vec2 centre = Owner().Get<component::Point>()->Get();
    const float radius = BuffEffects::OwnerData(*this).GetSkill().RangeRadius();
    for (int i = 0; i < WellCount; ++i)
        _bodys[i]->setPosition(centre + Vec2::fromAngle(2 * Pi * i / WellCount) * radius);
}

void ShieldBuffEffect::_OnFinish() { G_SlotUtility::RemoveElement(ElementC()); }

void ShieldBuffEffect::_OnExit() {
    for (const auto& body : _bodys) body->Destroy();
}

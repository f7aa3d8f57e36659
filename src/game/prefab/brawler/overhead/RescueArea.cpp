#include "game/prefab/brawler/overhead/RescueArea.h"

#include "engine/ui/Progress.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/body/Bodies.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float RescueRadius = 175;
}

void RescueArea::OnUpdate(float, float) {
    if (!_area || !_areaBody) return;
    const Vec2 point = Owner().Get<component::Point>()->Get();
    _area->setPosition(point);
    _areaBody->setPosition(point);
}

void RescueArea::_AddArea(std::string_view mode) {
    const auto area = Sprite::create(fmt::format("#{}_help_bg_1.png", mode));
    _ring = area->addChild(ProgressRing::create(fmt::format("#{}_help_bg_2.png", mode)),
                           Vec2{area->width() / 2, area->height() / 2});
    area->setCascadeOpacity(true);
    G_Utility::AddPrefabToRoot(area, 0);
    _area = area;

    const auto body = TriggerDynamicBody::CreateCircle(RescueRadius);
    body->SetPrefab(this);
    body->RegisterContactCallFunc([this](BodyDefined::CollisionTypes type, Body& other, const ContactData&) {
        if (other.GetCategory() == BodyCategoryTypes::HeroTrigger && other.Prefab()) {
            _OnContactArea(type, other.Prefab()->Entity());
        }
    });
    G_Utility::AddBodyToRoot(body);
    _areaBody = body;
    OnUpdate(0, 0);
}

void RescueArea::_RemoveArea() {
    if (_area) _area->removeFromParent();
    if (_areaBody) _areaBody->Destroy();
}

void RescueArea::_ShowTreatment(bool isRunning, float duration) {
    _ring->stopAllActions();
    _ring->setPercent(0);
    if (isRunning) _ring->runAction(Actions::progressTo(duration, 100));
}

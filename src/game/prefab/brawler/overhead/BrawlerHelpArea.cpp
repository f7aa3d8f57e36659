#include "game/prefab/brawler/overhead/BrawlerHelpArea.h"

#include "app/utility/UserInfo.h"
#include "engine/ui/Progress.h"
#include "game/ClientConfig.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/body/Bodies.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float Radius = 175;

BrawlerData* dataOf(const Entity* entity) {
    const auto* brawlerC = entity ? entity->Get<component::Brawler>() : nullptr;
    return brawlerC ? brawlerC->data.get() : nullptr;
}
} // namespace

void BrawlerHelpArea::AddElementCompoent(component::Element& elementC) { elementC.stateUpdate = true; }

void BrawlerHelpArea::OnUpdate(float, float) {
    if (!_area || !_areaBody) return;
    const Vec2 point = Owner().Get<component::Point>()->Get();
    _area->setPosition(point);
    _areaBody->setPosition(point);
}

void BrawlerHelpArea::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dying) return enable ? build() : _Clean();
    if (state == AllStateIndex::Dead && enable) {
        ElementC().stateUpdate = false;
        return _Clean();
    }
    if (!_area || !_areaBody) return;
    if (state == AllStateIndex::InTreatment) showTreatment(enable);
    if (state == AllStateIndex::FadeIn && enable) _areaBody->Enable();
    if (state == AllStateIndex::FadeOut && enable) {
        _areaBody->Disable();
        hero().CleanState(AllStateIndex::InTreatment);
    }
}

void BrawlerHelpArea::build() {
    if (_area) return;
    const auto area = Sprite::create("#game_help_bg_1.png");
    _ring = area->addChild(ProgressRing::create("#game_help_bg_2.png"), Vec2{area->width() / 2, area->height() / 2});
    G_Utility::AddPrefabToRoot(area, 0);
    _area = area;

    const auto body = TriggerDynamicBody::CreateCircle(Radius);
    body->SetPrefab(this);
    body->RegisterContactCallFunc(
        [this](BodyDefined::CollisionTypes type, Body& other, const ContactData&) { _OnContactArea(type, other); });
    G_Utility::AddBodyToRoot(body);
    _areaBody = body;

    EntityManager::AddComponent<component::Dying>(Owner(), hero().Id());
    OnUpdate(0, 0);
}

void BrawlerHelpArea::showTreatment(bool running) {
    _ring->stopAllActions();
    _ring->setPercent(0);
    if (running) _ring->runAction(Actions::progressTo(G_ClientConfig::values().TherapyTime, 100));
}

void BrawlerHelpArea::_OnContactArea(BodyDefined::CollisionTypes type, const Body& body) {
    if (body.GetCategory() != BodyCategoryTypes::HeroTrigger || !body.Prefab()) return;
    BrawlerData* rescuer = dataOf(&body.Prefab()->Entity());
    if (!rescuer || rescuer->Id() <= 0 || rescuer->Id() == hero().Id()) return;
    int& count = _idMap[rescuer->Id()];
    count = std::max(count, 0) + (type == BodyDefined::CollisionTypes::Begin ? 1 : -1);
    if (hero().Id() != UserInfo::getUserId()) _CheckTreatmentState(rescuer->Id(), *rescuer);
}

void BrawlerHelpArea::_CheckTreatmentState(int64_t id, BrawlerData& brawlerData) {
    const bool showsHand = brawlerData.HasState(AllStateIndex::ShowHand);
    if (_idMap[id] <= 0) {
        if (showsHand) brawlerData.CleanState(AllStateIndex::ShowHand);
    } else if (!brawlerData.HasState(AllStateIndex::Dying) && !brawlerData.HasState(AllStateIndex::Dead)) {
        brawlerData.PushTempState(AllStateIndex::ShowHand);
    }
}

void BrawlerHelpArea::_Clean() {
    if (_area) _area->removeFromParent();
    if (_areaBody) _areaBody->Destroy();
    for (const auto& [id, count] : std::exchange(_idMap, {})) {
        BrawlerData* rescuer = dataOf(EntityManager::GetBrawlerEntity(id));
        if (count > 0 && rescuer) rescuer->CleanState(AllStateIndex::ShowHand);
    }
    EntityManager::RemoveComponent<component::Dying>(Owner());
}

BrawlerData& BrawlerHelpArea::hero() const { return *dataOf(&Owner()); }

#include "game/prefab/skills/CyclicSkillElement.h"

#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/growup/BrawlerGrowUp.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/skills/BallRings.h"

namespace {

constexpr int RingLauncher = 5;
constexpr int BuffHit = 1;
// The buff of the fire ball; ice, thunder and gale follow in this order.
constexpr int FirstBuff = 5000023;

std::shared_ptr<BulletData> ballOf(int look) {
    return std::make_shared<BulletData>(BulletData{
        .type = G_ELEMENT_TYPES::Bullet,
        .speed = 700,
        .elementArray = {element::Bullet{.id = look, .bitmaskType = element::PassesWalls, .size = Size{160, 20}}},
        .componentArray = {{.type = G_COMPONENT_TYPES::THROUGH}}});
}

} // namespace

void CyclicSkillElement::AddElementCompoent(component::Element& elementC) {
    elementC.stateUpdate = true;
    const BrawlerData& brawler = *Owner().Get<component::Brawler>()->data;
    _isShown = !brawler.HasState(AllStateIndex::FadeOut) || brawler.HasState(AllStateIndex::FadeIn);

    _launcherC = &AddComponent<component::Launcher>();
    _launcherC->world = Owner().Get<component::Point>();
    _launcherC->offset = {0, 30};
    _launcherC->brawlerId = brawler.Id();
    _launcherC->contactInfo = brawler.BodyInfo();
    _launcherC->launcherId = RingLauncher;
    _launcherC->hitType = BuffHit;
    if (const LauncherData* ring = G_LauncherModule::Get(RingLauncher)) {
        G_ComponentFactory::AddComponentArrayByData(ring->componentArray, Entity());
    }
    _annularC = GetComponent<component::AnnularLauncher>();
}

void CyclicSkillElement::PushBall(int ballType) {
    _balls.push_back(ballType);
    if (_isShown) _pending.push_back(ballType);
}

void CyclicSkillElement::RemoveElement() { G_SlotUtility::RemoveElement(ElementC()); }

void CyclicSkillElement::OnUpdate(float /*tick*/, float /*dt*/) {
    if (_pending.empty() || !_annularC) return;
    _AddBall(_pending.front());
    _pending.pop_front();
}

void CyclicSkillElement::OnUpdateState(AllStateIndex state, bool enable) {
    if (!enable) return;
    if (state == AllStateIndex::Dead || state == AllStateIndex::FadeOut) {
        _isShown = false;
        _ClearRings(&BaseBulletPrefab::Destroy);
    } else if (state == AllStateIndex::FadeIn && !std::exchange(_isShown, true)) {
        _pending.assign(_balls.begin(), _balls.end());
    }
}

void CyclicSkillElement::_OnExit() { _ClearRings(&BaseBulletPrefab::CleanByMap); }

void CyclicSkillElement::_AddBall(int ballType) {
    _launcherC->buffType.id = FirstBuff + ballType - GrowTypes::FireBall;
    _launcherC->data = ballOf(BallRings::LookOf(ballType));
    BallRings::Add(*_launcherC, *_annularC, Owner().Get<component::Move>()->rad);
}

void CyclicSkillElement::_ClearRings(void (BaseBulletPrefab::*end)()) {
    _pending.clear();
    if (_annularC) BallRings::Clear(*_launcherC, *_annularC, end);
}

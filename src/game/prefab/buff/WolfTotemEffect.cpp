#include "game/prefab/buff/WolfTotemEffect.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/Sprite.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/growup/BrawlerGUOnePunch.h"
#include "game/prefab/brawler/growup/BrawlerGURed.h"
#include "game/prefab/brawler/growup/BrawlerGUSoldier.h"
#include "game/prefab/brawler/growup/BrawlerGUTony.h"
#include "game/prefab/brawler/growup/BrawlerGUWitch.h"
#include "game/prefab/buff/BuffEffects.h"
#include "game/prefab/launcher/BaseLauncherPrefab.h"

namespace {
BaseLauncherPrefab* gunOf(const BaseElement& effect) {
    return G_SlotUtility::GetElement<BaseLauncherPrefab>(*effect.ElementC().slot, G_ELEMENT_TYPES::Gun);
}
} // namespace

void WolfTotemEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    BuffEffects::FinishWith(elementC.data, *this);
    _ChangeLevel(true);

    BaseLauncherPrefab* gun = gunOf(*this);
    if (!gun) return;
    const Animation glow = Animation::numbered("skill_6_%d.png", 0, 9, 0.04f);
    const auto light = Sprite::create(glow.frames.front());
    light->setScale(2);
    light->setPosition({36, 6});
    light->setBlend(Blend::Additive);
    light->runAction(Actions::forever(Actions::animate(glow)));
    _lightId = gun->AddEffect(light);
}

void WolfTotemEffect::OnStack(const ElementData& data) {
    BaseElement::OnStack(data);
    BuffEffects::FinishWith(data, *this);
    _ChangeLevel(true);
}

void WolfTotemEffect::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dead && enable) _OnFinish();
}

void WolfTotemEffect::_OnFinish() {
    BaseElement::_OnFinish();
    _ChangeLevel(false);
    if (BaseLauncherPrefab* gun = gunOf(*this); gun && _lightId) gun->RemoveEffect(*std::exchange(_lightId, {}));
    if (StackCount() <= 0) G_SlotUtility::RemoveElement(ElementC());
}

void WolfTotemEffect::_ChangeLevel(bool up) {
    BrawlerGrowUp* growUp = BuffEffects::OwnerData(*this).GrowUp().get();
    if (auto* water = dynamic_cast<BrawlerGURed*>(growUp)) up ? water->InBig() : water->OutBig();
    if (auto* dryer = dynamic_cast<BrawlerGUTony*>(growUp)) up ? dryer->AddSpreadRad() : dryer->RemoveSpreadRad();
    if (auto* bats = dynamic_cast<BrawlerGUWitch*>(growUp)) up ? bats->AddWolf() : bats->RemoveWolf();
    if (auto* glove = dynamic_cast<BrawlerGUOnePunch*>(growUp)) up ? glove->AddRange() : glove->RemoveRange();
    if (auto* grenade = dynamic_cast<BrawlerGUSoldier*>(growUp)) up ? grenade->AddWolf() : grenade->RemoveWolf();
}

#include "game/prefab/buff/BattleInvisibilityCloak.h"

#include "engine/Log.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Brawler.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/buff/BuffEffects.h"

namespace {
bool isOwnSide(const Entity& brawler) { return brawler.Get<component::InView>() != nullptr; }
} // namespace

float BattleInvisibilityCloak::ClarityOf(const ::Entity& brawler) {
    constexpr float Clarity = 0.5f;
    const bool isShown = brawler.Get<component::StateSender>()->HasState(AllStateIndex::ViewShow);
    return isOwnSide(brawler) && isShown ? Clarity : 0;
}

void BattleInvisibilityCloak::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    BuffEffects::FinishWith(elementC.data, *this);
    Owner().Get<component::StateSender>()->Push(AllStateIndex::Invisibility);
    BuffEffects::FadeOwnerTo(*this, ClarityOf(Owner()));
    _Log(isOwnSide(Owner()) ? "of the own side is cloaked" : "of the enemies is cloaked");
}

void BattleInvisibilityCloak::OnUpdateState(AllStateIndex state, bool enable) {
    if (state == AllStateIndex::Dead && enable) return _OnFinish();
    // A new gun doesn't have the cloak's opacity yet.
    if (state == AllStateIndex::PickupGun && enable)
        G_SlotUtility::SetOpacity(*ElementC().slot, ElementC().slot->opacity);
    if (state != AllStateIndex::ViewShow || !isOwnSide(Owner())) return;
    BuffEffects::FadeOwnerTo(*this, ClarityOf(Owner()));
    _Log(enable ? "comes into view" : "leaves the view");
}

// In grass or out of view, other effects set the opacity as soon as the state is cleared.
void BattleInvisibilityCloak::_OnFinish() {
    auto& stateC = *Owner().Get<component::StateSender>();
    if (stateC.HasState(AllStateIndex::ViewShow) && !stateC.HasState(AllStateIndex::InGrass))
        BuffEffects::FadeOwnerTo(*this, 1);
    _Log("is cloaked no more");
    stateC.CleanState(AllStateIndex::Invisibility);
    G_SlotUtility::RemoveElement(ElementC());
}

void BattleInvisibilityCloak::_Log(std::string_view what) const {
    const auto& brawlerC = *Owner().Get<component::Brawler>();
    logInfo("[BattleInvisibilityCloak] {} ({}) {}", brawlerC.name, brawlerC.userId, what);
}

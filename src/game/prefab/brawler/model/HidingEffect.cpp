#include "game/prefab/brawler/model/HidingEffect.h"

#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/StateSender.h"

void HidingEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
}

void HidingEffect::_FadeTo(float share, bool animated) {
    constexpr float FadeTime = 0.2f;
    component::Slot& slotC = *ElementC().slot;
    const int opacity = static_cast<int>(255 * share);
    G_SlotUtility::StopFadeTo(slotC);
    if (animated) {
        G_SlotUtility::RunFadeTo(slotC, FadeTime, opacity);
    } else {
        G_SlotUtility::SetOpacity(slotC, opacity);
    }
}

bool HidingEffect::_Has(AllStateIndex state) const { return Owner().Get<component::StateSender>()->HasState(state); }

#include "game/prefab/brawler/model/RoofEffects.h"

#include "game/battle/items/BattleGroundPrefab.h"
#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/StateSender.h"

void OtherRoofEffect::AddElementCompoent(component::Element& elementC) {
    HidingEffect::AddElementCompoent(elementC);
    if (!_Has(AllStateIndex::ViewShow)) _FadeTo(0, false);
}

void OtherRoofEffect::OnUpdateState(AllStateIndex state, bool enable) {
    using enum AllStateIndex;
    if (_Has(Invisibility)) return;
    if (state == ViewShow && !enable) return _FadeTo(0, true);
    if (!enable || _Has(InGrass)) return;
    if (state == ViewShow) return _FadeTo(1, true);
    // In these states other effects fade the skin, but a hidden player must stay hidden.
    const bool isFading = state == Injured || state == Attack || state == FadeIn || state == FadeOut;
    if (isFading && !_Has(ViewShow)) _FadeTo(0, false);
}

void OtherRoofEffect::Destroy() {
    const bool isOwnerLeaving = !ElementC().slot->root;
    if (!isOwnerLeaving) _FadeTo(1, false);
    HidingEffect::Destroy();
}

void ItemRoofEffect::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    Owner().Get<component::StateSender>()->SetState(AllStateIndex::ViewShow, false);
    _Holder()._SetVisible(false);
}

void ItemRoofEffect::OnUpdateState(AllStateIndex state, bool enable) {
    if (state != AllStateIndex::ViewShow) return;
    _Holder()._SetVisible(enable && !Owner().Get<component::StateSender>()->HasState(AllStateIndex::ViewHide));
}

BattleGroundPrefab& ItemRoofEffect::_Holder() const { return static_cast<BattleGroundPrefab&>(*ElementC().slot->root); }

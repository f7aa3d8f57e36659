#include "game/prefab/brawler/model/GrassEffects.h"

#include "game/esc/G_SlotUtility.h"
#include "game/esc/components/StateSender.h"

namespace {
constexpr float GrassRevealTime = 0.4f;
constexpr float ViewerInGrass = 0.6f;
} // namespace

void BaseGrassEffect::AddElementCompoent(component::Element& elementC) {
    HidingEffect::AddElementCompoent(elementC);
    _ForgetViewers(); // left over from an effect that ended without Out
    _Set(AllStateIndex::InGrass, true);
    _RefreshState(true);
}

void BaseGrassEffect::Out() {
    _ForgetViewers();
    _Set(AllStateIndex::InGrass, false);
    _RefreshState(true);
    G_SlotUtility::RemoveElementArray(*ElementC().slot, G_ELEMENT_TYPES::GrassEffect);
}

void BaseGrassEffect::_ForgetViewers() {
    for (const auto state : {AllStateIndex::GrassAction, AllStateIndex::OutView, AllStateIndex::InView})
        _Set(state, false);
}

void BaseGrassEffect::_Set(AllStateIndex state, bool value) {
    Owner().Get<component::StateSender>()->SetState(state, value);
}

void SelfGrassEffect::OnUpdateState(AllStateIndex state, bool enable) {
    if (_Has(AllStateIndex::Invisibility)) return;
    const bool isFighting = state == AllStateIndex::Injured || state == AllStateIndex::Attack;
    if (enable && isFighting && _Has(AllStateIndex::ViewShow)) return G_SlotUtility::StopFadeTo(*ElementC().slot);
    if (!enable || isFighting || state == AllStateIndex::ViewShow || state == AllStateIndex::PickupGun)
        _RefreshState(false);
}

void SelfGrassEffect::_RefreshState(bool animated) {
    if (_Has(AllStateIndex::Invisibility)) return;
    const float share = _Has(AllStateIndex::InGrass) ? ViewerInGrass : 1;
    _FadeTo(_Has(AllStateIndex::ViewShow) ? share : 0, animated);
}

void OtherGrassEffect::AddElementCompoent(component::Element& elementC) {
    BaseGrassEffect::AddElementCompoent(elementC);
    _reveal = &AddComponent<component::Delay>(GrassRevealTime, [this] { _OnActionFinish(); });
    _reveal->Disable();
}

// Other effects fade the skin in some of these states, but a hidden player must stay hidden.
void OtherGrassEffect::OnUpdateState(AllStateIndex state, bool enable) {
    if (_Has(AllStateIndex::Invisibility)) return;
    if (!enable) return _RefreshState(false);
    const bool isShown = _Has(AllStateIndex::ViewShow), isSeen = isShown && _Has(AllStateIndex::InView);
    switch (state) {
        case AllStateIndex::ViewShow:
            return _RefreshState(false);
        case AllStateIndex::PickupGun:
            return _FadeTo(isSeen ? 1 : 0, false);
        case AllStateIndex::FadeIn:
        case AllStateIndex::FadeOut:
            if (!isSeen) _FadeTo(0, false);
            return;
        case AllStateIndex::Injured:
        case AllStateIndex::Attack:
            if (!isShown) return _FadeTo(0, false);
            _reveal->runing = false;
            _reveal->Enable();
            _Set(AllStateIndex::GrassAction, true);
            return _RefreshState(true);
        default:
            return;
    }
}

void OtherGrassEffect::_RefreshState(bool animated) {
    if (_Has(AllStateIndex::Invisibility) || !_Has(AllStateIndex::ViewShow)) return;
    const bool isSeen = _Has(AllStateIndex::InView) && !_Has(AllStateIndex::OutView);
    _FadeTo(!_Has(AllStateIndex::InGrass) || _Has(AllStateIndex::GrassAction) || isSeen ? 1 : 0, animated);
}

void OtherGrassEffect::_SetSeen(bool isSeen) {
    _Set(AllStateIndex::InView, isSeen);
    _Set(AllStateIndex::OutView, !isSeen);
    _RefreshState(true);
}

void OtherGrassEffect::_OnActionFinish() {
    _Set(AllStateIndex::GrassAction, false);
    _RefreshState(true);
}

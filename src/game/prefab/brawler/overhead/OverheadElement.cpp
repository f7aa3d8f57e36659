#include "game/prefab/brawler/overhead/OverheadElement.h"

#include "engine/Actions.h"
#include "game/GameConfig.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/model/BrawlerSendEffect.h"

namespace {
constexpr int FadeTag = 1;
}

void OverheadElement::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    _Build(*Owner().Get<component::Brawler>()->data);
    cascadeOpacityThroughout();
}

void OverheadElement::OnUpdateState(AllStateIndex state, bool enable) {
    using enum AllStateIndex;
    if (!enable) return;
    if (state == FadeIn || state == FadeOut) RunFadeTo(BrawlerSendEffect::FadeDuration, state == FadeIn ? 255 : 0);
    if (state == Dead || state == ExitGame || state == DelayShow || state == SuicideStart) setVisible(false);
    if (state == DelayShowEnd) setVisible(true);
}

void OverheadElement::RunFadeTo(float duration, int opacity) {
    StopFadeTo();
    runAction(Actions::fadeTo(duration, opacity), FadeTag);
}

void OverheadElement::StopFadeTo() { stopActionByTag(FadeTag); }

void OverheadElement::_PlaceAt(float pos) { setY(pos * G_GAME_CONFIG::BRAWLER_SCALE); }

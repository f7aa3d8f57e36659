#include "game/prefab/brawler/overhead/OverheadElement.h"

#include "engine/Actions.h"
#include "game/GameConfig.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/StateSender.h"
#include "game/prefab/brawler/model/BrawlerSendEffect.h"

namespace {
constexpr int FadeTag = 1;
}

void OverheadElement::AddElementCompoent(component::Element& elementC) {
    elementC.sleeping = true;
    elementC.stateUpdate = true;
    _Build();
    cascadeOpacityThroughout();
}

void OverheadElement::OnUpdateState(AllStateIndex state, bool enable) {
    using enum AllStateIndex;
    if (state == Transform && !Owner().Get<component::InView>()) {
        setVisible(!enable && !Owner().Get<component::StateSender>()->HasState(Dead));
    }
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

float OverheadElement::_Percent(int value, int max) {
    // The round end of a bar hides less than this.
    constexpr float LeastSeen = 8;
    if (value <= 0 || max <= 0) return 0;
    return std::max(LeastSeen, 100 * static_cast<float>(value) / static_cast<float>(max));
}

#include "app/layer/fight/info/FightInfoVoice.h"

#include "app/layer/main/VoiceButtons.h"
#include "app/manager/GameManager.h"
#include "app/ui/Layout.h"
#include "engine/Director.h"

namespace classic {
namespace {
// Beside the exit button, and later beside the minimap.
constexpr float VoiceWaiting = 165, VoiceFight = 255, VoiceFromTop = 50;
} // namespace

FightInfoVoice::FightInfoVoice() {
    if (GameManager::isSingleMode()) return;
    _buttons = addChild(std::make_shared<VoiceButtons>(Direction::Horizontal, VoiceButtons::Place::Match));
    enterPhase(Phase::Prepare);
}

void FightInfoVoice::enterPhase(Phase phase) {
    if (!_buttons) return;
    const float x = phase == Phase::Prepare ? VoiceWaiting : VoiceFight;
    _buttons->setPosition({x + (isIphoneX() ? iphonexBangHeight : 0), Director::size().height - VoiceFromTop});
}

} // namespace classic

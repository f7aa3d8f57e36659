#include "app/layer/guide/view/StepGuideLayer.h"

#include <algorithm>

#include "engine/Director.h"
#include "engine/Sprite.h"
#include "game/guide/GameGuideNPC.h"

StepGuideLayer::StepGuideLayer(std::shared_ptr<GuideLayerVM> vm, std::span<const GuideStep> steps, int liftDepth)
    : BaseGuideLayer(std::move(vm)), _steps(steps), _liftDepth(liftDepth) {
    hideTouchMask();
    hideBlackMask();
    setSwallowTouches(false);
}

const GuideStep& StepGuideLayer::row() const {
    return _steps[std::min(static_cast<size_t>(getStep()), _steps.size() - 1)];
}

void StepGuideLayer::play() {
    liftNodes(_liftDepth);
    if (vm().isFinish()) return onEnd();
    const GuideLayerVM::Lifted* head = vm().getHeadLight();
    Node* lit = head ? head->node.get() : nullptr;
    removeDecorations();
    _SetMasks(lit);
    if (!lit) return;
    _Draw(row(), lit->position());
    onStep(getStep(), *lit);
}

// While no control is lit, the player must be able to go on, so only a mask whose tap advances the guide may stay.
void StepGuideLayer::_SetMasks(bool isLit) {
    using enum GuideStep::Taps;
    const GuideStep& step = row();
    const bool isShielded = step.taps == Advance || (isLit && step.taps == Shield);
    isShielded ? showTouchMask() : hideTouchMask();
    isLit&& step.isDark ? showBlackMask() : hideBlackMask();
    setSwallowTouches(isLit && step.taps != Pass);
}

void StepGuideLayer::_Draw(const GuideStep& step, Vec2 lit) {
    if (step.hand != GuideStep::Hand::None) {
        const auto hand = addHand();
        hand->setPosition(lit + step.handOffset);
        hand->setVisible(step.hand == GuideStep::Hand::AtOnce);
    }
    if (!step.text) return;
    const auto speaker = AddNPCLabel(step.text);
    speaker->setPosition(Director::size().at(step.speaker.corner / 2) + step.speaker.inset);
    if (step.speaker.isLeft) speaker->Left();
    speaker->OffsetLabel(step.speaker.textShift);
}

void StepGuideLayer::onClick() {
    if (!isEnableClick() || row().taps != GuideStep::Taps::Advance) return;
    nextStep();
    play();
}

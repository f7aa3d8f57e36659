#include "game/guide/GuideLayerView.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/ControllerMessages.h"
#include "game/guide/GuideLayerViewData.h"
#include "game/ui/main/MainViewModule.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr int AboveScreens = 1;
constexpr float RingDelay = 0.25f;
constexpr float BurstDelay = 0.1f;
constexpr float BurstTime = 1.2f;
constexpr Size UsualLight{100, 100};
} // namespace

std::shared_ptr<GuideLayerView> GuideLayerView::Create() { return std::make_shared<GuideLayerView>(); }

GuideLayerView::GuideLayerView() {
    _lit = addChild(Node::create(), {.name = "nodeani"});
    _bBox = _lit->addChild(Node::create(), {.anchor = Anchor::Center, .name = "lit"});
    for (auto& ring : _TipAniNodeArray) ring = _lit->addChild(Sprite::create("#main_trigger_box_bg.png"));
    registerTouchHandler([this](Events phase, const Touch&) {
        if (phase == Events::Ended) tipAniNodePlayAction2();
    });
    keep(GuideLayerViewData::getInstance().guideStep.watch([this](int) { UpdateView(); }));
    tipAniNodePlayAction1();
}

void GuideLayerView::addToScene() {
    setZ(AboveScreens);
    G_Utility::AddToScene(shared_from_this());
}

void GuideLayerView::UpdateView() {
    const auto& guide = GuideLayerViewData::getInstance();
    const auto step = GuideLayerViewData::guideDisposition(guide.getGuideStep());
    const auto place = step.pos2 && !MainViewModule::get().ValidateComplete() ? step.pos2 : step.pos;
    if (place) _lit->setPosition(*place);
    _bBox->setSize(step.size == Size{} ? UsualLight : step.size);
    _lit->setVisible(step.mandatory);
    setSwallowTouches(step.mandatory);
    controller::post(controller::moveJoystickEnable{!step.mandatory});
}

// The layer that this one replaces has just released the move stick.
void GuideLayerView::onEnter() { UpdateView(); }

// The step may be unfinished, but the hero must be able to walk again.
void GuideLayerView::onExit() {
    if (_lit->isVisible()) controller::post(controller::moveJoystickEnable{true});
}

bool GuideLayerView::onTouchBegan(const Touch& touch) { return !(_lit->isVisible() && _isTouchInside(touch.location)); }

bool GuideLayerView::_isTouchInside(Vec2 world) const { return _bBox->hit(world); }

void GuideLayerView::_StopRings(float scale, int opacity) {
    _lit->stopAllActions();
    for (const auto& ring : _TipAniNodeArray) {
        ring->stopAllActions();
        ring->setScale(scale);
        ring->setOpacity(opacity);
    }
}

void GuideLayerView::tipAniNodePlayAction1() {
    using namespace Actions;
    _StopRings(0, 255);
    float wait = 0;
    for (const auto& ring : _TipAniNodeArray) {
        const Action rest = delay(2 * RingDelay - wait);
        ring->runAction(forever(sequence({delay(wait), scaleTo(1, 2), scaleTo(0, 0), rest})));
        ring->runAction(forever(sequence({delay(0.75f + wait), fadeOut(0.25f), fadeIn(0), rest})));
        wait += RingDelay;
    }
}

void GuideLayerView::tipAniNodePlayAction2() {
    using namespace Actions;
    _StopRings(10, 0);
    float wait = 0;
    for (const auto& ring : _TipAniNodeArray) {
        ring->runAction(sequence({delay(wait), parallel({fadeIn(0.2f), scaleTo(0.4f, 0)})}));
        wait += BurstDelay;
    }
    _lit->after(BurstTime, [this] { tipAniNodePlayAction1(); });
}

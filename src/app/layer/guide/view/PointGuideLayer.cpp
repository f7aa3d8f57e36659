#include "app/layer/guide/view/PointGuideLayer.h"

#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/UILanguageLabel.h"

void PointGuideLayer::play() {
    removeDecorations();
    liftNodes(0);
    const GuideLayerVM::Lifted* head = vm().getHeadLight();
    Node* lit = head ? head->node.get() : nullptr;
    setPageFree(!lit);
    if (lit) return onStep(getStep(), lit->position());
    if (vm().isFinish()) onEnd();
}

void PointGuideLayer::addTriggerNode(Node& node, ClickFunc clickFunc, int /*z*/) {
    BaseGuideLayer::addTriggerNode(node, std::move(clickFunc), 0);
}

void PointGuideLayer::setPageFree(bool isFree) {
    setSwallowTouches(!isFree);
    if (!isFree) return showBlackMask();
    hideBlackMask();
    hideTouchMask();
}

void PointGuideLayer::addHole(Vec2 at, float radius, bool isPulsing) {
    const auto hole = addHollowCircle(radius);
    hole->setPosition(at);
    if (isPulsing) circleScaleAction(*hole);
}

void PointGuideLayer::pointAt(Vec2 at, bool isMirrored) {
    const auto hand = addHand();
    hand->setPosition(at);
    if (isMirrored) hand->setScaleX(-1);
}

void PointGuideLayer::describe(const LocalText& desc, Vec2 at, Vec2 anchor) {
    constexpr int Ems = 26;
    const auto text = addDescLabel(desc, Ems);
    text->setAnchor(anchor);
    text->setPosition(at);
    const Rect box = text->boundingBox();
    constexpr float Margin = 12;
    Rect room = Director::safeArea().grown(-Margin);
    room = {room.x - Director::center().x, room.y - Director::center().y, room.width, room.height};
    const Vec2 corner{std::clamp(box.x, room.x, std::max(room.x, room.right() - box.width)),
                      std::clamp(box.y, room.y, std::max(room.y, room.top() - box.height))};
    text->setPosition(at + corner - box.origin());
}

#include "app/layer/guide/view/BaseGuideLayer.h"

#include "engine/Actions.h"
#include "engine/Animation.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/ui/StencilClip.h"
#include "game/guide/GameGuideNPC.h"
#include "game/utility/SceneRoots.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr int OverScreens = 1;
constexpr int MaskZ = 1, TouchMaskZ = 2, HandZ = 2, DecorationZ = 1;
constexpr int Darkness = 153;
constexpr float HoleRadius = 92;
constexpr float CharactersPerSecond = 20;
} // namespace

BaseGuideLayer::BaseGuideLayer(std::shared_ptr<GuideLayerVM> vm, Types type) : _vm(std::move(vm)) {
    _AddMasks(type);
    keep(Director::afterUpdate([this](float) { _FollowScreens(); }));
}

void BaseGuideLayer::_AddMasks(Types type) {
    _touchMask = addChild(ButtonFactory::touchFullScreenButton([this] { onClick(); }), TouchMaskZ);
    _blackMask = ColorRect::create(Colors::Black);
    _blackMask->setAnchor(Anchor::Center);
    _blackMask->setOpacity(Darkness);
    if (type == Types::Normal) {
        addChild(_blackMask, 0);
        return;
    }
    _clip = addChild(StencilClip::create({.inverted = true, .alphaThreshold = 0.05f}), MaskZ);
    _clip->addChild(_blackMask);
}

void BaseGuideLayer::addToScene() {
    setPosition(Director::center());
    setZ(OverScreens);
    G_Utility::AddToScene(shared_from_this());
}

void BaseGuideLayer::close() {
    resetAllNodes();
    removeFromParent();
}

void BaseGuideLayer::finish(bool isSave) {
    if (const auto finished = _finishFunc) finished(getType(), isSave);
}

void BaseGuideLayer::cacheTriggerNode(Node* node, std::optional<int> step, ClickFunc clickFunc) {
    _counter = step.value_or(_counter);
    _vm->cacheLightNode(node, _counter++, std::move(clickFunc));
}

void BaseGuideLayer::liftNodes(int z) {
    if (_vm->isFinish()) return;
    for (auto& entry : _vm->convertToLightNodeList()) {
        if (entry.node) addTriggerNode(*entry.node, std::move(entry.clickFunc), z);
    }
}

void BaseGuideLayer::addTriggerNode(Node& node, ClickFunc clickFunc, int z) {
    Node* parent = node.parent();
    if (!parent) return;
    const Vec2 pos = node.position();
    _vm->addLightNode(node, parent, pos, std::move(clickFunc));
    addChild(node.shared_from_this(), toLocal(parent->toWorld(pos)), z);
}

void BaseGuideLayer::nextStep() {
    _vm->nextStep();
    resetAllNodes();
}

void BaseGuideLayer::resetAllNodes() {
    const auto lifted = _vm->getLightList();
    _vm->cleanLightNodeList();
    for (const auto& entry : lifted) _GiveBack(entry);
    removeDecorations();
}

void BaseGuideLayer::_GiveBack(const GuideLayerVM::Lifted& entry) {
    // The node's screen may have removed it, or taken it back.
    if (!entry.node || entry.node->parent() != this) return;
    if (entry.parent) {
        entry.parent->addChild(entry.node->shared_from_this(), entry.pos);
    } else {
        entry.node->removeFromParent();
    }
}

void BaseGuideLayer::removeDecorations() {
    const auto decorations = _vm->getNodeList();
    _vm->cleanNodeList();
    for (const auto& decoration : decorations) {
        if (decoration) decoration->removeFromParent();
    }
}

// A control works only with its screen, so it leaves with it. If no control is left to tap, the player must be free.
void BaseGuideLayer::_FollowScreens() {
    if (!isOnStage()) return;
    const auto lost =
        _vm->takeLightNodes([](const auto& entry) { return !entry.parent || !entry.parent->isOnStage(); });
    for (const auto& entry : lost) _GiveBack(entry);
    if (lost.empty() || _vm->getHeadLight()) return;
    removeDecorations();
    hideTouchMask();
    hideBlackMask();
    setSwallowTouches(false);
}

template <class T>
std::shared_ptr<T> BaseGuideLayer::_Decorate(std::shared_ptr<T> node, int z) {
    _vm->addNode(*node);
    return addChild(std::move(node), z);
}

std::shared_ptr<Sprite> BaseGuideLayer::addHollowCircle(std::optional<float> radius) {
    if (!_clip) return nullptr;
    const auto circle = _clip->stencil().addChild(Sprite::create("miniGasStencil.png"));
    circle->setScale(radius.value_or(HoleRadius) / HoleRadius);
    _vm->addNode(*circle);
    return circle;
}

void BaseGuideLayer::circleScaleAction(Node& circle) {
    using namespace Actions;
    const float scale = circle.scale();
    circle.runAction(forever(sequence({scaleTo(0.6f, scale + 0.1f), scaleTo(0.3f, scale - 0.05f)})));
}

std::shared_ptr<Sprite> BaseGuideLayer::addHand() {
    const auto hand = _Decorate(Sprite::create("#guide_hand_01.png"), HandZ);
    hand->runAction(Actions::forever(Actions::animate(Animation::numbered("guide_hand_0%d.png", 1, 2, 0.4f))));
    _hand = hand;
    return hand;
}

std::shared_ptr<Sprite> BaseGuideLayer::addArrow() {
    const auto arrow = _Decorate(Sprite::create("#pb_arrow.png"), DecorationZ);
    arrow->setColor({200, 255, 101});
    return arrow;
}

std::shared_ptr<UILanguageLabel> BaseGuideLayer::addDescLabel(const LocalText& desc, int maxEms) {
    // The outline is for a label over a hole, where it is bright.
    return _Decorate(
        UILanguageLabel::create({.text = desc, .size = 38, .maxEms = maxEms, .outline = {Palette::Ink, 3}}),
        DecorationZ);
}

std::shared_ptr<GameGuideNPC> BaseGuideLayer::AddNPCLabel(const LocalText& desc) {
    const auto speaker = _Decorate(GameGuideNPC::Create(desc), DecorationZ);
    speaker->PlayAnimation(CharactersPerSecond, [this] {
        if (_hand) _hand->setVisible(true);
    });
    return speaker;
}

void BaseGuideLayer::hideTouchMask() { _touchMask->setVisible(false); }
void BaseGuideLayer::showTouchMask() { _touchMask->setVisible(true); }
void BaseGuideLayer::hideBlackMask() { _blackMask->setVisible(false); }
void BaseGuideLayer::showBlackMask() { _blackMask->setVisible(true); }

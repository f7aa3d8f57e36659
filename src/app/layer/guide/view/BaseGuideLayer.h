// The base of the lobby guides: a layer over the running screen that darkens it, and lifts the controls of the present
// step out of their screens, so that they stay bright and keep working. The next step, or closing, puts them back. The
// layer's origin is the center of the screen.
#pragma once

#include <optional>

#include "app/layer/guide/GuideViewModule.h"
#include "varogame/LocalText.h"
#include "varogame/TouchLayer.h"

class GameGuideNPC;
class Sprite;
class StencilClip;
class UIButton;
class UILanguageLabel;

class BaseGuideLayer : public TouchLayer {
public:
    enum class Types { Normal = 1, Hollow }; // a plain dark mask, or one with holes
    using ClickFunc = GuideLayerVM::ClickFunc;
    using FinishFunc = std::function<void(GuideLayerVM::Types type, bool isSave)>;

    explicit BaseGuideLayer(std::shared_ptr<GuideLayerVM> vm, Types type = Types::Hollow);

    int getStep() const { return _vm->getStep(); }
    GuideLayerVM::Types getType() const { return _vm->getType(); }
    // `finishFunc` is called when the guide's `play` finds nothing left.
    void registerFinishEvent(FinishFunc finishFunc) { _finishFunc = std::move(finishFunc); }
    virtual void addToScene();
    // First puts the lifted nodes back.
    void close();

    // --- Steps.

    // Without a step, the node gets the one after the latest registration's.
    void cacheTriggerNode(Node* node, std::optional<int> step = {}, ClickFunc clickFunc = {});
    // Lifts the present step's nodes; a concrete guide also draws what belongs to the step.
    virtual void play() { liftNodes(1); }
    virtual void nextStep();
    void resetAllNodes();
    // Lifts the node at once, where it stands on the screen.
    virtual void addTriggerNode(Node& node, ClickFunc clickFunc = {}, int z = 1);

    // --- Decorations, until the next step.

    // Null if the mask has no holes. The natural radius is 92.
    std::shared_ptr<Sprite> addHollowCircle(std::optional<float> radius = {});
    static void circleScaleAction(Node& circle);
    std::shared_ptr<Sprite> addHand();
    std::shared_ptr<Sprite> addArrow();
    std::shared_ptr<UILanguageLabel> addDescLabel(const LocalText& desc, int maxEms);
    // The character types its text out, and then the hand appears.
    std::shared_ptr<GameGuideNPC> AddNPCLabel(const LocalText& desc);

    // --- Masks.

    void setEnableClick(bool isEnable) { _isEnableClick = isEnable; }
    // The touch mask takes every tap on the screen, and calls `onClick`.
    void hideTouchMask();
    void showTouchMask();
    void hideBlackMask();
    void showBlackMask();

protected:
    virtual void onClick() {}
    void liftNodes(int z);
    void removeDecorations();
    bool isEnableClick() const { return _isEnableClick; }
    void finish(bool isSave);
    GuideLayerVM& vm() const { return *_vm; }

private:
    void _AddMasks(Types type);
    void _GiveBack(const GuideLayerVM::Lifted& entry);
    void _FollowScreens();
    template <class T>
    std::shared_ptr<T> _Decorate(std::shared_ptr<T> node, int z);

    std::shared_ptr<GuideLayerVM> _vm;
    int _counter = 0; // the next free step
    bool _isEnableClick = true;
    FinishFunc _finishFunc;
    std::shared_ptr<UIButton> _touchMask;
    std::shared_ptr<Node> _blackMask;
    std::shared_ptr<StencilClip> _clip; // only with holes
    Weak<Node> _hand;
};

// The base of everything that sits in the slot of a brawler, a bullet or a map item: skins, guns, bars, effects,
// bullet models. The element factory makes it and hangs it under the owner.
#pragma once

#include "game/esc/BasePrefab.h"
#include "game/esc/components/Slot.h"
#include "game/prefab/brawler/BrawlerDefined.h"

class BaseElement : public BasePrefab {
public:
    ~BaseElement() override;

    // For the element factory: ties the element to its slot, then calls AddElementCompoent.
    void Attach(component::Element& elementC);

    // These three are valid from AddElementCompoent on.
    component::Element& ElementC() const { return *_elementC; }
    // The entity of the brawler, bullet or item that the element sits on.
    ::Entity& Owner() const { return *_owner; }
    // The record that the element was made from.
    template <ElementRecord R>
    const R& Data() const {
        return *_elementC->data.As<R>();
    }

    int StackCount() const { return _stack; }
    bool IsStart() const { return _isStart; }

    // Called only while the component's `stateUpdate` is set.
    virtual void OnUpdateState(AllStateIndex /*state*/, bool /*enable*/) {}
    // A record that asked to stack has met this element.
    virtual void OnStack(const ElementData& /*data*/) { ++_stack; }
    // One of the stacked effects has ended.
    virtual void _OnFinish() { --_stack; }
    // The bullet has been placed.
    virtual void Start() { _isStart = true; }
    virtual void SetPos(float /*x*/, float /*y*/) {}
    virtual void SetRad(float /*rad*/) {}

    virtual void StopAllActions() { stopAllActions(); }
    virtual void SetOpacity(int opacity) { setOpacity(opacity); }
    virtual void RunFadeTo(float duration, int opacity);
    virtual void StopFadeTo() {}

protected:
    explicit BaseElement(std::string_view key) : BasePrefab(key) {}

    // The element has joined a slot, though the slot doesn't list it yet: the place to read Data and Owner, and to
    // set `sleeping` and `stateUpdate`.
    virtual void AddElementCompoent(component::Element& /*elementC*/) {}

private:
    void End() final;
    void Unlist();

    Ref<component::Element> _elementC;
    Ref<::Entity> _owner;
    int _stack = 0;
    bool _isStart = false;
};

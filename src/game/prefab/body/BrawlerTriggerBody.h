// The box at a brawler's feet that doors, portals and rescue circles notice. They reach the brawler through the
// body's Prefab.
#pragma once

#include "game/esc/BaseElement.h"
#include "game/esc/components/Movement.h"

class Body;

class BrawlerTriggerBody : public BaseElement {
public:
    BrawlerTriggerBody() : BaseElement("BrawlerTriggerBody") {}

    // The owner's user id.
    int64_t Id() const;
    void OnUpdate(float tick, float dt) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override;

    Ref<component::Point> _pointC;
    Weak<Body> _body;
};

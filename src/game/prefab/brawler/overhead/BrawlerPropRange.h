// The circles that show, while a prop is aimed, how far the own battle player can throw and what the prop will reach.
// It also aims at the nearest enemy when the stick is pressed, and tells the prop where to fly.
#pragma once

#include "game/esc/BaseElement.h"

class BattlePropData;
struct GamePropRange;

class BrawlerPropRange : public BaseElement {
public:
    BrawlerPropRange() : BaseElement("BrawlerPropRange") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnStateChange(const GamePropRange& event);
    void _OnBegan(const GamePropRange& event);
    void _ThrowAutoSight(Node* stick);
    void _MoveSight(Vec2 offset);
    void ConverToWordSightPoint(Vec2 offset);
    void tint(Color color);

    BattlePropData* _prop = nullptr; // while it is aimed
    float _range = 0;
    float _sightRadius = 0;
    std::shared_ptr<Node> _sight;
    std::shared_ptr<Node> _circle;
    std::optional<Vec2> _lock; // the automatic aim, until the stick leaves it
};

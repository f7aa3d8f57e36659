// The circles that show, while a skill or a prop is aimed, how far it reaches and where it will land. A press aims at
// the nearest enemy by itself, and that holds until the stick leaves it.
#pragma once

#include "game/esc/BaseElement.h"

class AimRange : public BaseElement {
protected:
    // The pictures are "#<art>_range.png" and "#<art>_sight.png".
    AimRange(std::string_view key, std::string_view art) : BaseElement(key), _art(art) {}

    void AddElementCompoent(component::Element& elementC) override;

    void Tint(Color color);
    // Both in map points.
    void SetRadii(float range, float sightRadius);
    // Aims there, or as near as the range allows, and shows it on the stick. Without a target the stick aims alone.
    void AimAt(std::optional<Vec2> target, float range, Node* stick);
    void _MoveSight(Vec2 offset);
    // The circles have walked along since the stick last moved, and the throw goes where they are now.
    void Settle() { ConverToWordSightPoint(_sight->position()); }
    // `offset` is from the brawler.
    virtual void ConverToWordSightPoint(Vec2 offset) = 0;

    std::shared_ptr<Node> _sight;
    std::shared_ptr<Node> _circle;

private:
    std::string _art;
    std::optional<Vec2> _lock; // the automatic aim
};

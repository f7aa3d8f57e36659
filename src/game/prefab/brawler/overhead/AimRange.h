// The circles that are shown while a skill or a prop is aimed: how far it reaches, and where it will land. A press
// first aims at the nearest enemy, until the stick moves away from this aim.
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
    // Aims at `target`, or as near to it as the range allows, and turns the stick that way. Without a target, only the
    // stick aims.
    void AimAt(std::optional<Vec2> target, float range, Node* stick);
    void _MoveSight(Vec2 offset);
    // The circles move along with the brawler, so the target on the map is updated right before the throw.
    void Settle() { ConverToWordSightPoint(_sight->position()); }
    // `offset` is from the brawler.
    virtual void ConverToWordSightPoint(Vec2 offset) = 0;

    std::shared_ptr<Node> _sight;
    std::shared_ptr<Node> _circle;

private:
    std::string _art;
    std::optional<Vec2> _lock; // the automatic aim
};

// The circles around the local player in a battle while a prop is aimed. They also tell the prop where to fly.
#pragma once

#include "game/prefab/brawler/overhead/AimRange.h"

class BattlePropData;
struct GamePropRange;

class BrawlerPropRange : public AimRange {
public:
    BrawlerPropRange() : AimRange("BrawlerPropRange", "prop") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnStateChange(const GamePropRange& event);
    void _OnBegan(const GamePropRange& event);
    void ConverToWordSightPoint(Vec2 offset) override;

    BattlePropData* _prop = nullptr; // null unless a prop is being aimed
};

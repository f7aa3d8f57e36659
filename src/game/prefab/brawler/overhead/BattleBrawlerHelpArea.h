// The rescue circle around a downed player in battle. The local player begins the rescue by stepping into it, and ends
// it by leaving. A player who is out of sight can't be rescued.
#pragma once

#include "game/prefab/brawler/overhead/RescueArea.h"

class BattleBrawlerHelpArea : public RescueArea {
public:
    BattleBrawlerHelpArea() : RescueArea("BattleBrawlerHelpArea") {}

    void OnUpdateState(AllStateIndex state, bool enable) override;
    void SetOpacity(int opacity) override;
    void RunFadeTo(float duration, int opacity) override;
    void StopFadeTo() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnExit() override { _RemoveArea(); }
    void _OnContactArea(BodyDefined::CollisionTypes type, ::Entity& rescuer) override;
    void _SetBodyEnable(bool isEnabled);
    void _StopSalvage();
    int64_t heroId() const;

    int _opacity = 255;       // the last value that the slot has set
    bool _isRescuing = false; // the local player stands in the circle
};

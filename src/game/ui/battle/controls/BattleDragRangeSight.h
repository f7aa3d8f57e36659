// The stick that aims the blink. It lies over the blink button.
#pragma once

#include "game/ui/battle/controls/BattleAimStick.h"

class BattleDragRangeSight : public BattleAimStick {
public:
    struct Events {
        std::function<void(bool visible)> SetVisible;
        std::function<void(float rad)> SetRotation;
        std::function<void(float rad)> OnClick;
        std::function<void(Color color)> SetCancelColor;
    };

    static std::shared_ptr<BattleDragRangeSight> Create();

    BattleDragRangeSight();

    void RegisterEvents(Events events) { _events = std::move(events); }
    using BattleAimStick::Reset;

private:
    bool CanBegin() override { return true; }
    void OnBegin() override;
    void OnAim(Vec2 offset) override;
    void OnCancelChange(bool onCancel) override;
    void OnEnd() override;
    void OnRelease() override;
    float Reach() const override;

    float _rad = 0;
    Events _events;
};

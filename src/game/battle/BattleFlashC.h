// A battle player's blink. The roster starts it; the blink effect hears that and moves the brawler, and the blink
// button keeps its cool-down here.
#pragma once

#include <optional>

#include "engine/Geometry.h"
#include "game/esc/Component.h"
#include "varogame/Property.h"

class BattleFlashC : public ComponentOf<G_COMPONENT_TYPES::BATTLE_FLASH> {
public:
    // Seconds.
    float CD() const { return _cd; }
    void SetCD(float v) { _cd = v; }
    void RunCD() { isCd.set(true); }
    void CDStop() { isCd.set(false); }

    // The seconds within which the hero may blink back.
    float BackTime() const { return _backTime; }
    void SetBackTime(float v) { _backTime = v; }
    bool IsBack() const { return _backTime != 0; }

    // Fades the brawler out and announces a blink to the point. The dead don't blink.
    void Play(float x, float y);
    void UpdateEnd(float x, float y) { _endPoint = Vec2{x, y}; }
    // Empty before the first blink.
    std::optional<Vec2> StartPoint() const { return _startPoint; }
    std::optional<Vec2> EndPoint() const { return _endPoint; }

    Property<bool> isCd;
    // The number of the blink that has begun: `selfRuning` for the followed local player, `otherRuning` for others.
    Property<int> selfRuning;
    Property<int> otherRuning;

private:
    float _cd = 0;
    float _backTime = 0;
    std::optional<Vec2> _startPoint;
    std::optional<Vec2> _endPoint;
    int _count = 0;
};

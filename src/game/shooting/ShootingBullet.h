// The bullet of a duel. It flies straight up until it leaves the field or hits; one `OnUpdate` is one step.
#pragma once

#include "engine/Sprite.h"
#include "game/shooting/ShootingLevelData.h"

class ShootingBullet : public Node {
public:
    static constexpr float StartX = ShootingDefined::Width / 2;
    static constexpr float StartY = 70;
    // At this height the bullet has left the field.
    static constexpr float MaxHeight = ShootingDefined::Height + 30;

    static std::shared_ptr<ShootingBullet> Create() { return std::make_shared<ShootingBullet>(); }

    ShootingBullet();

    void Reset(const ShootingLevelData& level);
    void Launch(float x = StartX, float y = StartY);
    void OnUpdate();
    bool IsFlying() const { return _isRuning; }
    // Where it is now; empty unless it flies.
    Rect Box() const;
    // The boxes after each step of a whole flight that begins at `startX`.
    std::vector<Rect> GetBoxArray(float startX) const;
    bool IsOut() const { return _isOut; }
    // Ends the flight.
    void Explode();
    void Stop() { _isRuning = false; }

    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }
    Size Body() const { return _body; }
    void SetBody(Size body) { _body = body; }

private:
    std::shared_ptr<Sprite> _picture;
    Size _body;
    float _speed = 1000; // points a second
    bool _isRuning = false;
    bool _isOut = false;
};

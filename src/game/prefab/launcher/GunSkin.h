// The weapon in a brawler's hand, as every kind of gun draws it.
#pragma once

#include <optional>

#include "engine/skeleton/Skeleton.h"

class GunSkin : public Skeleton {
public:
    // Idle, at the brawlers' scale.
    explicit GunSkin(int gunId);

    void Wear(int skinId);
    // Points the barrel along `rad` and keeps the grip down. Returns false if it already pointed there.
    bool TurnTo(float rad);
    // Makes the next TurnTo believe that the weapon is already turned by this many degrees.
    void AssumeRotation(float degrees) { _turned = degrees; }
    void SetFlippedX(bool flipped);
    void SetFlippedY(bool flipped);
    // Makes the weapon pale for a second. `opacity` is the opacity afterwards.
    void ShowInjury(int opacity = 255);
    // From the setup pose.
    void Restart(std::string_view animation, bool loop);

private:
    std::optional<float> _turned;
};

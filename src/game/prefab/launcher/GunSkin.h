// The weapon in a brawler's hand, as every kind of gun draws it.
#pragma once

#include <optional>

#include "engine/skeleton/Skeleton.h"

class GunSkin : public Skeleton {
public:
    // Idle, at the brawlers' scale.
    explicit GunSkin(int gunId);

    void Wear(int skinId);
    // Points the barrel along `rad` and keeps the grip down. False when it pointed there already.
    bool TurnTo(float rad);
    // The next TurnTo acts unless it asks for this many degrees.
    void AssumeRotation(float degrees) { _turned = degrees; }
    void SetFlippedX(bool flipped);
    void SetFlippedY(bool flipped);
    // Pales for a second.
    // `opacity`: where the flash ends.
    void ShowInjury(int opacity = 255);
    // From the setup pose.
    void Restart(std::string_view animation, bool loop);

private:
    std::optional<float> _turned;
};

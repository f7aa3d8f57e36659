// The sign board of a building on the hub. It moves while the player stands at the building, and blinks when there is a
// red tip. A tap on it makes the player walk there.
#pragma once

#include "game/prefab/map/dynamic/HubTrigger.h"

class Skeleton;

class SignPrefab : public HubTrigger {
public:
    // `path` names the skeleton.
    static std::shared_ptr<SignPrefab> Create(const MapTrigger& entry, std::string_view path);

    SignPrefab(const MapTrigger& entry, std::string_view path);

    void LightTips() override;
    void CloseLight() override;

private:
    void _AddButtons();
    void _OnContactBegin() override;
    void _OnContactSeperate() override;
    void _OnAnimationEnd(std::string_view animation);

    std::shared_ptr<Skeleton> _spine;
    bool _isCollision = false;
};

// One skin on the turning stage: the gun over its pedestal. Its origin is the pedestal's middle.
#pragma once

#include "engine/Node.h"

class Sprite;
class WeaponSkinVM;
struct WeaponSkinInfo;

// A place on the stage.
struct WeaponSkinSlot {
    float scale = 1;
    Vec2 at;
    Color mask;        // tints the gun
    float opacity = 1; // of the pedestal
};

class WeaponSkin : public Node {
public:
    static constexpr float Duration = 0.3f;

    static std::shared_ptr<WeaponSkin> Create() { return std::make_shared<WeaponSkin>(); }

    WeaponSkin();

    void SetVM(std::shared_ptr<WeaponSkinVM> vm);
    // Move to a slot: at once, or in `Duration` seconds.
    void InitRotate(const WeaponSkinSlot& slot);
    void MoveTo(const WeaponSkinSlot& slot);

    const WeaponSkinInfo& Info() const;
    int SkinId() const;
    bool SendBuy() const;
    // Also equips the weapon.
    void SendUse() const;

private:
    std::shared_ptr<WeaponSkinVM> _vm;
    std::shared_ptr<Node> _root;
    std::shared_ptr<Sprite> _picture;
    std::shared_ptr<Sprite> _pedestal;
};

// The gun's button in the first generation's match. While held, it aims: at the nearest enemy until the stick is moved.
// On release it shoots, unless that happens over the cancel zone. Some guns fire for as long as it is held.
#pragma once

#include <optional>

#include "app/manager/data/DataTables.h"
#include "varogame/JoystickController.h"

class JoystickCDTimer;
class Sprite;

namespace classic {

class CancelZone;
class Player;

class JoystickAttack : public JoystickController {
public:
    static std::shared_ptr<JoystickAttack> Create() { return std::make_shared<JoystickAttack>(); }

    JoystickAttack();

    void SetCancel(CancelZone* zone) { _cancel = zone; }
    void HitCancel();
    void SetWeapon(const ItemData& weapon);
    void CleanWeapon();
    // Releases the button without a shot.
    void Cancel();
    // Presses or releases the button without a touch, as the mouse does from anywhere on the screen; the pointer then
    // aims. Most guns fire at once, and again and again until the release.
    void Hold(bool held);

private:
    void _OnTouchBeganWeapon(const Touch& touch);
    void _OnTouchStateChange(Joystick::State state, const Touch& touch);
    bool _OnTouchsBegan();
    void _OnTouchsMoved();
    void _OnTouchsEnded();
    // The local player; null if he can't attack with the button's weapon.
    Player* ready() const;
    void aimAtTarget(Player& player);
    void throwAim(Vec2 aim);
    void followPointer();
    void pull();
    void release();
    bool firesAtOnce() const;
    bool hasRounds() const;
    void shoot(Player& player);
    void endPress(Player& player);

    std::optional<ItemData> _data;
    std::shared_ptr<Sprite> _weapon;
    std::shared_ptr<JoystickCDTimer> _cdTimer;
    Weak<CancelZone> _cancel;
    bool _isHeld = false;     // an accepted press
    bool _isPointing = false; // the press came from the mouse
    bool _isPulled = false;   // the mouse is still down
    bool _isCancel = false;
    bool _isMoved = false;
    Vec2 _beganPos;
    Vec2 _normalize; // where a throw goes; a length of 1 is half the range
    int _sceneState = 0;
    ActionId _zoom = ActionId::None;
};

} // namespace classic

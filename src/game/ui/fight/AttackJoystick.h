// The attack stick: a press starts the attack, a drag aims and the release ends it, all as messages on the controller
// queue. While the local player's brawler is down, it is the button that calls for help.
#pragma once

#include "varogame/Joystick.h"

class UILanguageLabel;

class AttackJoystick : public Node {
public:
    static constexpr float Radius = 80;

    static std::shared_ptr<AttackJoystick> Create();

    AttackJoystick();

    void OnDying();
    void OnNormal();
    void OnInTreatment();
    void OnOutTreatment();

    // Switching it off counts as a release.
    void Enable(bool v);
    void Show();
    void Hide();
    // Presses or releases it without a touch, as the mouse does from anywhere on the screen.
    void Hold(bool held);

    void SetWeapon(int weaponId) { _weaponId = weaponId; }
    void ShowWeaponIcon();

private:
    void _OnTouchChange(Joystick::State state, const Touch& touch);
    void _OnTouchEnded();
    void press(bool held);
    void setHelpLook(bool help);

    bool _dying = false;
    bool _enable = true;
    float _rad = 0; // of the latest reading
    std::optional<int> _weaponId;
    std::shared_ptr<Joystick> _joystick;
    std::shared_ptr<Sprite> _background;
    std::shared_ptr<Sprite> _help;
    std::shared_ptr<UILanguageLabel> _label;
    std::shared_ptr<Sprite> _knob;
};

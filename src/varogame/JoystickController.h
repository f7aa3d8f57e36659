// A button with a hidden stick on it: the base of the first generation's attack control. The button's began handler
// calls `showJoystick`, and the stick then follows the touch that pressed the button.
#pragma once

#include "varogame/Joystick.h"

class UIButton;

class JoystickController : public Node {
public:
    static std::shared_ptr<JoystickController> Create();

    JoystickController();

    // The button has no face until it is given one, and covers the stick's usual circle.
    UIButton& button() const { return *_button; }
    Joystick& joystick() const { return *_joystick; }

    void SetBackgroundSprite(std::string_view picture) { _joystick->SetBackgroundSprite(picture); }
    void SetStickSprite(std::string_view picture) { _joystick->SetStickSprite(picture); }
    Vec2 StickPos() const { return _joystick->StickPos(); }
    float Radius() const { return _joystick->Radius(); }

    void showJoystick();
    // Drops the stick's touch without a callback.
    void hideJoystick();
    bool isShowController() const { return _joystick->isVisible(); }
    void Enable(bool enabled);
    bool IsEnable() const;

private:
    class Button;

    std::shared_ptr<UIButton> _button;
    std::shared_ptr<Joystick> _joystick;
};

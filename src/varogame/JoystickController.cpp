#include "varogame/JoystickController.h"

#include "varogame/UIButton.h"

// Hands its touch to the stick, after the button's own began handler has had the chance to show the stick.
class JoystickController::Button : public UIButton {
public:
    explicit Button(Joystick& stick) : _stick(stick) {}

private:
    void touchDown(const Touch& touch) override {
        UIButton::touchDown(touch);
        _stick._OnTouchesBegan(touch);
    }

    Joystick& _stick;
};

std::shared_ptr<JoystickController> JoystickController::Create() { return std::make_shared<JoystickController>(); }

JoystickController::JoystickController() {
    setCascadeOpacity(true);
    _joystick = addChild(Joystick::Create(), 1);
    SetBackgroundSprite("#pb_joystick_bg.png");
    SetStickSprite("#pb_joystick_knob.png");
    hideJoystick();
    _button = addChild(std::make_shared<Button>(*_joystick));
    _button->setSize({2 * Radius(), 2 * Radius()});
}

void JoystickController::showJoystick() { _joystick->setVisible(true); }

void JoystickController::hideJoystick() {
    _joystick->Rest();
    _joystick->setVisible(false);
}

void JoystickController::Enable(bool enabled) {
    _button->setEnabled(enabled);
    _joystick->Enable(enabled);
}

bool JoystickController::IsEnable() const { return _button->isEnabled(); }

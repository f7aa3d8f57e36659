// The battle's blink button: it sends the blink that the stick over it aims (BattleDragRangeSight), and shows the
// cool-down. A hero who can blink back does so with a tap on the button, for a short while after each blink.
#pragma once

#include <optional>

#include "engine/Node.h"

class BattleWaitCD;
class JoystickCDTimer;
class UIButton;
struct BattleSendFlash;
struct GC_FLASH;

class BlinkingButton : public Node {
public:
    // Empty until `Load`.
    static std::shared_ptr<BlinkingButton> Create();

    BlinkingButton();

    // Binds the button to the local player's present brawler, and shows it. Called at every landing.
    void Load();
    // The server's answer to the local player's blink.
    void OnReceiveMsg(const GC_FLASH& data);
    void ClearCD();

    // The farthest free spot in that direction, or `position` where there is none.
    static Vec2 GetFlashPoint(float distance, Vec2 position, float radian);

private:
    void _OnSendFlash(const BattleSendFlash& event);
    void _OnClick();
    void _OnCDFinish();

    std::shared_ptr<Node> _content;
    std::shared_ptr<UIButton> _button;
    std::shared_ptr<JoystickCDTimer> _cdTimer;
    std::shared_ptr<BattleWaitCD> _backTimer; // null for a hero who can't blink back
    std::optional<Vec2> _backPoint;           // where the last blink began
};

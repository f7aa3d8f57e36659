// Heals the local player with a bandage. The control layer tells it how many there are and when the server has agreed.
#pragma once

#include <optional>

#include "engine/Node.h"

class JoystickCDTimer;
class SlotCaption;
class UIBMLabel;

class MedikitButton : public Node {
public:
    static constexpr float CD_TIME = 5;

    static std::shared_ptr<MedikitButton> Create();

    MedikitButton();

    // Nothing changes without a count.
    void SetCount(std::optional<int> count);
    void RunCD();
    void ClearCD();
    // Reminds a new player of the bandages when the health runs low.
    void CheckNewPlayer();

private:
    void _OnClick();
    void _OnCDFinish();
    void _CheckTip(int hp);

    int _count = 0;
    std::shared_ptr<Node> _icon;
    std::shared_ptr<SlotCaption> _caption;
    std::shared_ptr<UIBMLabel> _countLabel;
    std::shared_ptr<JoystickCDTimer> _timer;
    std::shared_ptr<Node> _tip;
    Connection _hpWatch;
};

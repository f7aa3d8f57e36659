// The switches of the team's voice chat: speaker and microphone.
#pragma once

#include "engine/Node.h"

class UIButton;

class BattleGameMicEar : public Node {
public:
    static std::shared_ptr<BattleGameMicEar> Create() { return std::make_shared<BattleGameMicEar>(); }

    // Places itself.
    BattleGameMicEar();

    // Also applies the stored switches.
    void Show();
    void Hide();
    void setEnabled(bool enabled);

private:
    void onExit() override;
    void _ApplySpeaker(bool on) const;
    void _ApplyMic(bool on) const;
    void _LeaveRoom();

    bool _isSingle; // nobody to talk to: the voice room is left alone
    std::shared_ptr<UIButton> _speaker;
    std::shared_ptr<UIButton> _mic;
};

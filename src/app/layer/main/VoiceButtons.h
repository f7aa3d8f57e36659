// The lobby's switches for the team's voice chat, which show while the player isn't alone: the speaker, and below
// or beside it the microphone. The microphone is never on without the speaker.
#pragma once

#include "engine/ui/Arrange.h"

class ControlButton;

class VoiceButtons : public Node {
public:
    explicit VoiceButtons(Direction direction = Direction::Vertical);

    // These apply a setting that is stored already.
    void updateEarState(bool enable);
    void updateMicState(bool enable);

private:
    void _OnSpeaker();
    void _OnMic();
    void _ToggleMic();

    std::shared_ptr<ControlButton> _speakBtn;
    std::shared_ptr<ControlButton> _micBtn;
};

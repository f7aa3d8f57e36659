// The switches for the team's voice chat: the speaker, and below or beside it the microphone. The microphone is never
// on without the speaker.
#pragma once

#include "engine/ui/Arrange.h"

class ControlButton;

class VoiceButtons : public Node {
public:
    // In the lobby the buttons show only while the player isn't alone.
    enum class Place { Lobby, Match };

    explicit VoiceButtons(Direction direction = Direction::Vertical, Place place = Place::Lobby);

    // These apply a setting that is stored already.
    void updateEarState(bool enable);
    void updateMicState(bool enable);

private:
    void _OnSpeaker();
    void _OnMic();
    void _ToggleMic();
    void followTeam();
    void showSpeaker(bool enable);
    void showMic(bool enable);

    Place _place;
    std::shared_ptr<ControlButton> _speakBtn;
    std::shared_ptr<ControlButton> _micBtn;
};

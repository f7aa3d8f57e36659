// The two switches of the team's voice chat.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

class VoiceButtons;

namespace classic {

class FightInfoVoice : public FightInfoPart {
public:
    FightInfoVoice();

    void enterPhase(Phase phase) override;

private:
    std::shared_ptr<VoiceButtons> _buttons; // null for a player without a team
};

} // namespace classic

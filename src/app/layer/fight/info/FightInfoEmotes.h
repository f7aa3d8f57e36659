// The emote button with its panel of dances and phrases, and the emotes that players send.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"

class JoystickCDTimer;
class UIButton;
struct GC_CHAT_MESSAGE;

namespace classic {

class FightInfoPartners;
class Player;

class FightInfoEmotes : public FightInfoPart {
public:
    // The phrases of partners out of view appear beside their heads.
    explicit FightInfoEmotes(const FightInfoPartners& heads);

    void enterPhase(Phase phase) override;
    void enterObserve() override;

private:
    // The numbers are those in the messages.
    enum Kind { Phrase = 1, Dance };

    void buildPanel();
    void showPanel(bool shown);
    std::shared_ptr<Node> dances();
    std::shared_ptr<Node> phrases();
    void emojiCallback(Kind kind, int id);
    void receiveChatMessage(const GC_CHAT_MESSAGE& message);
    bool showPhrase(Player& sender, int number) const;

    const FightInfoPartners& _heads;
    std::shared_ptr<UIButton> _emoji_btn;
    std::shared_ptr<JoystickCDTimer> _timer;
    std::shared_ptr<Node> _emoji_bg;
};

} // namespace classic

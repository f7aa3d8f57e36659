// The rescue of a downed partner in a team's dungeon. It tells the server when the player begins and stops, and shows a
// button that revives at once to a player who has potions.
#pragma once

#include "engine/Node.h"

class TherapyButton : public Node {
public:
    static std::shared_ptr<TherapyButton> Create();

    TherapyButton();

    // Begins the rescue, if somebody is down.
    void Show();
    // Hides the potion button.
    void Hide();
    // Stops the rescue.
    void Cancel();

    // For trying the rescue out without a server: answers the latest request as if the next user had made it.
    void FakeReply() const;

private:
    enum Cure { Stop = 0, Start = 1, Potion = 2 };

    void _OnClickPotion();
    void sendWithResend(Cure cure);
    void send() const;

    // The latest request to begin or stop.
    Cure _cure = Stop;
    int _state = 0;
    int64_t _partnerId = 0;

    ActionId _resend = ActionId::None;
    ActionId _pulse = ActionId::None;
    std::shared_ptr<Node> _button;
};

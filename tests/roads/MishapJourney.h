// The fixture of a journey on which one thing goes wrong, at one message.
#pragma once

#include "tests/roads/Journey.h"

// The first three kinds affect only one message; with the others, that message is the first of many to be lost.
enum class MishapKind {
    Lost,
    Doubled,
    Late,
    LogicCut,
    BattleCut,
    Silence,
    LongSilence,
    ServerCrash,
    ClientCrash,
    OtherLogin
};
const char* nameOf(MishapKind kind);

class MishapJourney : public Journey {
protected:
    // At the next message of that name.
    void arm(MishapKind kind, const std::string& message);
    // False once it has happened.
    bool isArmed() const { return _isArmed; }
    // Whether the mishap is over and everything works again.
    bool isOver() const { return !_isArmed && !_recover; }

    void beforeFrame() override;

private:
    void strike();
    void watchMatch();
    void recoverAfter(double seconds, std::function<void()> recover);

    MishapKind _kind{};
    bool _isArmed = false;
    double _recoverAt = 0;
    std::function<void()> _recover;
    std::optional<server::Caller> _other;
    std::string _wrong; // with the match on the screen
    // When the client last showed the match as the server has it, and when that is looked at again.
    double _agreedAt = 0;
    double _nextLook = 0;
};

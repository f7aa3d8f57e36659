// The fixture for tests of abuse: a patient player who copes with whatever the screen shows. He goes to the first
// dungeon, falls there once, plays on to a given room, gives up and goes home; or he goes to a battle of either
// generation, loots, falls and goes home. If he doesn't get home, the client is stuck.
#pragma once

#include "tests/support/Autopilot.h"
#include "tests/support/PlayedGame.h"

class Journey : public PlayedGame {
protected:
    Journey();

    // Call this before the start: the player then uses the first generation's lobby and plays its match.
    void beginInClassicLobby();
    // Goes on until the condition holds; false if it doesn't within that much game time.
    bool travelUntil(const std::function<bool()>& condition, double seconds = 300);
    // Travels to the end, where the hub or the first generation's lobby must work and show what the server has.
    void arrive();
    // Sets out for one more match.
    void arriveAgain();

    // See AccountView.h.
    std::string wrong();
    bool isInHub() const;
    bool isInClassicLobby() const;
    bool isInBattle() const;
    // 0 outside a run.
    int room() const;

    Autopilot _autopilot{*this, _game};
    bool _inPair = false;
    bool _toBattle = false;
    // In the first generation, plays the siege instead of the battle.
    bool _toSiege = false;
    // The hero wins the battle instead of falling.
    bool _winsBattle = false;
    // The hero must clear the rooms before this one, so he clears at least one after a mishap on the way into the
    // second.
    int _lastRoom = 3;
    // What the hero is revived with.
    std::string_view _revive = "payGems";
    bool _buysRevival = true; // once, in the siege
    int _falls = 0;
    int _runs = 0;
    bool _reachedLastRoom = false;

private:
    void takeStep();
    void noteResult();
    bool answerScreen();
    void tapOrLeave(const Node& button);
    bool isHome();
    void stepInHub();
    bool findsPartner();
    void stepInClassicLobby();
    void stepInRun();
    void stepInBattle();

    Weak<Node> _resultPage;
    Weak<Node> _resultScene;
    Weak<const Node> _tapped;
    int _taps = 0; // of that button, in a row
    bool _isClassic = false;
    bool _wasInRun = false;
    double _searchingSince = 0;
    double _atTableSince = 0;
    double _linkedAt = 0; // when the run last had its battle link
};

// SWEEP=1 adds many more cases than the suite has time for.
bool isSweep();

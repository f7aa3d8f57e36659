// The fixture for abuse: a patient player who, from whatever the screen shows, makes for the first dungeon, falls
// there once, plays on to a given room, gives up and goes home; or who makes for a battle, of either generation, loots,
// falls and goes home.
// Whoever doesn't arrive is stuck.
#pragma once

#include "tests/support/Autopilot.h"
#include "tests/support/PlayedGame.h"

class Journey : public PlayedGame {
protected:
    Journey();

    // To be called before the start: the player lives in the first generation's lobby, and plays its match.
    void beginInClassicLobby();
    // Goes on until the condition holds; false if it doesn't within that much game time.
    bool travelUntil(const std::function<bool()>& condition, double seconds = 300);
    // To the end, where the hub, or the first generation's lobby, must work and show what the server has.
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
    // In the first generation's match: the older dungeon.
    bool _toSiege = false;
    // In place of falling.
    bool _winsBattle = false;
    // Reached through the rooms before it, so that one more is cleared after whatever befell the way into the second.
    int _lastRoom = 3;
    // What the hero is revived with.
    std::string_view _revive = "payGems";
    bool _buysRevival = true; // once, in the older dungeon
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

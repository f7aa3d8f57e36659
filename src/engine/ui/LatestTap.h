// The last tap that counted, on any control that uses `Control::answerTap`. It decides whether the next tap is meant
// for the control that is there now: a page may have opened or closed under a tapping finger.
#pragma once

#include <string>

#include "engine/Reach.h"

class LatestTap {
public:
    // False if the player keeps tapping at one place, and can't have seen the control that is there now.
    bool isMeant(const Input::Release& tap);
    void note(const Input::Release& tap);
    // The tap has sent a request to the server. A double click sends it only once.
    void noteAsked() { _hasAsked = true; }

private:
    bool isOnSame(const Input::Release& tap) const;
    bool leadsOnWith(const Input::Release& tap) const;

    Input::Release _release;
    std::string _name; // of its node, which may be gone
    int _subject = 0;
    double _time = -1;
    bool _hasAsked = false;
};

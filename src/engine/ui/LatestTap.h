// The last tap that counted, on whatever answers taps through `Control::answerTap`. It decides whether the next one
// means what lies there now: a page may have opened or closed under a tapping finger.
#pragma once

#include <string>

#include "engine/Reach.h"

class LatestTap {
public:
    // Whoever taps on at the same place within half a second hasn't seen what has come to lie there since.
    bool isMeant(const Input::Release& tap);
    void note(const Input::Release& tap);
    // It has asked the server for something, which a double click does once.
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

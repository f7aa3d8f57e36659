// The game's one yes-or-no question: `askPlayer({"LogOutQuestion", [] { GameManager::logout(1); }});`
#pragma once

#include <functional>

#include "varogame/LocalText.h"

struct Question {
    LocalText text;
    std::function<void()> onYes; // the dialog has closed by then
    LocalText title = "Tips";
    LocalText yes = "ok";
    LocalText no = "cancel";
    std::string_view name; // in the popup queue
};

void askPlayer(const Question& question);

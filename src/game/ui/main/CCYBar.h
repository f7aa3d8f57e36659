// The player's balances, in the upper right corner of a full-screen parent. Which ones depends on the screen:
//
//     Add(CCYBar::Create())->ShowType("equip");
#pragma once

#include <string_view>

#include "engine/Node.h"

class CCYBar : public Node {
public:
    static std::shared_ptr<CCYBar> Create() { return std::make_shared<CCYBar>(); }

    // As on the main screen.
    CCYBar() { ShowType("main"); }

    // "main" and "luck_draw" leave room for the main menu's buttons; "layer" and "shooting" stand over the stacked
    // pages; "equip" and "skin" are for the pages of equipment and heroes; "hide" shows nothing.
    void ShowType(std::string_view layout);
    void show() { setVisible(true); }
    void hide() { setVisible(false); }
};

// Whoever has died alone in a dungeon of the first generation pays for a new life, or ends the fight. Its owner removes
// it once the player is back.
#pragma once

#include "game/ui/dialog/SheetDialog.h"

class RespawnDialog : public SheetDialog {
public:
    // After so many seconds the server ends the fight.
    static std::shared_ptr<RespawnDialog> Create(int price, int seconds) {
        return std::make_shared<RespawnDialog>(price, seconds);
    }

    RespawnDialog(int price, int seconds);

private:
    void _OnClickBuy();
    void _OnClickFinish();
    // The back key is pressed more easily than a button.
    void _AskToFinish();
    void onExit() override;

    int _price; // gems
};

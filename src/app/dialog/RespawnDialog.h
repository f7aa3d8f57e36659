// Offers a new life for gems to a player who has died alone in a first-generation dungeon; declining ends the fight.
// The owner of the dialog removes it once the player is back.
#pragma once

#include "game/ui/dialog/SheetDialog.h"

class RespawnDialog : public SheetDialog {
public:
    // The server ends the fight after `seconds`.
    static std::shared_ptr<RespawnDialog> Create(int price, int seconds) {
        return std::make_shared<RespawnDialog>(price, seconds);
    }

    RespawnDialog(int price, int seconds);

private:
    void _OnClickBuy();
    void _OnClickFinish();
    // Asks first, since the back key is easily pressed by mistake.
    void _AskToFinish();
    void onExit() override;

    int _price; // gems
};

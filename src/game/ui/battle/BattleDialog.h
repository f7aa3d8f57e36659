// Tells the player in the waiting area that the battle mode is closed, and leads back to the lobby.
#pragma once

#include "game/ui/dialog/Dialog.h"

class BattleDialog : public Dialog {
public:
    static std::shared_ptr<BattleDialog> Create() { return std::make_shared<BattleDialog>(); }

    BattleDialog();

    // "" for an unknown type.
    static std::string_view getText(int type);

private:
    void _OnClickSpace() override {}
};

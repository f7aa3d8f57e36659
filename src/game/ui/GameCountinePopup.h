// Asks whether to go on with an unfinished dungeon run. It only sends the choice; its opener gets the answer.
#pragma once

#include "game/ui/dialog/Dialog.h"

class GameCountinePopup : public Dialog {
public:
    static std::shared_ptr<GameCountinePopup> Create(int raidsId, int level) {
        return std::make_shared<GameCountinePopup>(raidsId, level);
    }
    GameCountinePopup(int raidsId, int level);

private:
    void _OnClickContinue() const;
    static void _OnClickGiveUp();

    int _raidsId;
};

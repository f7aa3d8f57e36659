// Asks the player whether to come along: the partner has chosen what the pair plays next.
#pragma once

#include "game/ui/dialog/Dialog.h"

class ComeInGameDialog : public Dialog {
public:
    struct Data {
        int mode = 0; // one of G_GameDefined::GameTypes
        std::string name;
        int sex = 0;     // 1 male, 2 female
        int raidsId = 0; // a dungeon's
    };

    static std::shared_ptr<ComeInGameDialog> Create(const Data& data) {
        return std::make_shared<ComeInGameDialog>(data);
    }

    explicit ComeInGameDialog(const Data& data);
};

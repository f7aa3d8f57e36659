// What the lobby's titles need to know of the player's last match.
#pragma once

#include "engine/Modules.h"

class TitleDataManager {
public:
    static TitleDataManager& getInstance() { return Modules::get<TitleDataManager>(); }

    void setIsMainFromAdventure(bool fromAdventure) { _isMainFromAdventure = fromAdventure; }
    bool getIsMainFromAdventure() const { return _isMainFromAdventure; }

private:
    bool _isMainFromAdventure = false;
};

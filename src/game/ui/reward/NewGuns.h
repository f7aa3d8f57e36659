// Presents a dungeon hero who has just joined the player. Any tap closes it.
#pragma once

#include "game/ui/dialog/Dialog.h"

class NewGuns : public Dialog {
public:
    static std::shared_ptr<NewGuns> Create(int heroId) { return std::make_shared<NewGuns>(heroId); }

    explicit NewGuns(int heroId);

private:
    void _OnShowEnd() override;
    void _OnClickSpace() override { OnClose(); }
};

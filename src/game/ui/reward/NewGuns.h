// Presents a dungeon hero who has just joined the player. Any tap closes it.
//
//     NewGuns::Show(10021); // one after the other, if several join at once
#pragma once

#include "game/ui/dialog/Dialog.h"

class NewGuns : public Dialog {
public:
    static std::shared_ptr<NewGuns> Create(int heroId) { return std::make_shared<NewGuns>(heroId); }

    static void Show(int heroId);

    explicit NewGuns(int heroId);
    void OnClose() override;

private:
    void _OnShowEnd() override;
    void _OnClickSpace() override { OnClose(); }

    std::vector<int> _others; // the heroes who wait for this card to close
};

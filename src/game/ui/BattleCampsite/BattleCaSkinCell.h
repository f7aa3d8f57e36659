// A hero in the camp. One that isn't owned is a dark figure behind a lock.
#pragma once

#include "game/ui/BattleCampsite/BattleCaCell.h"

class Sprite;

class BattleCaSkinCell : public BattleCaCell {
public:
    static std::shared_ptr<BattleCaSkinCell> Create() { return std::make_shared<BattleCaSkinCell>(); }

    BattleCaSkinCell();

private:
    void showItem() override;
    void choose() override;
    void updateIsOwn(bool isOwn);

    std::shared_ptr<Sprite> _hero;
    std::shared_ptr<Sprite> _lock;
};

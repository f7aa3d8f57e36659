// One dungeon in the dungeon list: its picture, name and the player's progress.
#pragma once

#include "game/ui/level/LevelViewModule.h"
#include "varogame/UIButton.h"

class NineSlice;

class LevelCard : public UIButton {
public:
    static constexpr Size CardSize{230, 300};

    // `suggested` tags it as the place for a newcomer to begin.
    LevelCard(const DungeonProgress& dungeon, bool suggested);

    const DungeonProgress& Dungeon() const { return _dungeon; }
    void SetChosen(bool chosen);

private:
    DungeonProgress _dungeon;
    std::shared_ptr<NineSlice> _face;
};

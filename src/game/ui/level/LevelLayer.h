// The dungeon list behind the hub's dungeon portal: the player picks a dungeon and starts the search for a run, alone
// or as a pair. It closes when the search has begun.
#pragma once

#include <map>

#include "game/ui/ViewContext.h"
#include "game/ui/level/LevelViewModule.h"

class LevelCard;

class LevelLayer : public ViewContext {
public:
    LevelLayer() : ViewContext("LevelLayer") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    void _AddCards();
    void _Choose(const DungeonProgress& dungeon);
    void _ShowDetails();
    void _AddRewards(Node& panel) const;
    void _AddStartButtons(Node& panel);
    void _Start(int gameType) const;
    void _Close();

    DungeonProgress _chosen;
    std::map<int, Weak<LevelCard>> _cards; // by dungeon
    Weak<Node> _details;
};

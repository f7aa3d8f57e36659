// The dungeon list behind the hub's dungeon portal: the player picks a dungeon and starts the search for a run, alone
// or as a pair. It closes when the search has begun.
#pragma once

#include "game/ui/PageView.h"

class LevelCard;

class LevelLayer : public PageView {
public:
    LevelLayer() : PageView("LevelLayer", "Adventure") {}

    void OnEnterContext(const ViewArgs& args) override;

private:
    std::shared_ptr<Node> _CreateList();
    void _Choose(LevelCard& card);
    void _ShowDetails();
    std::shared_ptr<Node> _CreateStart();
    void _Start(int gameType) const;

    Weak<LevelCard> _chosen;
    Weak<Node> _details;
};

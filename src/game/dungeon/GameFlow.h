// The chain that follows the clearing of a dungeon room: equipment, experience, its display, the grow-up choice, the
// door. Each step is reported by the part that finishes it, and starts the next.
#pragma once

#include <memory>
#include <set>

#include "game/GameDefined.h"

class GameModule;

class GameFlow {
public:
    using Task = G_GameDefined::CleanTaskTypes;

    static std::shared_ptr<GameFlow> Create(GameModule& game) { return std::make_shared<GameFlow>(game); }
    explicit GameFlow(GameModule& game) : _game(game) {}

    // At every level's entry.
    void Start() { _taskArray.clear(); }
    // Refused until the step before it is done. `exp` goes with PickUpExp.
    void CleanTask(Task v, int exp = 0);
    bool isClean() const { return _taskArray.contains(Task::Clean); }

private:
    GameModule& _game;
    std::set<Task> _taskArray; // the steps that are done
};

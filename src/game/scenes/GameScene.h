// The developers' all-in-one dungeon scene: it loads, logs in and plays without a lobby.
#pragma once

#include "game/scenes/MatchScene.h"

class GameModule;

class GameScene : public MatchScene {
public:
    static std::shared_ptr<GameScene> Create() { return std::make_shared<GameScene>(); }

    GameScene();

    // Leaves, and empties the scene.
    void Clean();

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    std::shared_ptr<Node> _root;
    std::shared_ptr<GameModule> _game; // null once the scene has left
};

// The lobby: the scene between matches. The player walks the hub among others, under the main menu and every newer
// screen. It has no game object and runs its systems itself.
#pragma once

#include "engine/Scene.h"

class GameSystemDeprecated;
class ViewRoute;

class GameSceneDeprecated : public Scene {
public:
    // Takes the scene's slots in G_GameDefined over at once: make it only to replace the running scene by it.
    static std::shared_ptr<GameSceneDeprecated> Create();

    GameSceneDeprecated();
    ~GameSceneDeprecated() override;

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    void _AddRoots();
    void _OnUpdate(float dt);

    std::unique_ptr<GameSystemDeprecated> _game;
    std::shared_ptr<ViewRoute> _route;
};

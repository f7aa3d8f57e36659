// The lobby: the scene between matches, which hosts the main menu and every newer screen.
#pragma once

#include "engine/Scene.h"

class ViewRoute;

class GameSceneDeprecated : public Scene {
public:
    static std::shared_ptr<GameSceneDeprecated> Create();

    GameSceneDeprecated();

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    void _OnUpdate(float dt);

    std::shared_ptr<ViewRoute> _route;
};

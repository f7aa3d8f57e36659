// An empty scene to try things out on.
// Nothing that runs enters it: the lobby is GameSceneDeprecated.
#pragma once

#include "engine/Scene.h"

class MainScene : public Scene {
public:
    static std::shared_ptr<MainScene> Create() { return std::make_shared<MainScene>(); }

    MainScene() { setName("MainScene"); }
};

// Walks the own hero to the target of its AutoPath, by posting what the move stick would.
#pragma once

#include "game/esc/Entity.h"
#include "game/esc/system/BaseSystem.h"

class MainAutoPathSystem : public BaseSystem {
public:
    MainAutoPathSystem() : BaseSystem("MainAutoPathSystem") {}

    void OnUpdate(float tick, float dt) override;

private:
    bool CheckBrawler();

    Ref<Entity> _brawlerE;
};

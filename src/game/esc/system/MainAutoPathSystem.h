// Walks the player's hero to the target of its AutoPath, by posting the same messages as the move stick.
#pragma once

#include "game/esc/Entity.h"
#include "game/esc/system/BaseSystem.h"
#include "game/prefab/map/info/Floor.h"

class MainAutoPathSystem : public BaseSystem {
public:
    MainAutoPathSystem() : BaseSystem("MainAutoPathSystem") {}

    void OnUpdate(float tick, float dt) override;

private:
    bool CheckBrawler();
    const Floor& floorTowards(int building);

    Ref<Entity> _brawlerE;
    std::map<int, Floor> _floors; // by the type of the building that the hero walks to
};

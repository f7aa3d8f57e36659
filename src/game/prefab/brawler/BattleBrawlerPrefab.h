// One player of the battle mode on the map, in the air or landed. It holds no data: the battle's roster writes its
// components and pushes its states.
#pragma once

#include "game/prefab/brawler/BaseBrawlerPrefab.h"

class BattleBrawlerPrefab : public BaseBrawlerPrefab {
public:
    static std::shared_ptr<BattleBrawlerPrefab> Create() { return std::make_shared<BattleBrawlerPrefab>(); }
    BattleBrawlerPrefab();

    // Only the few element types that have work every frame are updated.
    void OnUpdate(float tick, float dt) override;
    // How many elements the last update visited, sleeping ones included.
    int UpdateCount() const { return _updateCount; }
    void Destroy() override;

private:
    void _OnExit() override;

    int _updateCount = 0;
};

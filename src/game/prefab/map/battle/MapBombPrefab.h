// One bomb of a bombing area: it falls, bursts, tells the server if it hit the local player, and goes back to the pool
// of BattleResModule.
#pragma once

#include "engine/Node.h"
#include "game/esc/Entity.h"

class Sprite;

class MapBombPrefab : public Node {
public:
    static std::shared_ptr<MapBombPrefab> Create();
    MapBombPrefab();

    // Drops it there. Call this first, and then put the node on the prefab root.
    void Start(float x, float y);

private:
    void onExit() override;
    void _OnCheckHit();
    void _Return();

    Ref<::Entity> _entity;         // null in the pool
    std::shared_ptr<Sprite> _mark; // on the ground, where the blast will reach
    std::shared_ptr<Sprite> _bomb;
    std::shared_ptr<Sprite> _blast;
};

// One tile of tall grass on the first generation's map. Its sprites come from a pool, and stand among the players.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/Sprite.h"
#include "varogame/NodePools.h"

namespace classic {

class MapGrass {
public:
    using Pool = NodePools::Pool<Sprite>;

    // `id` is the tile's `GrassKey`.
    MapGrass(uint32_t id, Pool& pool) : _id(id), _pool(pool) {}
    ~MapGrass() { Put(); }

    void AddGrassTo(Node& layer);
    // The grass is transparent while the local player's side sees into it.
    void SetTransparent(bool transparent);
    // Returns the sprites to the pool.
    void Put();

private:
    uint32_t _id;
    Pool& _pool;
    bool _isTransparent = false;
    std::vector<std::shared_ptr<Sprite>> _sprites;
};

} // namespace classic

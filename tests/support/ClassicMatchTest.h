// The fixture for the first generation's match: its map layer on a scene, without tiles, and players that the test
// adds. The test plays the server.
//
//     Player& enemy = add(player(Enemy, {300, 0}));
//     deliver(GC_MOVE_POSITION{.userId = Enemy, .x = 320});
#pragma once

#include "app/layer/map/MapLayer.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "tests/support/ClientTest.h"

class ClassicMatchTest : public ClientTest {
protected:
    using Player = classic::Player;

    static constexpr int64_t Me = 1001;
    static constexpr int64_t Enemy = 2002;
    // On the field, far from its edges.
    static constexpr Vec2 Middle{6000, 6000};

    // A solo match on the ground, seen from above `Middle`.
    ClassicMatchTest();

    static record::PlayerCombatInfo player(int64_t userId, Vec2 at = Middle, int height = 0);
    Player& add(const record::PlayerCombatInfo& info);
    // What nobody walks or shoots through.
    void addWall(const Rect& box);

    classic::MapLayer& map() const { return *_mapLayer; }
    Node& bodies() const { return *_bodies; }

private:
    std::shared_ptr<Node> _bodies;
    std::shared_ptr<classic::MapLayer> _mapLayer;
};

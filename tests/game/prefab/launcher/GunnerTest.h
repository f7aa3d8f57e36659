// A match in which things are fired: the systems of shooting in their order, real bullets, and a record of the hits.
#pragma once

#include "app/events/GameEvents.h"
#include "game/esc/components/Launchers.h"
#include "game/prefab/bullet/anim/BulletAnimPool.h"
#include "tests/support/Fighters.h"
#include "tests/support/MatchTest.h"

class GunnerTest : public MatchTest {
protected:
    enum class Mode { Dungeon, Battle };
    static constexpr Vec2 Middle{660, 350};

    explicit GunnerTest(Mode mode = Mode::Dungeon);

    // An idle launcher of the local player at a bare point. `row` has the form of a row of the launcher table.
    component::Launcher& addLauncher(Vec2 at, std::string_view row);
    // Requests a launch, and runs the update that fires it.
    void fire(component::Launcher& launcherC);
    // Oldest first.
    std::vector<BaseBulletPrefab*> bullets() const;
    int hitsOn(int64_t brawlerId) const;
    bool heard(std::string_view sound) const;
    // Removes every prefab and body, and forgets the hits and what was sent.
    void clearField();

    std::vector<Debug_Hit> hits;

private:
    BulletAnimPool _pool;
};

class BattleShootingTest : public GunnerTest {
protected:
    BattleShootingTest() : GunnerTest(Mode::Battle) {}
};

// One monster of a room and its mind. It walks in straight stretches, which every client walks after it, and attacks
// only between two of them, once its prey has had it on the screen for a moment.
#pragma once

#include "app/messages_cn/MatchRecords.h"
#include "game/prefab/map/info/Floor.h"
#include "server/dungeon/RoomPlan.h"

namespace server {

class Monster {
public:
    // How far from a player the narrowest screen shows a monster whole.
    static constexpr Vec2 View{440, 270};
    static constexpr double EntranceTime = 0.8;

    struct Scene {
        const Floor& floor;
        Chance& chance;
        int64_t preyId;
        Vec2 prey;
        // Where the other monsters stand or are going.
        std::vector<Vec2> crowd;
    };

    Monster(int64_t id, const MonsterPlan& plan, Vec2 at, double wakesAt);

    bool isAlive() const { return hp > 0; }
    bool isBusy() const;
    Vec2 position() const;
    Vec2 destination() const { return _to; }
    // What the monster does next, as the message that shows it; nothing when it waits.
    std::optional<AnyMessage> act(const Scene& scene, float speedFactor);
    // The hit points that a blow of this force takes. The harder a boss is beaten, the less each blow takes, so that
    // the fight lasts.
    int bear(int damage);
    // Its last attack; null before the first.
    const Species::Ability* attack() const { return _attack; }
    record::PvePlayerCombatInfo describe() const;

    int64_t id;
    MonsterPlan plan;
    int hp;

private:
    bool canHit(const Species::Ability& ability, Vec2 from, const Scene& scene) const;
    Vec2 chooseGoal(const Scene& scene) const;
    AnyMessage release(const Scene& scene);
    void chooseAbility(Chance& chance);
    const Species::Ability& nextAbility() const { return plan.species->abilities.at(_ability); }

    Vec2 _from;
    Vec2 _to;
    bool _hasHealed = false;
    double _firstBlowAt = 0;
    double _beaten = 0;
    double _leftAt = 0;
    double _arrivesAt = 0;
    double _wakesAt;
    double _busyUntil;
    double _nextAttack;
    std::optional<double> _inViewSince;
    size_t _ability = 0;
    const Species::Ability* _attack = nullptr;
    double _chasesUntil = 0;
    Vec2 _goal;
    double _goalUntil = 0;
};

} // namespace server

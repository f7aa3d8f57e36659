// Shows a battle to its players. It hears of every change when the rules have just made it.
#pragma once

#include <set>

#include "server/battle/Contender.h"

namespace server {

struct FieldItem {
    int key = 0;
    int id = 0;
    Vec2 at;
    int number = 1;
};

// A prop in use. A trap stays until somebody steps into it.
struct PropUse {
    int64_t id = 0;
    int64_t userId = 0;
    int propId = 0;
    Vec2 at;
    float radius = 0;
    // When it takes effect.
    double burstsAt = 0;
    // Of a fire: how long it burns.
    float duration = 0;
    // Somebody has stepped on this mine.
    bool isLit = false;
    // Whom this remote mine would hit.
    std::set<int64_t> inReach;
};

struct HealthChange {
    // As the clients number them.
    enum Kind { Plain = 0, Shot = 2, Drain = 3, Lightning = 15, Pack = 16, HeavyBlow = 17 };

    int hp = 0;
    int maxHp = 0;
    int stay = 0;
    int64_t causeId = 0;
    int weapon = 0;
    Kind kind = Plain;
    bool isCritical = false;
};

struct Death {
    // Null if the gas, a bomb or bleeding was the cause.
    const Contender* killer = nullptr;
    int weapon = 0;
    int damage = 0;
    bool isFirst = false;
};

class BattleObserver {
public:
    virtual ~BattleObserver() = default;

    virtual void joined(const Contender&) {}
    virtual void left(const Contender&) {}
    virtual void countdownBegan() {}
    virtual void tookOff() {}
    virtual void followed(const Contender&) {}
    virtual void jumped(const Contender&) {}
    virtual void landed(const Contender&) {}
    virtual void moved(const Contender&) {}
    virtual void blinked(const Contender&) {}
    // A hit has pushed the player, even if a person plays it.
    virtual void pushed(const Contender&) {}
    virtual void fired(const Contender&, float /*radian*/) {}
    virtual void reloaded(const Contender&) {}
    virtual void calledForHelp(const Contender&) {}

    // Comes before the change of health that kills.
    virtual void died(const Contender&, const Death&) {}
    // Also called when a player goes down.
    virtual void healthChanged(const Contender&, const HealthChange&) {}
    virtual void treated(const Contender&, bool /*goesOn*/) {}
    virtual void rose(const Contender&) {}
    virtual void bandaged(const Contender&) {}
    virtual void buffed(const Contender&, const Contender::Buff&) {}
    virtual void unbuffed(const Contender&, int /*buffId*/) {}
    // The player's place in the result is known, and with `isFinal` that of the whole team.
    virtual void ended(const Contender&, bool /*isFinal*/) {}

    virtual void itemsLaid(const std::vector<FieldItem>&, bool /*fromAir*/) {}
    virtual void itemTaken(const Contender&, const FieldItem&) {}
    // `item.number` is how many the player holds now.
    virtual void equipped(const Contender&, const FieldItem&) {}
    virtual void boxOpened(const Contender&, const FieldItem& /*box*/, const std::vector<FieldItem>& /*content*/) {}
    virtual void propUsed(const Contender&, const PropUse&) {}
    virtual void trapSprung(const PropUse&, const Contender& /*caught*/) {}

    virtual void mineTouched(const PropUse&, const Contender& /*by*/) {}
    // A remote mine would hit this player now, or no longer.
    virtual void mineReaches(const PropUse&, const Contender&, bool /*isInReach*/) {}
    virtual void mineBurst(const PropUse&) {}

    virtual void gasChanged() {}
    virtual void bombsAnnounced() {}
    virtual void airDropAnnounced() {}
};

} // namespace server

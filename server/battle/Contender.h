// A player of a battle as the rules know one, whether a person plays it or a Rival.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Geometry.h"
#include "server/battle/Arms.h"

namespace server {

struct Rulebook;

// Who somebody is outside the battle too.
struct Entrant {
    // Computer players have negative ones.
    int64_t id = 0;
    std::string name;
    int heroId = 1;
    int sex = 0;
    std::string city;
    std::string photo;
    // Planted where this player kills somebody.
    int flag = 8001;
    int parachute = 6001;
    // Played by the server.
    bool isRival = true;
    // Finished before this one. Rivals go easy on a person who has few.
    int battles = 0;
    // Hunts the players, and takes nothing.
    bool isMonster = false;
    // In percent; only a boss is larger than others.
    int size = 100;
    // Brought along, and better than those of the field by its level; without an id: none.
    BattleGun gun;
    // How much more damage this one does, as a share.
    float strength = 0;
    // In the pockets: one each, at hand after the landing.
    std::vector<int> props;
};

struct Contender {
    enum class Place { WaitingArea, Plane, Parachute, Ground };
    struct Buff {
        int id = 0;
        double value = 0;
        int stack = 1;
        // 0: until it is taken away.
        double endsAt = 0;
        // For one that hurts.
        int64_t causeId = 0;
        int weapon = 0;
    };

    static constexpr int BaseHp = 1000;
    static constexpr int FullStay = 1000;
    static constexpr int BaseSpeed = 300;

    int64_t id() const { return who.id; }
    // Somewhere between the two ends of the present stretch.
    Vec2 at() const;
    void standAt(Vec2 point);
    // Above the ground.
    int height() const;
    bool isAlive() const { return hp > 0 || stay > 0; }
    bool isDown() const { return hp <= 0 && stay > 0; }
    // On the field and on its feet.
    bool stands() const { return place == Place::Ground && hp > 0; }
    // In hand: the gun, or else the pan.
    int weapon() const;
    // Such a weapon, as this player has it.
    const BattleGun& arms(int weaponId) const;
    // Of the worn piece of that item type; 0 without one.
    double gearValue(int itemType) const;
    int gearLevel() const;
    const Buff* buff(int id) const;
    // Points a second.
    float speed() const;
    // Seconds between two blinks.
    int blinkPause() const;
    // It has just blinked, and may blink straight back.
    bool canReturn() const;

    const Rulebook* rules = nullptr;
    Entrant who;
    int team = 0;
    Place place = Place::WaitingArea;

    Vec2 from;
    Vec2 to;
    double leftAt = 0;
    double arrivesAt = 0;
    double landsAt = 0;

    int hp = BaseHp;
    int maxHp = BaseHp;
    // Stamina while downed, else 0.
    int stay = 0;
    // Who treats this downed player, and since when.
    int64_t helper = 0;
    double treatedSince = 0;
    std::vector<Buff> buffs;

    int gun = 0;
    // The levelled pieces, by item type.
    std::map<int, int> gear;
    int bandages = 0;
    std::map<int, int> props;

    double lastShotAt = 0;
    double lastHurtAt = 0;
    double lastMovedAt = 0;
    // Who hurt it last.
    int64_t attackerId = 0;
    double blinkReadyAt = 0;
    Vec2 blinkedFrom;
    // Until when it may blink back there.
    double returnsUntil = 0;
    // The box it is opening, and when that is done.
    int openedBox = 0;
    double opensAt = 0;
    double healReadyAt = 0;
    // Hit points that a bandage still gives.
    int healing = 0;
    std::map<int, double> propReadyAt;
    // How long the trigger has been held without a pause, for the hero who gains from it.
    double firingSince = 0;
    // A pair's second player jumps with the first one.
    bool followsLeader = true;

    // For the result.
    int rank = 0;
    double diedAt = 0;
    int kills = 0;
    int damageDealt = 0;
    int damageTaken = 0;
    int healed = 0;
    int itemsTaken = 0;
    int coins = 0; // out of boxes
    int airBoxes = 0;
    float walked = 0;
    double hidden = 0;
};

} // namespace server

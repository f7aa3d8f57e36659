// A player of a battle as the rules see it, whether a person or a Rival plays it.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Geometry.h"
#include "server/battle/Arms.h"

namespace server {

struct Rulebook;

// What is known of a player before the battle begins.
struct Entrant {
    // Computer players have negative ids.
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
    // Battles finished before this one. Rivals go easy on a person who has few.
    int battles = 0;
    // Hunts the players, and takes nothing.
    bool isMonster = false;
    // In percent; only a boss is larger than others.
    int size = 100;
    // The gun that the player brings along, better by its level than those of the field. Without an id there is none.
    BattleGun gun;
    // How much more damage this player does, as a share.
    float strength = 0;
    // One each of these props, in the player's pockets after the landing.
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
        // Who has caused a buff that hurts, and with which weapon.
        int64_t causeId = 0;
        int weapon = 0;
    };

    static constexpr int BaseHp = 1000;
    static constexpr int FullStay = 1000;
    static constexpr int BaseSpeed = 300;

    int64_t id() const { return who.id; }
    // The present place, on the way between `from` and `to`.
    Vec2 at() const;
    void standAt(Vec2 point);
    // Above the ground.
    int height() const;
    bool isAlive() const { return hp > 0 || stay > 0; }
    bool isDown() const { return hp <= 0 && stay > 0; }
    // On the field and on its feet.
    bool stands() const { return place == Place::Ground && hp > 0; }
    // The weapon in hand: the gun, or else the pan.
    int weapon() const;
    // The weapon with this id, as the player has brought it along or else as it lies on the field.
    const BattleGun& arms(int weaponId) const;
    // The value of the worn piece of this item type; 0 without one.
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
    // In the waiting area. 2 for a player whose partner has left it: nobody takes that place, since a client learns its
    // team only when it comes.
    int seats = 1;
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
    // The worn pieces of gear, by item type.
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
    // When the player began to fire without a pause, for the hero who gains from it.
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
    // The gold of a player who has left after dying; the partner may still win more.
    int paid = 0;
    float walked = 0;
    double hidden = 0;
};

} // namespace server

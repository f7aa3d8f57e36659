// Applies the server's messages about players: moves, shots, hit points and deaths. Outdated messages are dropped.
#pragma once

#include "app/layer/map/MapPart.h"

struct ADD_EXPLOSION;
struct GC_ATTACK_STATE;
struct GC_CHANGE_ATTRIBUTE;
struct GC_CHANGE_HP;
struct GC_CHANGE_SPEED;
struct GC_COLLISION_CHANGE;
struct GC_FLASH;
struct GC_FLASH_COOL_DOWN;
struct GC_KILL_PLAYER;
struct GC_MOVE_POSITION;
struct GC_PLAYER_SHOOT;
struct GC_TAUNT;
struct GC_USE_GLASS;

namespace classic {

class MapPlayers : public MapPart {
public:
    using MapPart::MapPart;

    void Listen() override;

private:
    void receivePlayerPosition(const GC_MOVE_POSITION& move);
    void receiveAttackState(const GC_ATTACK_STATE& attack);
    void receiveAttack(const GC_PLAYER_SHOOT& shot);
    void receiveFlash(const GC_FLASH& flash);
    void receiveFlashCD(const GC_FLASH_COOL_DOWN& coolDown);
    void receiveChangeHp(const GC_CHANGE_HP& change);
    void receiveChangeSpeed(const GC_CHANGE_SPEED& change);
    void receiveJokeMessage(const GC_TAUNT& taunt);
    void receiveKillPlayer(const GC_KILL_PLAYER& kill);
    void receiveChangeAttribute(const GC_CHANGE_ATTRIBUTE& change);
    void receiveCollisionChange(const GC_COLLISION_CHANGE& change);
    void receiveBulletExplosion(const ADD_EXPLOSION& explosion);
    void receiveUseGlass(const GC_USE_GLASS& glass);

    void countKill(Player& killer, const Player& victim, int killNumber);
    void plantFlag(Player& killer, const Player& victim);
    void easeScale(float scale);

    bool _isFirstBlooded = false;
};

} // namespace classic

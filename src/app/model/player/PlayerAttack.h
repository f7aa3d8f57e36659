// The weapons that a player carries, where they point, and how they are fired: by hand, by themselves at the nearest
// enemy, or thrown.
//
// A weapon id is 10000 and the weapon's number; 1SSWW is the same weapon with skin SS, and 10001 the knife. `getWeapon`
// and all functions here with an `id` need the plain one.
#pragma once

#include <map>
#include <memory>

#include "engine/Geometry.h"

class Node;
struct ItemData;
enum class ShootType;

namespace classic {

class Entity;
class Player;
class Weapon;

class PlayerAttack {
public:
    explicit PlayerAttack(Player& player);
    ~PlayerAttack();

    static constexpr int Knife = 10001;
    static int PlainId(int id) { return 10000 + id % 10000 % 100; }

    // Shows that weapon in hand and hides the others.
    void setWeapon(int id);
    void hideWeapon();
    int ShowingWeaponId() const { return _showingWeaponId; }
    // Null for one that isn't carried.
    Weapon* getWeapon(int id) const;
    // The carried weapon that isn't the knife.
    Weapon* Gun() const;
    const std::map<int, std::shared_ptr<Weapon>>& Weapons() const { return _weapons; }
    // Replaces a weapon with the same id. Called by the gear.
    void AddWeapon(std::shared_ptr<Weapon> weapon);
    void RemoveWeapon(int id);

    // --- One attack: prepared, aimed, then carried out or canceled.

    void prepareAttack(int weaponId);
    void attack(float radian, int weaponId);
    void throwAttack(Vec2 endPoint, float radian, int weaponId);
    void cancelAttack(int weaponId);
    void cancelDance();
    // 0 not attacking, 1 attacking.
    void setAttackState(int state);
    bool IsPrepared() const { return _prepareAttack; }

    // --- Aiming, in radians.

    // Turns the figure and the weapons as the player moves.
    void updateRotation();
    void setAttackRadian(float radian, int id);
    void setWeaponRadian(float radian, int id);
    void setDirRadian(float radian, int id);
    void AttackReady(int id, float radian);
    // The direction in which the weapon points now; and in which it points while it follows the movement.
    float getWeaponRadian(int id) const;
    float GetWeaponRadian(int id) const;

    // --- Automatic fire, props and hits.

    void updateAttack(float dt);
    // 1: automatic shots aim at the nearest enemy; 0: they follow the stick.
    void setAutoAimState(int state) { _autoAimState = state; }
    bool isCanAttack(int weaponId) const;
    // Whether this player may aim automatically, and may be aimed at automatically.
    bool isAutoAim() const;
    bool isOtherAutoAim() const;
    // In map points.
    Rect getCollisionRect() const;
    // Throws, or puts away, the prop that is being aimed.
    void sendGrenade(bool isSend, const ItemData& prop);
    // A bullet has touched this player. One hero can send it back.
    void BulletHit(Entity& bullet);
    void beHited(int weaponId, float rotation);

private:
    Weapon* beginAttack(float radian, int weaponId, ShootType endsAiming);
    void turnFigure(float radian);
    float autoFireRadian(const Weapon& weapon, float range) const;

    Player& _player;
    std::shared_ptr<Node> _mount; // hidden with the figure, but never mirrored
    std::map<int, std::shared_ptr<Weapon>> _weapons;
    int _showingWeaponId = 0;
    bool _prepareAttack = false;
    int _attackState = 0;
    int _autoAimState = 1;
    float _shootCD = 0;
};

} // namespace classic

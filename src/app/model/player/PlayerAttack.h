// The weapons that a player carries, where they point, and how they are fired: by hand, by themselves at the nearest
// enemy, or thrown.
//
// A weapon id is 10000 and the weapon's number; 1SSWW is the same weapon with skin SS, and 10001 the knife. `getWeapon`
// and all that take an `id` here want the plain one.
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
    // The one that isn't the knife.
    Weapon* Gun() const;
    const std::map<int, std::shared_ptr<Weapon>>& Weapons() const { return _weapons; }
    // A weapon of the same id gives way. Called by the gear.
    void AddWeapon(std::shared_ptr<Weapon> weapon);
    void RemoveWeapon(int id);

    // --- One attack: prepared, aimed, then carried out or cancelled.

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
    // Where the weapon points now; where it points while it follows the movement.
    float getWeaponRadian(int id) const;
    float GetWeaponRadian(int id) const;

    // --- What goes by itself.

    void updateAttack(float dt);
    // 1: automatic shots aim at the nearest enemy; 0: they follow the stick.
    void setAutoAimState(int state) { _autoAimState = state; }
    bool isCanAttack(int weaponId) const;
    // May aim by itself; may be aimed at.
    bool isAutoAim() const;
    bool isOtherAutoAim() const;
    // In map points.
    Rect getCollisionRect() const;
    // Throws, or puts away, the prop that is being aimed.
    void sendGrenade(bool isSend, const ItemData& prop);
    // A bullet touched this player; a hero may turn it back.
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

// The weapon in a player's hand: it aims, fires bursts and fans, throws or stabs, reports its hits, and counts its
// clip.
#pragma once

#include "app/manager/DataTables.h"
#include "engine/Node.h"

class Skeleton;

namespace classic {

class Player;

class Weapon : public Node {
public:
    // `row` is the weapon at its level; `owner` the player who carries it.
    Weapon(const ItemData& row, Player& owner);

    int Id() const { return _data.id; }
    const ItemData& Data() const { return _data; }
    bool IsGun() const;
    ShootType GetShootType() const { return _data.shootType; }

    void prepareAttack();
    void attack(float radian);
    void throwAttack(Vec2 endPoint, float radian);
    void cancel();
    void endAttack();
    bool IsAttacking() const { return _isAttacking; }
    void setAttackState(int state);

    // Radians; nothing: as before.
    void setMoveRadian(std::optional<float> radian);
    void setAttackRadian(std::optional<float> radian);
    void setDirRadian(float radian);
    float Radian() const { return _radian; }
    float MoveRadian() const { return _moveRadian; }
    float AttackRadian() const { return _attackRadian; }
    // In map points.
    Vec2 getMuzzlePosition() const;
    Vec2 getWeaponPosition() const;

    // --- The clip, in bullets.

    void StartReloading();
    // Ends the reload with a full clip.
    void Reloading();
    bool IsReloading() const { return _isReloading; }
    float ReloadingTime() const;
    void UpdatePower();
    bool IsFull() const;
    float CurPower() const { return _curPower; }
    void SetCurPower(float power) { _curPower = power; }

    void update(float dt = 0);

private:
    ItemData _data;
    Player& _owner;
    std::shared_ptr<Skeleton> _body;
    float _radian = 0;
    float _moveRadian = 0;
    float _attackRadian = 0;
    bool _isAttacking = false;
    bool _isReloading = false;
    float _curPower = 0;
};

} // namespace classic

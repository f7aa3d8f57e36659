// The weapon in a player's hand: it aims, fires bursts and fans, throws or stabs, reports its hits, and counts its
// clip.
#pragma once

#include "app/manager/data/DataTables.h"
#include "engine/Node.h"

class Skeleton;

namespace classic {

struct BulletFlight;
class Player;

class Weapon : public Node {
public:
    // `row` is the weapon at its level; `owner` the player who carries it.
    Weapon(const ItemData& row, Player& owner);

    int Id() const { return _data.id; }
    const ItemData& Data() const { return _data; }
    // The row of its level.
    const WeaponLevelRow& Shot() const { return _shot; }
    // The buffs that it gives its owner.
    const std::vector<int>& BuffIds() const { return _buffIds; }
    bool IsGun() const;
    ShootType GetShootType() const { return _data.shootType; }
    Skeleton& Body() const { return *_body; }

    void prepareAttack();
    void attack(float radian);
    void throwAttack(Vec2 endPoint, float radian);
    void cancel();
    void endAttack();
    bool IsAttacking() const { return _isAttacking; }
    void setAttackState(int state);

    // In radians; an empty value counts as 0.
    void setMoveRadian(std::optional<float> radian);
    void setAttackRadian(std::optional<float> radian);
    void setDirRadian(float radian);
    float Radian() const { return _radian; }
    float MoveRadian() const { return _moveRadian; }
    float AttackRadian() const { return _attackRadian; }
    // In map points.
    Vec2 getMuzzlePosition() const;
    Vec2 getWeaponPosition() const;

    // --- The clip, in bullets. Only the local player's is counted.

    void StartReloading();
    // Ends the reload with a full clip.
    void Reloading();
    bool IsReloading() const { return _isReloading; }
    float ReloadingTime() const;
    // Takes one shot's bullets.
    void UpdatePower();
    bool IsFull() const;
    float CurPower() const { return _curPower; }
    void SetCurPower(float power) { _curPower = power; }

    // Adds a burst's next bullet, in turn straight and a little to either side.
    void addPepperingBullet(float radian);

    void update(float dt = 0);

private:
    Vec2 mapPointOf(std::string_view bone) const;
    void beginAttack(float radian);
    void shoot(float radian);
    void swing(float radian);
    void chop(float radian);
    bool hurtWhoeverIsInFront(float radian);
    // Fires now, and again until the shot's bullets are out.
    void fireSeries(std::function<void()> fire);
    void addNormalBullet(float radian);
    void addThrow(Vec2 endPoint);
    // Gives the bullet what all shots of this weapon have in common.
    void launch(BulletFlight flight);
    void playAttackSound() const;
    void pointTo(float radian);
    void tellPower() const;

    void addDirectionLines();
    void setDirectionLineBegin();
    void setDirectionLineEnd();
    void UpdateLine();

    ItemData _data;
    WeaponLevelRow _shot;
    Player& _owner;
    std::vector<int> _buffIds;
    std::vector<float> _lines; // where the bullets of a fan go, in radians beside the aim
    std::shared_ptr<Skeleton> _body;

    struct DirectionLine {
        std::shared_ptr<Node> node;
        std::shared_ptr<Node> ready;
        std::shared_ptr<Node> reloading;
    };
    std::vector<DirectionLine> _directionLines;

    RotationType _rotationType = RotationType::move;
    float _radian = 0;
    float _moveRadian = 0;
    float _attackRadian = 0;
    bool _prepareAttack = false;
    bool _isAttacking = false;
    int _attackState = 0;
    int _shootNumber = 0;
    ActionId _shootHandler = ActionId::None;
    ActionId _powerHandler = ActionId::None;
    bool _isReloading = false;
    float _curPower = 0;
};

} // namespace classic

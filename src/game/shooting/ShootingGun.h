// The gun of a duel. It moves back and forth around the middle of the field's lower edge until it fires.
#pragma once

#include "engine/Node.h"
#include "game/shooting/ShootingLevelData.h"

class Sprite;

class ShootingGun : public Node {
public:
    static std::shared_ptr<ShootingGun> Create() { return std::make_shared<ShootingGun>(); }

    ShootingGun();

    void SetBottom();
    void Reset(const ShootingLevelData& level);
    void OnUpdate();
    void Shoot();
    // Of the muzzle.
    float GunX() const;

    float Speed() const { return _speed; }
    float Space() const { return _space; }
    void SetSpeed(float speed) { _speed = speed; }
    void SetSpace(float space) { _space = space; }

private:
    std::shared_ptr<Sprite> _picture;
    float _speed = 200;  // points a second
    float _space = 50;   // to either side
    bool _isAdd = false; // moves to the right
    bool _isShoot = false;
};

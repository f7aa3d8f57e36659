// Bullets that come from a pool and need no physics bodies: each frame they check for themselves which players they
// touch. Every client simulates every bullet, but only the client that is responsible for a hit reports it.
// Nothing that runs fires one: the match's bullets are those of MatchBullet.h.
#pragma once

#include <set>

#include "engine/Sprite.h"

namespace classic {

class Player;

// One flight. Places are map points.
struct BulletRecord {
    int id = 0; // the weapon's
    float range = 0;
    int64_t userId = 0;  // the shooter; negative for a computer player
    float explosion = 0; // radius; 0 for none
    float speed = 0;     // points a second
    float radian = 0;
    Vec2 originPos; // the muzzle
    Vec2 weaponPos; // behind the muzzle: what lies between them stops the bullet at once
};

class BaseBullet : public Sprite {
public:
    using Id = int;
    using Record = BulletRecord;

    explicit BaseBullet(int weaponId);

    const int id;

    // --- Called by the pool.

    void reuse(const BulletRecord& record);
    void unuse();

    // The player sends the bullet back: it can't hit this player any more, but it can hit its shooter.
    void setReverse(int64_t userId);
    bool isHitedPlayer(int64_t userId) const { return _hitPlayers.contains(userId); }

protected:
    static constexpr int Bursting = 10013; // explodes wherever it ends

    void update(float dt);
    // Whether the bullet ends on somebody within the box.
    virtual bool judgeHitPlayer(const Rect& /*box*/) { return false; }
    // Notes the players that the explosion reaches.
    virtual void judgeHitOtherPlayers() {}
    // Reports the hits, and returns the bullet to the pool.
    virtual void destroy();

    BulletRecord _record;
    Vec2 _currPos;
    float _newRange = 0;           // up to the first wall
    int64_t _noCareUserId = 0;     // the player whom it never hits
    std::set<int64_t> _hitPlayers; // to be reported
    bool _isDestroied = false;     // it is shown for one more frame

private:
    bool judgeOutRange(Vec2 next) const;
    void aim();

    Vec2 _endPos;
    bool _isNeedExplosion = false;
};

// Flies straight, and hurts the player it meets and everybody near its explosion.
class LineBullet : public BaseBullet {
public:
    using BaseBullet::BaseBullet;

protected:
    bool judgeHitPlayer(const Rect& box) override;
    void judgeHitOtherPlayers() override;

private:
    bool mayHit(const Player& player) const;
    bool isReportedHere(const Player& player) const;
};

// Hurts only by its explosion.
class MissileBullet : public LineBullet {
public:
    using LineBullet::LineBullet;

protected:
    bool judgeHitPlayer(const Rect& box) override;
};

// Breaks into a ring of bullets where it ends.
class ShrapnelBullet : public LineBullet {
public:
    using LineBullet::LineBullet;

protected:
    void destroy() override;
};

} // namespace classic

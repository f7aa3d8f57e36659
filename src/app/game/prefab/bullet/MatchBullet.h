// A bullet of the first generation's match: a picture on the map, a body in the physics world, and an entity, which the
// bullet system moves. Each subclass adds how it starts and ends.
#pragma once

#include "app/game/Entity.h"
#include "app/game/prefab/bullet/BulletFactory.h"

class Sprite;

namespace classic {

// What a bullet needs to know about its shot.
struct BulletFlight {
    float speed = 0;          // points a second
    std::optional<float> rad; // a thrown bullet has `endPos` instead
    Vec2 start;
    float distance = 0;
    int64_t ownId = 0;   // negative for a computer player
    float explosion = 0; // the radius; 0 hurts only the player who is hit
    std::optional<Vec2> endPos;
    std::optional<Vec2> shooter; // his position; the bullet hits what is between him and `start`
};

// What a bullet does when it has hit something.
class BulletBehaviour {
public:
    virtual ~BulletBehaviour() = default;
    virtual void Hit() = 0;
};

class MatchBullet : public Node {
public:
    explicit MatchBullet(const BulletParams& params);
    ~MatchBullet() override;

    // Starts the flight, or starts it anew.
    virtual void SetData(const BulletFlight& flight);
    // `root` is the parent of the players' bodies.
    virtual void BodyAddTo(Node& root);
    Entity& GetEntity() const { return *_entity; }
    // The point on the ground below the bullet, where it meets walls.
    Vec2 Ground() const;

    void PlayFlyAnimate();
    // Plays the explosion. The bullet hits nothing any more, and is removed after the last picture.
    void PlayExposionAnimate();

    // --- Called by the bullet system.

    void Hit();
    virtual void Move();
    virtual void OutRange() = 0;

protected:
    void onExit() override;

    const BulletParams& _params;
    std::shared_ptr<Entity> _entity;
    std::shared_ptr<Sprite> _sprite;
    std::unique_ptr<BulletBehaviour> _behaviour;

private:
    std::shared_ptr<EntityBody> _body;
    std::shared_ptr<PhysicsBody> _shape;
    std::shared_ptr<PhysicsBody> _ground; // meets the walls
};

} // namespace classic

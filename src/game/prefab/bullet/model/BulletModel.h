// The element that draws a bullet and owns its bodies. A model only records what it touches; the bullet contact systems
// turn the records into hits. It ends in two steps, since other systems may still be at the bullet: first bodies and
// components are switched off, and in the next update the bullet is removed.
#pragma once

#include "engine/physics/PhysicsBody.h"
#include "game/esc/BaseElement.h"
#include "game/esc/components/Bullets.h"
#include "game/prefab/body/Body.h"

class BulletAnim;

// A node's rotation, in degrees clockwise, for a direction on the map.
constexpr float RotationOf(float rad) { return 360 - toDegrees(rad); }

class BulletModel : public BaseElement {
public:
    // The z of what is drawn above everything that stands on the map.
    static constexpr int TopZ = 1000;

    component::Bullet& BulletComponent() const { return *Owner().Get<component::Bullet>(); }
    component::Point& GetPos() const { return *Owner().Get<component::Point>(); }

    // Returns `muzzle`, or the point before it at which the bullet already hits a wall or a brawler.
    Vec2 ReachFromShooter(Vec2 muzzle) const;
    // Shows the picture, switches the bodies on and starts the bullet's timers.
    virtual void PlayShow() = 0;
    // The bullet has run out.
    virtual void PlayOut() { Finish(); }
    // Called when the bullet has hit a wall or a brawler. In models that outlive a hit, this does nothing.
    void Destroy() override { Finish(); }

    void OnUpdate(float tick, float dt) final;

protected:
    enum class Walls { Met, Passed };

    using BaseElement::BaseElement;

    BaseBulletPrefab& Prefab() const;

    // Each update until the end.
    virtual void Update(float /*tick*/) {}
    // Called until the end. Records each contact that begins.
    virtual void _OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData& data);
    void Record(Body& other, const std::optional<ContactData>& contactData = std::nullopt);

    struct Filter {
        uint32_t category = 0;
        uint32_t mask = 0;
    };
    // Without `info` the body touches nothing.
    static Filter FilterOf(const std::optional<BodyInfo>& info, Walls walls);
    Filter BulletFilter(Walls walls) const { return FilterOf(BulletComponent().contactInfo, walls); }
    static Walls WallsOf(int bitmaskType) { return bitmaskType == element::PassesWalls ? Walls::Passed : Walls::Met; }

    // The obstacles that stop shots at ground level.
    static constexpr PhysicsFilter MapWalls{BodyCategoryTypes::HeroBullet, BodyCategoryTypes::Wall};
    // The position of the shooter on the ground. Nothing for a bullet that has bounced off a brawler.
    std::optional<Vec2> ShootersGround() const;

    // Adds a disabled body without a shape to the body root. It is removed with the model.
    BaseDynamicBody& AddBody();
    // A circle if there is a radius, else a box; with neither there is no body.
    void AddBody(Filter filter, std::optional<float> r, std::optional<Size> size, Vec2 offset);
    const std::vector<std::shared_ptr<BaseDynamicBody>>& Bodies() const { return _bodies; }
    // For a flying bullet. If walls stop it, a second, narrow body on the ground below touches them.
    void addFlyingBody(int bitmaskType, std::optional<float> r, std::optional<Size> size, Vec2 offset);
    void GrowBodies(const std::optional<element::BodyScale>& growth);
    void SetBodyPos(Vec2 point);
    void SetBodyRotation(float degrees);
    void BodyEnable();
    void BodyDisable();
    void BodyDestroy();

    void PlayShowEndCallBack();
    // Plays the picture under the model. Null stays null.
    std::shared_ptr<BulletAnim> Show(std::shared_ptr<BulletAnim> anim);
    // Finishes when the picture ends. If neither the picture nor the bullet's life would ever end, finishes after a
    // moment.
    void FinishWith(BulletAnim* anim);

    // Switches the bodies and all components off.
    void Halt();
    void Finish();

    void _OnExit() override;

private:
    // The offset from the bullet to the ground below.
    Vec2 drop() const;

    std::vector<std::shared_ptr<BaseDynamicBody>> _bodies;
    BaseDynamicBody* _groundBody = nullptr; // one of `_bodies`
    PhysicsFilter _people;                  // the brawlers that it can hit in flight
    float _width = 0;
    bool _destroyed = false;
    bool _hasWaited = false; // one update, so that its last contacts are handled
};

// Pictures from the game object's pool; null outside a match.
std::shared_ptr<BulletAnim> TakeFlyBullet(int id);
std::shared_ptr<BulletAnim> TakeExposionBullet(int id);

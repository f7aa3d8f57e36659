// A beam of fixed length out of the shooter, which turns step by step towards the shooter's target. It reports its hits
// itself, and only those on the local player.
#pragma once

#include "game/prefab/bullet/model/BulletModel.h"
#include "game/prefab/bullet/model/Dwellers.h"

class LaserModel : public BulletModel {
public:
    static std::shared_ptr<LaserModel> Create() { return std::make_shared<LaserModel>(); }
    LaserModel() : BulletModel("LaserModel") {}

    void Start() override;
    void PlayShow() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void Update(float tick) override;
    void _OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData& data) override;

    // In [0, 2π).
    float Aim() const;
    void Turn();
    void SetAngle(float rad);
    void Follow();
    void Hit(int64_t userId) const;

    // All null when the shooter had gone before the shot. If it goes later, they keep their last values.
    Ref<component::Brawler> _shooterC;
    Ref<component::Point> _shooterPointC;
    Ref<component::Move> _shooterMoveC;

    std::shared_ptr<BulletAnim> _beam;
    std::shared_ptr<BulletAnim> _glow;
    Dwellers _dwellers;
    Vec2 _offset;
    float _rad = 0;
    bool _running = false;
};

// A fan that grows from the muzzle to its full reach, with its picture on the front edge. It doesn't hit brawlers
// behind a wall. It may carry a shield that stops the monsters' bullets.
#pragma once

#include <limits>

#include "game/prefab/bullet/model/BulletModel.h"

class SectorBulletModel : public BulletModel {
public:
    static std::shared_ptr<SectorBulletModel> Create() { return std::make_shared<SectorBulletModel>(); }
    SectorBulletModel() : BulletModel("SectorBulletModel") {}

    // The opening, in degrees.
    float Angle() const { return Data<element::SectorBullet>().angle; }
    // `angle` is the rotation of the fan's clockwise edge.
    void SetStart(float x, float y, float angle);
    void PlayShow() override;

private:
    void AddElementCompoent(component::Element& elementC) override;
    void Update(float tick) override;
    void _OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData& data) override;
    void AddSectorBody(const element::SectorBullet& data);
    void SetReach(float scale);
    // The direction in which the picture moves.
    Vec2 Direction() const;
    // Called when the fan reaches a wall straight ahead. The picture stops there, and a hit is shown.
    void MeetWall();
    bool IsBehindWall(const Body& other) const;

    float _reach = 0;                                     // as a share of the radius
    float _room = std::numeric_limits<float>::infinity(); // distance to a wall straight ahead
    bool _hasMetWall = false;
    bool _growing = false;
};

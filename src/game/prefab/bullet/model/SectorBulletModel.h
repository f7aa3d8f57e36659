// A fan that grows from the muzzle to its full reach, with its picture on the front edge. It may carry a shield that
// stops the monsters' bullets.
#pragma once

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

    float _reach = 0; // as a share of the radius
    bool _growing = false;
};

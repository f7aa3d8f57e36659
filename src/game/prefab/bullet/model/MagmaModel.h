// Lava left by a bullet. It hits everybody who stands in it every `spaceDt` updates, until the bullet's life is over.
#pragma once

#include "game/prefab/bullet/model/BulletModel.h"
#include "game/prefab/bullet/model/Dwellers.h"

class MagmaModel : public BulletModel {
public:
    static std::shared_ptr<MagmaModel> Create() { return std::make_shared<MagmaModel>(); }
    MagmaModel() : BulletModel("MagmaModel") {}

    void SetPos(float x, float y) override;
    void PlayShow() override;
    void Destroy() override {}

private:
    void AddElementCompoent(component::Element& elementC) override;
    void Update(float tick) override;
    void _OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData& data) override;
    const ExplodeData& Lava() const { return Data<element::Explode>().explode; }

    Dwellers _dwellers;
};

// One slash, facing left or right. It hits until its picture or the bullet's life ends, and walls don't stop it.
#pragma once

#include "game/prefab/bullet/model/BulletModel.h"

class ChopModel : public BulletModel {
public:
    static std::shared_ptr<ChopModel> Create() { return std::make_shared<ChopModel>(); }
    ChopModel() : BulletModel("ChopModel") {}

    void SetStart(float x, float y, float rad);
    void PlayShow() override;
    // Ends the hits; the picture plays on.
    void PlayOut() override;
    void Destroy() override { BaseElement::Destroy(); }

private:
    void AddElementCompoent(component::Element& elementC) override;
    void _OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData& data) override;

    std::shared_ptr<BulletAnim> _anim;
    bool _facesLeft = false;
};

#include "game/prefab/bullet/model/ChopModel.h"

#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"

void ChopModel::AddElementCompoent(component::Element&) {
    const auto& data = Data<element::Chop>();
    const Filter filter = BulletFilter(Walls::Passed);
    if (data.polygon.empty()) {
        AddBody(filter, std::nullopt, data.size, {});
    } else {
        AddBody().AddPolygonBody(filter.category, filter.mask, data.polygon);
    }
    GrowBodies(data.bodyScale);
}

void ChopModel::SetStart(float x, float y, float rad) {
    GetPos().Set({x, y});
    Prefab().setPosition({x, y});
    Prefab().setZ(TopZ);
    SetBodyPos({x, y});
    SetBodyRotation(RotationOf(rad));
    _facesLeft = std::cos(rad) <= 0;
    if (_anim) _anim->setFlippedX(_facesLeft);

    // The offset is along the map's axes, like the picture, though the body has turned.
    Vec2 offset = Data<element::Chop>().offset;
    if (_facesLeft) offset.x = -offset.x;
    for (const auto& body : Bodies()) body->SetPositionOffset(offset.rotated(-rad));
}

void ChopModel::PlayShow() {
    _anim = Show(TakeFlyBullet(Data<element::Chop>().id));
    if (_anim) _anim->setFlippedX(_facesLeft);
    FinishWith(_anim.get());
    PlayShowEndCallBack();
}

void ChopModel::PlayOut() { _anim && _anim->Ends() ? Halt() : Finish(); }

void ChopModel::_OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData& data) {
    if (other.GetCategory() != BodyCategoryTypes::Wall) BulletModel::_OnContact(type, other, data);
}

#include "game/prefab/bullet/model/BulletModelA.h"

#include "game/prefab/bullet/BaseBulletPrefab.h"

void BulletModelA::AddElementCompoent(component::Element&) {
    const auto& data = Data<element::Bullet>();
    addFlyingBody(data.bitmaskType, data.r, data.size, data.offset);
    GrowBodies(data.bodyScale);
    Prefab().setZ(TopZ);
}

void BulletModelA::SetPos(float x, float y) {
    GetPos().Set({x, y});
    Prefab().setPosition({x, y});
    SetBodyPos({x, y});
}

void BulletModelA::SetRad(float rad) {
    Owner().Get<component::Move>()->rad = rad;
    const float rotation = RotationOf(rad);
    if (rotation == Prefab().rotation()) return;
    Prefab().setRotation(rotation);
    SetBodyRotation(rotation);
}

void BulletModelA::PlayShow() {
    if (BulletComponent().visible) Show(TakeFlyBullet(Data<element::Bullet>().id));
    PlayShowEndCallBack();
}

void BulletModelA::Update(float) {
    SetRad(Owner().Get<component::Move>()->rad);
    SetPos(GetPos().x, GetPos().y);
}

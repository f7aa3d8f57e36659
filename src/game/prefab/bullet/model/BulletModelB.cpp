#include "game/prefab/bullet/model/BulletModelB.h"

#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/utility/SceneRoots.h"

namespace {
constexpr float HeightAboveFeet = 15;
}

void BulletModelB::AddElementCompoent(component::Element&) {
    const auto& data = Data<element::BulletB>();
    addFlyingBody(data.bitmaskType, std::nullopt, data.size, data.offset);
}

void BulletModelB::SetPos(float x, float y) {
    GetPos().Set({x, y});
    Prefab().setPosition({x, y});
    Prefab().setZ(G_Utility::GetZorder(y - HeightAboveFeet));
    SetBodyPos({x, y});
}

void BulletModelB::SetRad(float rad) {
    Owner().Get<component::Move>()->rad = rad;
    Face();
}

void BulletModelB::PlayShow() {
    _anim = Show(TakeFlyBullet(Data<element::BulletB>().id));
    Face();
    PlayShowEndCallBack();
}

void BulletModelB::Update(float) {
    Face();
    SetPos(GetPos().x, GetPos().y);
}

// These looks are drawn facing left.
void BulletModelB::Face() {
    if (_anim) _anim->setFlippedX(std::cos(Owner().Get<component::Move>()->rad) > 0);
}

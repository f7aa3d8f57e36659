#include "game/prefab/bullet/model/MagmaModel.h"

#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

void MagmaModel::AddElementCompoent(component::Element&) {
    AddBody(BulletFilter(Walls::Passed), Lava().r, Lava().size, Lava().offset);
}

// The bullet keeps its low z, so that the lava is drawn under the brawlers who stand in it.
void MagmaModel::SetPos(float x, float y) {
    SetBodyPos({x, y});
    setZ(TopZ);
}

void MagmaModel::PlayShow() {
    const int id = Lava().id.value_or(0);
    BulletAudioEffectFactory::PlayExplosion(id);
    Show(TakeExposionBullet(id));
    PlayShowEndCallBack();
}

void MagmaModel::Update(float) {
    if (IsStart()) _dwellers.Update(Lava().spaceDt, [this](const auto& dweller) { Record(*dweller.body); });
}

void MagmaModel::_OnContact(BodyDefined::CollisionTypes type, Body& other, const ContactData&) {
    _dwellers.OnContact(type, other, Lava().spaceDt);
}

#include "game/prefab/bullet/model/ExplodeModel.h"

#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"

void ExplodeModel::AddElementCompoent(component::Element&) {
    const ExplodeData& data = Data<element::Explode>().explode;
    AddBody(BulletFilter(Walls::Passed), data.r, data.size, data.offset);
}

void ExplodeModel::SetPos(float x, float y) {
    SetBodyPos({x, y});
    Prefab().setZ(TopZ);
}

void ExplodeModel::PlayShow() {
    const auto anim = Show(TakeExposionBullet(Data<element::Explode>().explode.id.value_or(0)));
    if (anim) anim->setVisible(BulletComponent().visible);
    FinishWith(anim.get());
    PlayShowEndCallBack();
}

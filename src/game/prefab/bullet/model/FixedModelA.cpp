#include "game/prefab/bullet/model/FixedModelA.h"

#include "game/esc/components/Timers.h"
#include "game/prefab/bullet/BaseBulletPrefab.h"
#include "game/prefab/bullet/anim/BulletAnim.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/utility/SceneRoots.h"

void FixedModelA::AddElementCompoent(component::Element&) {
    const auto& data = Data<element::FixedBullet>();
    setPosition(GetPos().Get());
    if (!BulletComponent().contactInfo) return;
    AddBody(BulletFilter(WallsOf(data.bitmaskType)), data.r, std::nullopt, data.offset);
    SetBodyPos(GetPos().Get());
}

void FixedModelA::PlayShow() {
    const auto& data = Data<element::FixedBullet>();
    if (data.bodyDelay > 0) {
        AddComponent<component::Delay>(data.bodyDelay, [this] { BodyEnable(); });
    } else {
        BodyEnable();
    }
    Prefab().PlayShowEndCallBack();
    ShowBlast(data);
}

void FixedModelA::ShowBlast(const element::FixedBullet& data) {
    const auto anim = TakeFlyBullet(data.id);
    if (!anim) return;
    anim->Play();
    anim->AutoRemove();
    anim->setScale(data.scale);
    anim->setPosition(GetPos().Get());
    G_Utility::AddPrefabToRoot(anim, TopZ);
    if (!anim->Ends()) _endlessAnim = anim;
    BulletAudioEffectFactory::PlayExplosion(data.id);
}

void FixedModelA::_OnExit() {
    BulletModel::_OnExit();
    if (_endlessAnim) _endlessAnim->Destory();
}

#include "game/prefab/bullet/BulletPrefab.h"

#include "game/prefab/bullet/model/BulletModel.h"

void BulletPrefab::SetLauncher(component::Launcher& launcherC) {
    BaseBulletPrefab::SetLauncher(launcherC);
    auto& moveC = AddComponent<component::Move>();
    moveC.speed = G_Utility::ParseRandom(launcherC.data->speed);
    AddComponents();
    const float range = G_Utility::ParseRandom(launcherC.range ? *launcherC.range : launcherC.data->range);
    if (range > 0) {
        auto& rangeC = AddComponent<component::OutRange>();
        rangeC.range = range;
        rangeC.callFunc = [this] { _OnOut(); };
        SetRange(range);
    }
    AddElements(G_ELEMENT_TYPES::Bullet);
    moveC.Disable();
    HoldLifeUntilShown();
    StartShow();
    if (auto* revertC = GetComponent<component::RevertLine>()) revertC->callFunc = [this](::Entity&) { _OnOut(); };
}

void BulletPrefab::SetStart(float x, float y, float rad) {
    if (!Model()) return;
    const Vec2 start = Model()->ReachFromShooter({x, y});
    SetStartPoint(start.x, start.y);
    BaseBulletPrefab::SetStart(start.x, start.y, rad);
}

void BulletPrefab::PlayShowEndCallBack() {
    BaseBulletPrefab::PlayShowEndCallBack();
    GetComponent<component::Move>()->Enable();
}

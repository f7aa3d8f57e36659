#include "game/prefab/bullet/FixedBulletPrefab.h"

#include "game/utility/SceneRoots.h"

void FixedBulletPrefab::SetLauncher(component::Launcher& launcherC) {
    BaseBulletPrefab::SetLauncher(launcherC);
    AddComponents();
    AddElements(G_ELEMENT_TYPES::FixedBullet);
    HoldLifeUntilShown();
    StartShow();
}

void FixedBulletPrefab::SetStartPoint(float x, float y) {
    BaseBulletPrefab::SetStartPoint(x, y);
    PointC().Set({x, y});
    setZ(G_Utility::GetZorder(y));
}

void FixedBulletPrefab::SetEndPoint(float x, float y) {
    _endPoint = Vec2{x, y};
    PointC().Set({x, y});
}

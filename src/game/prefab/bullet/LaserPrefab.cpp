#include "game/prefab/bullet/LaserPrefab.h"

void LaserPrefab::SetLauncher(component::Launcher& launcherC) {
    BaseBulletPrefab::SetLauncher(launcherC);
    AddComponents();
    AddElements(G_ELEMENT_TYPES::Laser);
    HoldLifeUntilShown();
    StartShow();
}

void LaserPrefab::SetPos(float x, float y) {
    MoveTo({x, y});
    SetStart(x, y, 0);
}

#include "game/prefab/bullet/ExplodePrefab.h"

void ExplodePrefab::SetLauncher(component::Launcher& launcherC) {
    BaseBulletPrefab::SetLauncher(launcherC);
    AddComponents();
    AddElements(G_ELEMENT_TYPES::Explode);
    DelayFinish();
}

void ExplodePrefab::SetStart(float x, float y, float) {
    MoveTo({x, y});
    BaseBulletPrefab::SetStart(x, y, 0);
}

#include "game/prefab/bullet/SectorBulletPrefab.h"

#include "game/prefab/bullet/model/SectorBulletModel.h"

void SectorBulletPrefab::SetLauncher(component::Launcher& launcherC) {
    BaseBulletPrefab::SetLauncher(launcherC);
    AddComponents();
    AddElements(G_ELEMENT_TYPES::SectorBullet);
    StartShow();
}

void SectorBulletPrefab::SetStart(float x, float y, float rad) {
    MoveTo({x, y});
    SetStartPoint(x, y);
    auto* model = dynamic_cast<SectorBulletModel*>(Model());
    if (!model) return;
    setRotation(RotationOf(rad) - model->Angle() / 2);
    model->SetStart(x, y, RotationOf(rad));
}

void SectorBulletPrefab::_AddExplode(const ExplodeData& explode, const std::optional<ContactData>& contactData) {
    if (contactData) PlaceExplosion(explode, contactData->point, true);
}

#include "game/prefab/bullet/ChopPrefab.h"

#include "game/esc/G_ComponentFactory.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/bullet/model/ChopModel.h"

void ChopPrefab::SetLauncher(component::Launcher& launcherC) {
    BaseBulletPrefab::SetLauncher(launcherC);
    AddComponent<component::Through>();
    G_ComponentFactory::AddComponentArrayByData(launcherC.data->componentArray, Entity());
    AddElements(G_ELEMENT_TYPES::Chop, launcherC.data->elementArray);
    HoldLifeUntilShown();
    StartShow();
}

void ChopPrefab::SetStart(float x, float y, float rad) {
    if (auto* model = dynamic_cast<ChopModel*>(Model())) model->SetStart(x, y, rad);
    G_SlotUtility::EachStart(*GetComponent<component::Slot>());
}

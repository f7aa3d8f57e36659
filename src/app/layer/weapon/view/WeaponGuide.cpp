#include "app/layer/weapon/view/WeaponGuide.h"

#include "app/layer/guide/GuideManager.h"

void AdvanceWeaponGuide() {
    if (!GuideManager::IsGuideWeapon()) return;
    GuideManager::NextStep();
    GuideManager::Play();
}

#include "game/prefab/launcher/GunPrefab.h"

#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/launcher/GunSkin.h"

namespace {
constexpr int HighHandedHero = 4;
constexpr float HighHandRise = 10;
} // namespace

void GunPrefab::AddElementCompoent(component::Element& elementC) {
    BaseLauncherPrefab::AddElementCompoent(elementC);
    if (Brawler().HeroId() == HighHandedHero) Skin().setY(Skin().position().y + HighHandRise);
}

// A click may both aim and fire between two updates.
void GunPrefab::_OnAttack() {
    if (HandTarget()) AimAtTarget();
    BaseLauncherPrefab::_OnAttack();
}

#include "game/prefab/launcher/MainGunPrefab.h"

#include "game/esc/components/Brawler.h"
#include "game/esc/components/Movement.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/launcher/GunSkin.h"

namespace {
constexpr Vec2 Hand{-5, 42};
}

MainGunPrefab::MainGunPrefab(const element::MainGun& data)
    : BaseElement("MainGunPrefab"), _skin(addChild(std::make_shared<GunSkin>(data.id), Hand)) {
    _skin->Wear(data.skin);
}

void MainGunPrefab::OnUpdate(float, float) {
    BrawlerData& brawler = *Owner().Get<component::Brawler>()->data;
    if (brawler.HasState(AllStateIndex::Dance)) {
        SwitchTo(StateIndex::Hide);
    } else if (brawler.HasState(AllStateIndex::Await) || brawler.HasState(AllStateIndex::Move)) {
        SwitchTo(StateIndex::Normal);
    }

    const float rad = Owner().Get<component::Move>()->rad;
    if (HasState(StateIndex::Shooting) || !_skin->TurnTo(rad)) return;
    std::cos(rad) > 0 ? brawler.SetRight() : brawler.SetLeft();
}

void MainGunPrefab::SwitchTo(StateIndex index) {
    if (HasState(index)) return;
    CleanAllState();
    SetState(index);
    _skin->setVisible(index == StateIndex::Normal);
}

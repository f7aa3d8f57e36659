#include "game/ui/game/ACECountDown.h"

#include "engine/Log.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/data/BrawlerData.h"

namespace {
bool isAnyPlayerAlive() {
    for (const auto& brawler : EntityManager::GetComponentArray<component::Brawler>()) {
        if (brawler.data && brawler.data->Id() > 0 && !brawler.data->IsDead()) return true;
    }
    return false;
}
} // namespace

ACECountDown::ACECountDown(int time) : _secondsLeft(time - 1) {
    _Show();
    every(1, [this] { _Tick(); });
}

void ACECountDown::_Tick() {
    if (--_secondsLeft < 0 || isAnyPlayerAlive()) return removeFromParent();
    _Show();
}

void ACECountDown::_Show() { setPicture(fmt::format("#game_countdown_{}.png", _secondsLeft)); }

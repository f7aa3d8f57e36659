#include "game/prefab/brawler/growup/BrawlerGUTony.h"

#include "game/tables/GameData.h"

namespace {
constexpr float TonySpread = 30;
constexpr int HotWindBuff = 5000045, ColdWindBuff = 5000046, ElectricWindBuff = 5000047;
constexpr int WindChance = 20;
constexpr int BuffHit = 1;
constexpr int TonyNormal = 95, TonyRed = 96;
} // namespace

void BrawlerGUTony::Up(const GrowData* record) {
    if (!_Add(record)) return;
    switch (record->type) {
        case GrowTypes::Spread:
            return _UpSpreadRad(TonySpread, 1);
        case GrowTypes::Range:
            return _UpRange(1.25f);
        case GrowTypes::HotWind:
            return _UpWind(HotWindBuff);
        case GrowTypes::ColdWind:
            return _UpWind(ColdWindBuff);
        case GrowTypes::ElectricWind:
            return _UpWind(ElectricWindBuff);
        default:
            return _LogUnhandled(*record);
    }
}

void BrawlerGUTony::InRed() {
    _isRed = true;
    _SetColor(TonyRed);
}

void BrawlerGUTony::OutRed() {
    _isRed = false;
    _SetColor(TonyNormal);
}

void BrawlerGUTony::AddSpreadRad() {
    ++_wolves;
    _UpSpreadRad(TonySpread, 1);
}

void BrawlerGUTony::RemoveSpreadRad() {
    --_wolves;
    _RemoveSpreadRad(TonySpread, 1);
}

void BrawlerGUTony::_Reset() {
    BrawlerGrowUp::_Reset();
    for (int i = 0; i < _wolves; ++i) _UpSpreadRad(TonySpread, 1);
    if (_isRed) InRed();
}

void BrawlerGUTony::_UpWind(int buffId) {
    auto* launcherC = _GetLauncherC<component::Launcher>();
    if (!launcherC) return;
    std::vector<HitBuffs::Entry>& list = launcherC->buffType.list;
    if (list.empty()) list.emplace_back(); // the plain hit
    const auto wind = std::ranges::find(list, buffId, &HitBuffs::Entry::id);
    if (wind != list.end()) {
        wind->probability += WindChance;
    } else {
        list.push_back({.id = buffId, .hitType = BuffHit, .probability = WindChance});
    }
}

#include "game/prefab/brawler/growup/BrawlerGUWitch.h"

#include "game/tables/GameData.h"

namespace {
constexpr float WitchSpread = 25;
constexpr float WolfDegrees = 30;
constexpr int FarDamageBuff = 5000038;
constexpr int WitchNormal = 16, WitchRed = 97;
} // namespace

BrawlerGUWitch::BrawlerGUWitch() { _damage = {.left = 0.25f, .add = 0.25f, .id = FarDamageBuff}; }

void BrawlerGUWitch::Up(const GrowData* record) {
    if (!_Add(record)) return;
    switch (record->type) {
        case GrowTypes::FarBuff:
            _damage.id = record->id;
            if (!_HasDamageArea()) _AddDamageArea(_damage.left, 0, record->id);
            return;
        case GrowTypes::Spread:
            return _UpSpreadRad(WitchSpread, 1);
        case GrowTypes::Range:
            return _UpRange(0.25f);
        case GrowTypes::FarDamage:
            return _UpDamageAreaFromTail();
        case GrowTypes::PoisonFog:
            if (!_HasDamageArea()) _AddDamageArea(_damage.left, 0, 0);
            return;
        default:
            return _LogUnhandled(*record);
    }
}

void BrawlerGUWitch::InRed() {
    _isRed = true;
    _SetModel(WitchRed);
}

void BrawlerGUWitch::OutRed() {
    _isRed = false;
    _SetModel(WitchNormal);
}

void BrawlerGUWitch::AddWolf() {
    ++_wolves;
    _UpSpreadRad(WolfDegrees, 1);
}

void BrawlerGUWitch::RemoveWolf() {
    --_wolves;
    _RemoveSpreadRad(WolfDegrees, 1);
}

void BrawlerGUWitch::_Reset() {
    BrawlerGrowUp::_Reset();
    _damage.id = FarDamageBuff;
    for (int i = 0; i < _wolves; ++i) _UpSpreadRad(WolfDegrees, 1);
    if (_isRed) InRed();
}

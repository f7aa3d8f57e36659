#include "game/prefab/brawler/growup/BrawlerGUOnePunch.h"

#include "game/tables/GameData.h"

namespace {
constexpr float RadiusStep = 0.25f;
constexpr float SectorDegrees = 15;
constexpr int Normal = 98, Yellow = 20, Red = 21;
} // namespace

BrawlerGUOnePunch::BrawlerGUOnePunch() { _damage = {.right = 0.5f, .add = 0.25f, .id = 5000036}; }

void BrawlerGUOnePunch::Up(const GrowData* record) {
    if (!_Add(record)) return;
    switch (record->type) {
        case GrowTypes::NearDamage:
        case GrowTypes::NearDamageB:
            return _UpDamageAreaFromHead();
        case GrowTypes::WidePunch:
            return _UpSector();
        case GrowTypes::Range:
            return _UpRadius(1);
        case GrowTypes::PunchWall:
            _isWall = true;
            return;
        default:
            return _LogUnhandled(*record);
    }
}

void BrawlerGUOnePunch::InRed() {
    _isRed = true;
    _UpdateColor();
}

void BrawlerGUOnePunch::OutRed() {
    _isRed = false;
    _UpdateColor();
}

void BrawlerGUOnePunch::AddRange() {
    ++_wolves;
    _UpRadius(1);
}

void BrawlerGUOnePunch::RemoveRange() {
    --_wolves;
    _UpRadius(-1);
}

void BrawlerGUOnePunch::InYellow() {
    if (_isWall) _SetWall(true);
    _isYellow = true;
    _UpdateColor();
}

void BrawlerGUOnePunch::OutYellow() {
    if (_isWall) _SetWall(false);
    _isYellow = false;
    _UpdateColor();
}

void BrawlerGUOnePunch::_Reset() {
    BrawlerGrowUp::_Reset();
    if (_wolves > 0) _UpRadius(_wolves);
    if (_isWallUp) _SetWall(true);
    if (_isRed || _isYellow) _UpdateColor();
}

element::SectorBullet* BrawlerGUOnePunch::_Punch() {
    ElementData* bullet = _SkillBullet();
    return bullet ? bullet->Edit<element::SectorBullet>() : nullptr;
}

void BrawlerGUOnePunch::_UpRadius(int steps) {
    if (auto* punch = _Punch()) {
        punch->radius += _BaseBullet()->As<element::SectorBullet>()->radius * RadiusStep * static_cast<float>(steps);
    }
}

void BrawlerGUOnePunch::_UpSector() {
    auto* sectorC = _GetLauncherC<component::SectorSpreadLauncher>();
    if (!sectorC) return;
    ++sectorC->number;
    sectorC->rad += toRadians(SectorDegrees);
    sectorC->offsetRad = _TurnOf(sectorC->number, sectorC->rad / static_cast<float>(sectorC->number));
}

void BrawlerGUOnePunch::_SetWall(bool wall) {
    _isWallUp = wall;
    if (auto* punch = _Punch()) punch->wall = wall;
}

void BrawlerGUOnePunch::_UpdateColor() {
    const int plain = _isYellow ? Yellow : Normal;
    _SetColor(_isRed ? Red : plain, {.out = false});
}

#include "game/prefab/brawler/growup/BrawlerGURed.h"

#include "game/tables/GameData.h"

namespace {
constexpr float SlantLeft = 0.122f * Pi;
constexpr float SlantRight = 1.878f * Pi;
constexpr float LineSpace = 25;
constexpr float EjectionRange = 500;
constexpr int PlainShot = 5, RedShot = 88, BigShot = 89, BigRedShot = 90;
} // namespace

void BrawlerGURed::Up(const GrowData* record) {
    if (!_Add(record)) return;
    switch (record->type) {
        case GrowTypes::FrontBullet:
            return _AddLine(0);
        case GrowTypes::SlantedBullets:
            _AddLine(SlantLeft);
            return _AddLine(SlantRight);
        case GrowTypes::Through:
            return _bulletGrowUp.push_back({.type = G_COMPONENT_TYPES::THROUGH});
        case GrowTypes::Ejection:
            return _bulletGrowUp.push_back({.type = G_COMPONENT_TYPES::EJECTION, .range = EjectionRange});
        default:
            return _LogUnhandled(*record);
    }
}

void BrawlerGURed::InRed() {
    _isRed = true;
    _UpdateColor();
}

void BrawlerGURed::OutRed() {
    _isRed = false;
    _UpdateColor();
}

void BrawlerGURed::InBig() {
    _isBig = true;
    _UpdateColor();
}

void BrawlerGURed::OutBig() {
    _isBig = false;
    _UpdateColor();
}

void BrawlerGURed::_Reset() {
    BrawlerGrowUp::_Reset();
    _ResetLineLauncher();
    if (_isRed || _isBig) _UpdateColor();
}

void BrawlerGURed::_AddLine(float rad) {
    auto* lineC = _GetLauncherC<component::LineLauncher>();
    if (!lineC) return;
    const auto line = std::ranges::find(lineC->lineArray, rad, &LauncherLine::rad);
    if (line != lineC->lineArray.end()) {
        ++line->lineCount;
    } else {
        lineC->lineArray.push_back({.space = LineSpace, .lineCount = 1, .rad = rad});
    }
}

void BrawlerGURed::_UpdateColor() {
    if (_isBig) {
        _SetColor(_isRed ? BigRedShot : BigShot);
    } else {
        _SetColor(_isRed ? RedShot : PlainShot);
    }
}

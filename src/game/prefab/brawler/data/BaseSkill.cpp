#include "game/prefab/brawler/data/BaseSkill.h"

#include <cmath>

#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "game/prefab/brawler/data/BrawlerData.h"

BaseSkill::BaseSkill(std::string_view label, BrawlerData& brawler) : BaseSkill(label, brawler, {}) {}

BaseSkill::BaseSkill(std::string_view label, BrawlerData& brawler, const Traits& traits)
    : _brawler(brawler), _label(label), _traits(traits) {}

const BuffDefinition* BaseSkill::GetBuff() const { return G_Utility::GetBuff(Id()); }

float BaseSkill::_CDOf(int buffId) const {
    const BuffDefinition* buff = G_Utility::GetBuff(buffId);
    return buff ? buff->cd * _brawler.SkillCDSpeed() : 0;
}

void BaseSkill::SetWorldSightPoint(float x, float y) { _worldSight = {std::floor(x), std::floor(y)}; }

float BaseSkill::LeftPowerCD() const { return _brawler.LeftSkillPowerCD(); }

void BaseSkill::SendReleaseMsg() const {
    SendCG_USE_HERO_SKILL({.effctPartner = _gainBrawler != 0, .x = _worldSight.x, .y = _worldSight.y});
}

void BaseSkill::Release(Vec2 target) {
    _target = target;
    _running = true;
    _brawler.SetState(AllStateIndex::ReleaseSkill, true);
}

void BaseSkill::_PushBuff() {
    if (const auto buff = _brawler.PushBuff(GetBuff())) buff->AddCallFunc([this] { _OnFinish(); });
}

void BaseSkill::_OnFinish() {
    _running = false;
    _brawler.CleanState(AllStateIndex::ReleaseSkill);
}

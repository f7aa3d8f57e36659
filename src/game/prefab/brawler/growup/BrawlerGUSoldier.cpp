#include "game/prefab/brawler/growup/BrawlerGUSoldier.h"

#include "engine/Log.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/data/HeroSkills.h"
#include "game/tables/GameData.h"

namespace {
constexpr size_t BlastAndGrenade = 2; // the elements of a throw
constexpr float BlastStep = 0.25f;
constexpr float WolfEndFactor = 0.8f;
constexpr int FollowUpLauncher = 13;
constexpr int FollowUpChance = 10;
constexpr int SoldierNormal = 86, SoldierRed = 91, SkillNormal = 92, SkillRed = 93;
constexpr ExplodeData NoExplosion{.out = true, .probability = 0, .next = 0, .nextProbability = 0};
} // namespace

void BrawlerGUSoldier::Up(const GrowData* record) {
    if (!_Add(record)) return;
    switch (record->type) {
        case GrowTypes::BurningBlast:
            return _UpBurning();
        case GrowTypes::SplitBlast:
            return _UpSplit();
        case GrowTypes::LargeBlast:
            return _ResizeBlast(1, BlastStep);
        case GrowTypes::FollowUpBlast:
            return _UpFollowUp();
        default:
            return _LogUnhandled(*record);
    }
}

void BrawlerGUSoldier::InRed() { _SetRed(true); }

void BrawlerGUSoldier::OutRed() { _SetRed(false); }

void BrawlerGUSoldier::AddWolf() {
    ++_wolves;
    _ResizeBlast(1, BlastStep);
}

void BrawlerGUSoldier::RemoveWolf() {
    --_wolves;
    _ResizeBlast(WolfEndFactor, 0);
}

void BrawlerGUSoldier::_Reset() {
    BrawlerGrowUp::_Reset();
    for (int i = 0; i < _wolves; ++i) _ResizeBlast(1, BlastStep);
    if (_isRed) InRed();
}

void BrawlerGUSoldier::_ResizeBlast(float factor, float baseShare) {
    ElementData* bullet = _SkillBullet(BlastAndGrenade);
    auto* blast = bullet ? bullet->Edit<element::FixedBullet>() : nullptr;
    if (!blast) return;
    const float base = _BaseBullet()->As<element::FixedBullet>()->r;
    if (base <= 0) return;
    blast->r = blast->r * factor + base * baseShare;
    blast->scale = blast->r / base;
}

void BrawlerGUSoldier::_UpBurning() {
    ExplodeData* explode = _GrowExplode(NoExplosion);
    if (!explode) return;
    explode->probability = 10;
    explode->model = ExplodeData::Magma;
    explode->id = 94;
    explode->r = 75;
    explode->spaceDt = 80;
    explode->duration = 90;
    explode->hitType = 1;
}

void BrawlerGUSoldier::_UpSplit() {
    auto* fixedC = _GetLauncherC<component::FixedLauncher>();
    if (!fixedC) return;
    ++fixedC->spreadCount;
    logInfo("[BrawlerGUSoldier] {} grenades a throw", fixedC->spreadCount);
}

void BrawlerGUSoldier::_UpFollowUp() {
    ExplodeData* explode = _GrowExplode(NoExplosion);
    if (!explode) return;
    explode->next = FollowUpLauncher;
    explode->nextProbability = explode->nextProbability.value_or(0) + FollowUpChance;
}

void BrawlerGUSoldier::_SetRed(bool red) {
    _isRed = red;
    _SetModel(red ? SoldierRed : SoldierNormal, BlastAndGrenade);
    if (auto* skill = dynamic_cast<InfantrySkill*>(&_brawler->GetSkill()))
        skill->SetModelId(red ? SkillRed : SkillNormal);
}

#include "game/prefab/brawler/data/HeroSkills.h"

#include "app/utility/Sound.h"
#include "game/esc/G_LauncherModule.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/tables/GameData.h"

namespace {
constexpr std::string_view ReleaseSound = "music/btn_skill_release.wav";
constexpr int GrenadePauseBuff = 700029;
} // namespace

AdmonitionSkill::AdmonitionSkill(BrawlerData& brawler)
    : BaseSkill("AdmonitionSkill", brawler, {.buffId = 700026, .gainTeam = true}) {}

void AdmonitionSkill::Release(Vec2 target) {
    BaseSkill::Release(target);
    playEffect(ReleaseSound);
}

BarberSkill::BarberSkill(BrawlerData& brawler)
    : BaseSkill("BarberSkill", brawler, {.buffId = 1000201, .rangeRadius = 200}) {}

void BarberSkill::Release(Vec2 /*target*/) {
    BaseSkill::Release({});
    playEffect("music/bullet/Tony_Ability_attack.mp3");
    _PushBuff();
}

WitchSkill::WitchSkill(BrawlerData& brawler) : BaseSkill("WitchSkill", brawler, {.buffId = 700027, .gainTeam = true}) {}

void WitchSkill::Release(Vec2 target) {
    BaseSkill::Release(target);
    playEffect(ReleaseSound);
}

OnePunchSkill::OnePunchSkill(BrawlerData& brawler) : BaseSkill("OnePunchSkill", brawler, {.buffId = 1000401}) {}

void OnePunchSkill::Release(Vec2 /*target*/) {
    BaseSkill::Release({});
    playEffect(ReleaseSound);
    _PushBuff();
}

InfantrySkill::InfantrySkill(BrawlerData& brawler)
    : BaseSkill("InfantrySkill", brawler, {.buffId = 1000601, .rangeRadius = 300, .sightRadius = 150}) {
    SetPower(brawler.LeftSkillPower());
    if (const BuffDefinition* charges = G_Utility::GetBuff(ChargesBuffId)) {
        _maxPower = charges->stack;
        _powerCD = _CDOf(ChargesBuffId);
    }
    if (const ::LauncherData* launcher = G_LauncherModule::Get(LauncherId())) _launcherData = *launcher;
}

float InfantrySkill::CD() const { return _CDOf(GrenadePauseBuff); }

void InfantrySkill::Release(Vec2 target) {
    _target = target;
    _brawler.PushTempState(AllStateIndex::ReleaseSkill);
    _OnFinish();
    playEffect("music/bullet/Infantry_Ability_attack.mp3");
}

void InfantrySkill::SetModelId(int id) {
    if (!_launcherData || _launcherData->data->elementArray.empty()) return;
    auto data = std::make_shared<BulletData>(*_launcherData->data);
    if (auto* blast = data->elementArray.front().Edit<element::FixedBullet>()) blast->id = id;
    _launcherData->data = std::move(data);
}

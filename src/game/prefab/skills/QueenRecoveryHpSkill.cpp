#include "game/prefab/skills/QueenRecoveryHpSkill.h"

#include "app/utility/Sound.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/model/BrawlerBaseModel.h"

bool QueenRecoveryHpSkill::_OnPlay() {
    Owner().Get<component::Move>()->Disable();
    _PlayLoop("attack_3");
    playEffect("music/skill/skill_show_26.wav");
    after(_Skill().delay, [this] { _OnFinish(); });
    return true;
}

void QueenRecoveryHpSkill::_OnFinish() {
    if (_Monster().IsDead()) return;
    Owner().Get<component::Move>()->Enable();
    if (BrawlerBaseModel* skin = _Skin()) skin->SetupPose();
    _EndRelease();
}

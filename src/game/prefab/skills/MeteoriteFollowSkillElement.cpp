#include "game/prefab/skills/MeteoriteFollowSkillElement.h"

#include "engine/Log.h"
#include "game/GameObject.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

namespace {
constexpr int MeteoriteSound = 32;
}

bool MeteoriteFollowSkillElement::_OnPlay() {
    if (!_PlayAttack("attack")) return false;
    BulletAudioEffectFactory::PlayEffect(MeteoriteSound);
    _BeginStrikes(_Skill().delay, _Skill().times, _Skill().spaceTime);
    return true;
}

void MeteoriteFollowSkillElement::_OnLauncher() {
    const int64_t targetId = _Monster().AttackTarget();
    const GameObject* game = GameObject::Current();
    const ::Entity* target =
        targetId != 0 && game && game->HasBrawler(targetId) ? EntityManager::GetBrawlerEntity(targetId) : nullptr;
    if (target) {
        _AddLauncher(target->Get<component::Point>()->Get());
    } else {
        logInfo("[MeteoriteFollowSkillElement] targetPrefab == nil");
        _StopStrikes();
    }
}

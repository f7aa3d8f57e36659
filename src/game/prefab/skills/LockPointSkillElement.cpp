#include "game/prefab/skills/LockPointSkillElement.h"

#include "engine/Actions.h"
#include "game/esc/G_LauncherModule.h"
#include "game/esc/components/Brawler.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/model/WarnMarks.h"

namespace {

constexpr float LyingTime = 10; // longer than any shot lies

// The components of a shot that flies for `flight` seconds, and explodes `rest` seconds later.
ComponentArray stopAndExplode(float speed, float flight, float rest) {
    return {{.type = G_COMPONENT_TYPES::UNIFORM_SPEED,
             .stages = {{.v = speed, .duration = flight}, {.v = 0, .duration = LyingTime}}},
            {.type = G_COMPONENT_TYPES::DURATION_DESTORY, .duration = static_cast<int>((flight + rest) * 60)}};
}

// Marks where the blast is expected. The mark ends with the shot, even if that explodes somewhere else.
void markBlast(component::Launcher& launcherC, Vec2 at, float seconds) {
    const auto& blast = launcherC.data->explode;
    if (!blast || !blast->r) return;
    const auto mark = WarnMarks::Circle(*blast->r, seconds);
    mark->runAction(Actions::sequence({Actions::delay(seconds), Actions::removeSelf()}));
    WarnMarks::AddToGround(mark, at);
    launcherC.removeBulletCallFunc = [mark](BaseBulletPrefab&) { mark->removeFromParent(); };
}

} // namespace

bool LockPointSkillElement::_OnPlay() {
    if (!_PlayAttack("attack")) return false;
    _BeginStrikes(_Skill().startDelay, _Skill().times, _Skill().spaceDelay);
    return true;
}

void LockPointSkillElement::_OnLauncher() {
    const std::optional<float> way = _TargetRad(_Skill().offset);
    if (!way) return _StopStrikes();
    const Vec2 offset = _Face(*way, _Skill().offset);
    const auto aim =
        G_LauncherModule::FindAttackTargetRad(*Owner().Get<component::Brawler>(), _Monster().AttackTarget(), offset);

    component::Launcher& launcherC = _AddLauncher(_MonsterPoint());
    launcherC.offset = offset;
    launcherC.rad = aim->rad;
    const auto shot = std::make_shared<BulletData>(*launcherC.data);
    const float flight = aim->distance / shot->speed.number;
    shot->componentArray = stopAndExplode(shot->speed.number, flight, _Skill().explodeDelay);
    launcherC.data = shot;
    markBlast(launcherC, _MonsterPoint() + offset + Vec2::fromAngle(aim->rad) * aim->distance,
              flight + _Skill().explodeDelay);
    BulletAudioEffectFactory::PlayLaunchByData(launcherC);
}

#include "game/esc/system/ShowMonsterSystem.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "game/GameObject.h"
#include "game/esc/EntityManager.h"

namespace {
constexpr float RepeatTime = 0.5f;
}

ShowMonsterSystem::ShowMonsterSystem() : BaseSystem("ShowMonsterSystem") {
    _events += EventManager::addEventListener<GC_MOVE_TO_GIVEN_AREA>(this, &ShowMonsterSystem::_OnAnswer);
    _events += EventManager::addEventListener<GameLoadNextFinish>([this] { Start(); });
}

void ShowMonsterSystem::OnUpdate(float tick, float) {
    const GameObject* game = GameObject::Current();
    if (!IsEnable() || !game || game->MaxGroup() <= 0) return;
    if (_isStart) return Ask(tick);
    for (const auto& triggerC : EntityManager::GetComponentArray<component::TriggerShowMonster>()) Check(triggerC);
}

void ShowMonsterSystem::Check(const component::TriggerShowMonster& triggerC) {
    const auto* pointC = triggerC.Entity()->Get<component::Point>();
    if (pointC && pointC->y >= TriggerY) _isStart = true;
}

void ShowMonsterSystem::Ask(float tick) {
    if (_timer == 0 || _timer >= RepeatTime) {
        _timer = 0;
        SendCG_MOVE_TO_GIVEN_AREA();
    }
    _timer += tick;
}

void ShowMonsterSystem::_OnAnswer() {
    Stop();
    _timer = 0;
    _isStart = false;
}

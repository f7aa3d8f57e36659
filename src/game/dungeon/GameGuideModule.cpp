#include "game/dungeon/GameGuideModule.h"

#include <utility>

#include "app/manager/EventManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/Node.h"
#include "game/tables/GameData.h"

namespace {
constexpr int FirstEquip = 10011001;
constexpr int DeathThatDrops = 3;

// The step at which a player comes into the room.
int stepBefore(int level) {
    using enum GameGuideModule::Steps;
    return level == 2 ? SecondRoom - 1 : level == 3 ? ThirdRoom - 1 : level == 4 ? LastRoom - 1 : 0;
}
} // namespace

void GameGuideModule::Start(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    if (data.raidsId != GuideIndex) return;
    _isGuide = true;
    _isGod = true;
    logInfo("[GameGuideModule] Start !");
    // A player who has restarted the client comes back into a later room, or into its fight.
    _monsterCount = data.playerInfo.killNum;
    _isFightOn = data.group > 0;
    step.set(stepBefore(data.levelId), true);
}

void GameGuideModule::NextStep() {
    if (!_isGuide) return;
    const int next = Step() + 1;
    if (next == LastRoom) _isGod = false;
    if (next == Over) _isGuide = false;
    step.set(next);
}

void GameGuideModule::OnEnterLevel(int level) {
    if (!_isGuide) return;
    logInfo("[GameGuideModule] 下一关: {}", level);
    NextStep();
    if (std::exchange(_isFightOn, false)) AddMonster();
    // Also ends here, since the steps fall behind when the skill is cast late or never.
    if (level == G_Utility::MapLevelsCount(GuideIndex)) _isGod = false;
}

void GameGuideModule::AddMonster() {
    if (!_isGuide) return;
    logInfo("GameGuideModule:AddMonster() step: {}", Step());
    if (Step() == SecondRoom || Step() == ThirdRoom) NextStep();
}

void GameGuideModule::DeadMonster(std::optional<Vec2> point) {
    if (!_isGuide || !point) return;
    logInfo("self._monsterCount: {}, step: {}", ++_monsterCount, Step());
    if (_monsterCount != DeathThatDrops) return;
    const record::MapItem item{.id = FirstEquip,
                               .x = static_cast<int>(point->x),
                               .y = static_cast<int>(point->y),
                               .number = 1,
                               .level = 1,
                               .showLevel = 1,
                               .itemType = "equip"};
    EventManager::dispatchEvent(GC_ADD_EQUIP{.userId = UserInfo::getUserId(), .items = {item}});
}

void GameGuideModule::OpenDoor() {
    if (Step() != FirstRoom) NextStep();
}

void GameGuideModule::ReceiveSkill() {
    if (_isGuide) step.set(SkillUsed, true);
}

void GameGuideModule::GameOver(GC_PVE_GAME_OVER& data) const {
    if (_isGuide) data.raidsId = GuideIndex + 1;
}

void GameGuideModule::PushSkill(Node* skill) {
    if (_isGuide) _skillButton = skill;
}

std::optional<Vec2> GameGuideModule::DoorPoint() const {
    if (!_door) return std::nullopt;
    return _door->position();
}

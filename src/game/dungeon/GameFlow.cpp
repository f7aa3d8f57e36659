#include "game/dungeon/GameFlow.h"

#include "app/events/GameEvents.h"
#include "app/manager/EventManager.h"
#include "engine/Log.h"
#include "game/dungeon/GameModule.h"
#include "game/prefab/brawler/growup/BrawlerGrowUpModule.h"

// A step is marked before it acts, because its action may report the next one at once.
void GameFlow::CleanTask(Task v, int exp) {
    const int number = static_cast<int>(v);
    if (v != Task::Clean && !_taskArray.contains(static_cast<Task>(number - 1))) {
        return logError("[GameFlow] 异常状态: {}", number);
    }
    _taskArray.insert(v);

    switch (v) {
        case Task::Clean:
            logInfo("[GameFlow] 清场 step1");
            _game.PickUpAllEquips();
            return EventManager::dispatchEvent(GameCleanTask{.taskType = v});
        case Task::PickUpEquip:
            logInfo("[GameFlow] 捡装备完成 step2");
            return _game.PickUpAllExp();
        case Task::PickUpExp:
            logInfo("[GameFlow] 捡经验完成 step3");
            return EventManager::dispatchEvent(GameCleanTask{.taskType = v, .exp = exp});
        case Task::ExpAdd:
            logInfo("[GameFlow] 加经验完成 step4");
            _game.GrowUp().ShowGrowUpDialog();
            return EventManager::dispatchEvent(GameCleanTask{.taskType = v});
        case Task::GrowPopup:
            logInfo("[GameFlow] 能力弹出完成 step5");
            return EventManager::dispatchEvent(GameOpenDoor{});
        case Task::OpenDoor:
            return;
    }
}

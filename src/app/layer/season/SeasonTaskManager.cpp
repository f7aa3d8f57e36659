#include "app/layer/season/SeasonTaskManager.h"

#include "engine/Json.h"
#include "engine/Modules.h"

void SeasonTaskManager::parseGradeInfo(const Json& document) {
    _grade = document["grade"].asInt();
    _tasks.clear();
    for (const Json& task : document["tasks"].items())
        _tasks.push_back({.id = task["id"].asInt(),
                          .doneCount = task["doneCount"].asInt(),
                          .stageCount = task["stageCount"].asInt(),
                          .exp = task["exp"].asInt()});
}

SeasonTaskManager& GetSeasonTaskManager() { return Modules::get<SeasonTaskManager>(); }

// The tasks that bring experience towards the season's next level, with how far the player has come.
#pragma once

#include <vector>

class Json;

class SeasonTaskManager {
public:
    struct Task {
        int id = 0; // the daily task with this id has the same texts and picture
        int doneCount = 0;
        int stageCount = 0;
        int exp = 0;
    };

    // {"grade": 35, "tasks": [{"id": 5, "doneCount": 1, "stageCount": 3, "exp": 200}]}
    void parseGradeInfo(const Json& document);

    // A tier code, as `RankIcon` takes it; 0 before the first document.
    int grade() const { return _grade; }
    const std::vector<Task>& tasks() const { return _tasks; }

private:
    int _grade = 0;
    std::vector<Task> _tasks;
};

SeasonTaskManager& GetSeasonTaskManager();

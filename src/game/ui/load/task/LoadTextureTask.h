// Loads a list of sprite sheets in the background, one after another, and tells its progress on the queue "Load":
//
//     keep(MVC::receive<LoadTextureTask::Complete>(LoadTextureTask::Queue, [this](auto&) { OnFMessage_Complete(); }));
//     _task = LoadTextureTask::Create({"ui_rank", "ui_title"});
//     _task->Start();
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Signal.h"

class LoadTextureTask {
public:
    static constexpr std::string_view Queue = "Load";

    // After each sheet, also one that is missing.
    struct Progress {
        int index = 0;      // from 1
        float progress = 0; // from 0 to 1
    };
    struct Complete {};

    // The names are those of sheets in "plist/". Dropping the task ends it, also from inside one of its messages.
    static std::shared_ptr<LoadTextureTask> Create(std::vector<std::string> sheets);

    explicit LoadTextureTask(std::vector<std::string> sheets);
    ~LoadTextureTask();

    void Start();

private:
    void _LoadNext();
    void _OnLoaded();

    std::vector<std::string> _sheets;
    size_t _loaded = 0;
    Connection _step;
    std::shared_ptr<bool> _alive = std::make_shared<bool>();
};

#include "game/ui/load/task/LoadTextureTask.h"

#include "engine/Pictures.h"
#include "engine/Scheduler.h"
#include "varogame/MVC.h"

std::shared_ptr<LoadTextureTask> LoadTextureTask::Create(std::vector<std::string> sheets) {
    return std::make_shared<LoadTextureTask>(std::move(sheets));
}

LoadTextureTask::LoadTextureTask(std::vector<std::string> sheets) : _sheets(std::move(sheets)) {
    MVC::CreateQueue(Queue);
}

LoadTextureTask::~LoadTextureTask() { MVC::RemoveQueue(Queue); }

void LoadTextureTask::Start() {
    _loaded = 0;
    if (_sheets.empty()) {
        _step = Scheduler::once(0, [this] { _LoadNext(); });
    } else {
        _LoadNext();
    }
}

void LoadTextureTask::_LoadNext() {
    if (_loaded == _sheets.size()) return MVC::SendMsg(Queue, Complete{});
    _step = Pictures::loadSheetAsync("plist/" + _sheets[_loaded], [this](bool) { _OnLoaded(); });
}

void LoadTextureTask::_OnLoaded() {
    ++_loaded;
    const std::weak_ptr<bool> alive = _alive;
    MVC::SendMsg(Queue, Progress{.index = static_cast<int>(_loaded),
                                 .progress = static_cast<float>(_loaded) / static_cast<float>(_sheets.size())});
    if (!alive.expired()) _LoadNext();
}

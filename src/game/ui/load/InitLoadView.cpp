#include "game/ui/load/InitLoadView.h"

#include "app/scenes/LoadingBar.h"
#include "game/GameDefined.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/load/task/LoadTextureTask.h"
#include "varogame/MVC.h"

void InitLoadView::OnEnterContext(const ViewArgs& args) {
    using Task = LoadTextureTask;
    ViewContext::OnEnterContext(args);
    LoadingBar* bar = Add(LoadingBar::create()).get();
    Keep(MVC::receive<Task::Progress>(Task::Queue, [bar](const auto& loaded) { bar->showLoaded(loaded.progress); }));
    Keep(MVC::receive<Task::Complete>(Task::Queue, [](const auto&) { ViewRoute::current().GoTo("LoginView"); }));

    std::vector<std::string> sheets;
    for (const auto& sheet : G_GameDefined::InitTextureArray()) sheets.emplace_back(sheet.name);
    _task = Task::Create(std::move(sheets));
    _task->Start();
}

void InitLoadView::OnExitContext() {
    _task.reset();
    ViewContext::OnExitContext();
}

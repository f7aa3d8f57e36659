#include "game/ui/load/InitLoadView.h"

#include "app/scenes/LoadingBar.h"
#include "game/dungeon/GameResModule.h"
#include "game/ui/ViewRoute.h"
#include "game/ui/load/task/LoadTextureTask.h"
#include "varogame/MVC.h"

void InitLoadView::OnEnterContext(const ViewArgs& args) {
    using Task = LoadTextureTask;
    ViewContext::OnEnterContext(args);
    LoadingBar* bar = Add(LoadingBar::create()).get();
    Keep(MVC::receive<Task::Progress>(Task::Queue, [bar](const auto& loaded) { bar->showLoaded(loaded.progress); }));
    Keep(MVC::receive<Task::Complete>(Task::Queue, [](const auto&) { ViewRoute::current().GoTo("LoginView"); }));

    _task = Task::Create({std::begin(GameResModule::RunSheets), std::end(GameResModule::RunSheets)});
    _task->Start();
}

void InitLoadView::OnExitContext() {
    _task.reset();
    ViewContext::OnExitContext();
}

// The first view of the developers' scene: it loads the sheets of a dungeon run and goes on to the login view.
#pragma once

#include "game/ui/ViewContext.h"

class LoadTextureTask;

class InitLoadView : public ViewContext {
public:
    InitLoadView() : ViewContext("InitLoadView") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    std::shared_ptr<LoadTextureTask> _task;
};

// The developers' panel over the lobby, a part of MainView.
#pragma once

#include "game/ui/ViewContext.h"

class MainDebugView : public ViewContext {
public:
    static std::shared_ptr<MainDebugView> Create() { return std::make_shared<MainDebugView>(); }

    MainDebugView() : ViewContext("MainDebugView") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;
};

// The developers' panel over a running battle; BattleGameView has it while DEBUG isn't 0.
#pragma once

#include "game/ui/ViewContext.h"

class BattleDebugGameView : public ViewContext {
public:
    static std::shared_ptr<BattleDebugGameView> Create() { return std::make_shared<BattleDebugGameView>(); }

    BattleDebugGameView();

    void OnEnterContext(const ViewArgs& args) override;
};

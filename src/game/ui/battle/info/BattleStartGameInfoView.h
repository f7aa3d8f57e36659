// What the fight shows besides its counters: the minimap, who is being watched, where an air drop has landed, and how
// far the local player has opened a box.
#pragma once

#include "engine/Audio.h"
#include "game/ui/ViewContext.h"

class ProgressBar;
struct BattleAddAirBox;
struct BattleOpenBox;

class BattleStartGameInfoView : public ViewContext {
public:
    BattleStartGameInfoView() : ViewContext("BattleStartGameInfoView") {}

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

private:
    void _AddEyes();
    void _OnStartAirBoxEvent(const BattleAddAirBox& event);
    void _OnBoxEvent(const BattleOpenBox& event);
    void _AddBar();
    void _RemoveBar();

    Weak<ProgressBar> _bar;
    Weak<Node> _light;
    Weak<Node> _barRoot;
    SoundHandle _opening;
};

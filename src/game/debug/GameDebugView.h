// The developers' page with all launchers: to edit them, and to try them out in the offline game.
#pragma once

#include "game/ui/PageView.h"

class ChooseShootTypeLayer;

class GameDebugView : public PageView {
public:
    static std::shared_ptr<GameDebugView> Create() { return std::make_shared<GameDebugView>(); }

    GameDebugView();

    void OnEnterContext(const ViewArgs& args) override;

    // Called in the developers' lobby after a trial: leads back to this page.
    static void ReturnFromTrial();

    // Brings the changed launchers into the match, and starts the offline game with them.
    void _OnReset();
    // Shows the launchers as they are now.
    void _Refill();

private:
    void addChooseShootTypeLayer();

    Weak<ChooseShootTypeLayer> _editLayer;
};

// Null while the route doesn't show it.
GameDebugView* G_GameDebugView();

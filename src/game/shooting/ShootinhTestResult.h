// Closes a duel: the tickets won, or the sign of failure, and the ways on.
#pragma once

#include "game/shooting/ShootingTestModule.h"
#include "game/ui/main/StackView.h"

class ShootinhTestResult : public StackView {
public:
    // The duel's levels are still those of the duel state.
    static std::shared_ptr<ShootinhTestResult> Create() { return std::make_shared<ShootinhTestResult>(); }

    ShootinhTestResult();

    void Show() override;

private:
    void _AddFail();
    void _AddSuccess();
    void _ShowMenu();
    void _OnClickAgain();
    void _OnClickBack();

    ShootingTestModule::Levels _prizes; // the cleared levels
    std::shared_ptr<Node> _root;        // in the middle of the screen
    std::shared_ptr<Node> _againButton;
    std::shared_ptr<Node> _backButton;
    std::shared_ptr<Node> _times;
};

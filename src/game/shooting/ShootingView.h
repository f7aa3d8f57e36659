// The shooting range's main view: the ticket shops, the way into a duel, and the curtain that leads from one duel to
// the next. `G_ShootingVM().Open()` shows it.
#pragma once

#include "game/ui/main/StackView.h"

class Skeleton;
class UIButton;

class ShootingView : public StackView {
public:
    static std::shared_ptr<ShootingView> Create() { return std::make_shared<ShootingView>(); }

    ShootingView();

    void Show() override;

protected:
    void onEnter() override;
    void onExit() override;

private:
    void _AddMenu(Node& stage);
    void _AddCurtain();
    void _OnStart();
    void _OnAgain();
    void _Close();
    void _OnCurtainClosed();
    void _OnDuel(bool begun);

    std::shared_ptr<Node> _stage;
    Weak<UIButton> _mask; // takes every touch while the curtain moves
    Weak<Skeleton> _curtain;
    bool _isCurtainGrown = false;
};

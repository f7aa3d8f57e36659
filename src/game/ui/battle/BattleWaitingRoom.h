// The waiting area's screen: how many players are there, when the airplane starts, and the way out until then.
#pragma once

#include "game/ui/ViewContext.h"
#include "game/ui/battle/BattleWidgets.h"

class UILanguageLabel;

class BattleWaitingRoom : public ViewContext {
public:
    BattleWaitingRoom() : ViewContext("BattleWaitingRoom") {}

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AddQuitButton();
    void _AddBanner();
    void _AddAliveCounter();
    void _StartCountdown(int64_t end);
    void _OnUpdate(float dt) override;
    void _ShowRemaining(int seconds);
    void _ShowStart();

    int _frames = 0;
    int64_t _endTime = 0; // a second of `Clock::now`, 0 while nothing counts down
    int _shownSeconds = 0;
    bool _isShown = false; // some value of the countdown has been seen
    BattleWidgets::Banner _banner;
    Weak<Node> _waiting;
    Weak<Node> _quit;
    Weak<UILanguageLabel> _text;
    Weak<Sprite> _digit;
    Weak<Node> _start;
};

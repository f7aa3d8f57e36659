// The waiting area before a match: what it waits for, the last seconds, and the exit.
#pragma once

#include "app/layer/fight/info/FightInfoPart.h"
#include "game/ui/battle/BattleWidgets.h"

struct GC_START_COOL_DOWN;

namespace classic {

class FightInfoStart : public FightInfoPart {
public:
    FightInfoStart();

    void enterPhase(Phase phase) override;
    // Called once a frame. Shows a tip to a player who has waited long with hardly anybody else.
    void UpdateTip();
    // The tutorial's waiting area waits for nobody, and has its own exit.
    void setGuide();

private:
    void addExitButton();
    void addWaiting();
    void leaveRoom();
    // From now on nobody may leave.
    void cancelExitBtn();
    void receiveStartCoolDown(const GC_START_COOL_DOWN& start);
    void startCountdown(int seconds);
    void countDown();
    void showDigit();
    void showStart();

    std::shared_ptr<UIButton> _exit_btn;
    BattleWidgets::Banner _match_bg;
    std::shared_ptr<Sprite> _match_wait;
    std::shared_ptr<UILanguageLabel> _countdown; // null before the countdown
    std::shared_ptr<Sprite> _digit;
    std::shared_ptr<Node> _start;
    std::optional<double> enterTime; // empty once the tip or the countdown has been shown
    bool _isLocked = false;
    int _seconds = 0;
    ActionId _timer{};
};

} // namespace classic

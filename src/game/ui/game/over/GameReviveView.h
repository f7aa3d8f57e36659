// The offer to a player who has fallen alone: a potion, gems or an ad. When its time runs out the run is given up.
#pragma once

#include "game/ui/ViewContext.h"
#include "game/ui/game/DungeonViewArgs.h"

class ProgressRing;
class UILanguageLabel;

class GameReviveView : public ViewContext {
public:
    GameReviveView() : ViewContext("GameReviveView") {}

    // `args` holds the ReviveOffer.
    void OnEnterContext(const ViewArgs& args) override;

protected:
    void _OnUpdate(float dt) override;

private:
    void _AddClock(Node& panel);
    void _AddWays(Node& panel);
    void _UsePotion();
    void _PayGems();
    void _WatchAdvert();
    void _AwaitRevive();
    void _GiveUp();

    ReviveOffer _offer;
    float _timeLeft = 0;
    bool _isWatching = false; // the clock stands while an ad plays
    Weak<ProgressRing> _ring;
    Weak<UILanguageLabel> _seconds;
};

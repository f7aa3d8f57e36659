// The season pass as the server last told it: the rewards of its levels, for everybody and for those who hold the
// ticket. It gives those of the levels that were reached whenever the pass is asked for.
#pragma once

#include "app/messages_cn/season/SeasonMessages.h"
#include "engine/Signal.h"
#include "varogame/LocalText.h"

class SeasonModule {
public:
    SeasonModule();

    bool hasTicket() const { return _pass.hasTicket != 0; }
    // Empty until the server has told it.
    const GC_SHOW_SEASON_REWARD& pass() const { return _pass; }
    // The text key of what the level gives first; empty until the server has told it.
    LocalText getTypeDesc(int level) const;
    Connection onChanged(std::function<void()> listener) { return _changed.connect(std::move(listener)); }

    void refresh();
    // Its price has been checked.
    void buyTicket();

private:
    GC_SHOW_SEASON_REWARD _pass;
    Signal<> _changed;
    Connections _notices;
};

SeasonModule& GetSeasonInstance();

// The season pass as the server last sent it: the rewards of its levels, for everybody and for ticket holders. Whenever
// the client asks for the pass, the server also hands out the rewards of the levels reached.
#pragma once

#include "app/messages_cn/season/SeasonMessages.h"
#include "engine/Signal.h"
#include "varogame/LocalText.h"

class SeasonModule {
public:
    SeasonModule();

    bool hasTicket() const { return _pass.hasTicket != 0; }
    // Empty until the server has sent the pass.
    const GC_SHOW_SEASON_REWARD& pass() const { return _pass; }
    // The text key of the level's first reward; empty until the server has sent the pass.
    LocalText getTypeDesc(int level) const;
    Connection onChanged(std::function<void()> listener) { return _changed.connect(std::move(listener)); }

    void refresh();
    // The caller has checked the price.
    void buyTicket();

private:
    GC_SHOW_SEASON_REWARD _pass;
    Signal<> _changed;
    Connections _notices;
};

SeasonModule& GetSeasonInstance();

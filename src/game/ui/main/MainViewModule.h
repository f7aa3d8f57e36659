// The model of the main screen. It lives from the login to the return to the loading scene, across all matches.
#pragma once

#include <map>

#include "game/ui/main/module/MainTeam.h"

struct GC_REQUEST_LOGIN;

class MainViewModule {
public:
    static MainViewModule& get();

    // After the profile has been filled from the same reply.
    void OnReceiveLogin(const GC_REQUEST_LOGIN& reply);

    MainTeam& Team() { return _team; }

    // By trigger type: whether the sign of that building shows its red tip.
    const std::map<int, bool>& RedStates() const { return _redStates; }
    void SetRedTips(int type, bool light);
    void CloseRedTips(int type) { SetRedTips(type, false); }

private:
    MainTeam _team;
    std::map<int, bool> _redStates;
};

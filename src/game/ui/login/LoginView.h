// The view route's own login, for the developers' tools: it logs in as a visitor, waits for the equipment, and then
// offers to continue an unfinished run or goes to the main view.
#pragma once

#include "game/ui/ViewContext.h"

struct GC_REQUEST_LOGIN;
struct GC_SWITCH_TO_BATTLE_GROUND;

class LoginView : public ViewContext {
public:
    LoginView();

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _OnReceiveLogin(const GC_REQUEST_LOGIN& reply);
    void _GetEquipArrayFinish(int raidsId, int levelId);
    void _PopUpContinue(int raidsId, int level);
    static void _OnReceiveBattle(const GC_SWITCH_TO_BATTLE_GROUND& match);
};

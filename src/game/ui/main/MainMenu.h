// What stands over the hub: the player's card, the partner's with the way out of the team, the buttons that lead to
// other screens, and the way to log out. It also shows invitations into a team, and the answers to the player's own.
#pragma once

#include "engine/Node.h"

struct GC_LEAVE_TEAM_STATE;
struct GC_RECEIVE_INVITE_FRIEND_MATCH;

class MainMenu : public Node {
public:
    static std::shared_ptr<MainMenu> Create() { return std::make_shared<MainMenu>(); }

    MainMenu();

private:
    void _ShowCards();
    void onInvited(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation);
    void _OnLeaveTeam(const GC_LEAVE_TEAM_STATE& message);

    std::shared_ptr<Node> _cards;
};

// The middle of the lobby: the heroes of the team, or beside the player's own hero a free place to invite somebody to.
// Its origin is the place of the player's own hero.
#pragma once

#include "engine/Node.h"

namespace classic {
class InviteFriendsLayer;
}
class TeamMemberNode;
class UIButton;

class TeamStage : public Node {
public:
    // The room that a pair with its weapons takes to either side of the origin.
    static constexpr float LeftReach = 400, RightReach = 170;

    TeamStage();

private:
    void updateMembersShow();
    std::shared_ptr<TeamMemberNode> getMainRole(int index);
    void showInviteFriendsLayer();
    void reloadFriendList();

    std::shared_ptr<Node> _membersLayer;
    std::shared_ptr<UIButton> _inviteFriendBtn;
    Weak<classic::InviteFriendsLayer> _inviteFriendsLayer; // set at its first use
};

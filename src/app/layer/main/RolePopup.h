// What can be done with a member of the team: look, hand over the lead, send away, or leave. Placed by its centre.
#pragma once

#include "engine/Node.h"

class RolePopup : public Node {
public:
    // Both values are the member's.
    RolePopup(int64_t userId, bool isCaptain);

private:
    enum class PopBtnType { ChangeLeader = 1, UserInfo, LeaveTeam, QuitTeam };

    void _AddButton(PopBtnType type, int64_t userId, Vec2 at);
    void close();

    bool _isClosing = false;
};

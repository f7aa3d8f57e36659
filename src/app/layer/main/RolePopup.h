// The menu for a member of the team: see the profile, hand over the lead, kick, or leave. Positioned by its center.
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

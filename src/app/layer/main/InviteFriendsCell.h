// A friend in the list of those who can be invited to a match.
#pragma once

#include "engine/Node.h"

class GeneralButton;
struct FriendData;

namespace classic {

class InviteFriendsCell : public Node {
public:
    static constexpr Size CellSize{713, 104};

    InviteFriendsCell();

    void show(const FriendData& friendData);

private:
    void addState(int state);
    void addInvite();
    void invite();
    void updateCountdown();

    int64_t _friendId = 0;
    std::shared_ptr<GeneralButton> _inviteButton;
};

} // namespace classic

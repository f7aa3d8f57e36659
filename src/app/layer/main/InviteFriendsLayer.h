// The panel of the first generation's lobby that lists the player's friends and invites them to a match. It is added
// once, at the center of the screen; closing only hides it.
#pragma once

#include "app/layer/BaseLayer.h"
#include "varogame/BindTableView.h"

struct FriendData;

namespace classic {

class InviteFriendsCell;

class InviteFriendsLayer : public BaseLayer {
public:
    InviteFriendsLayer();

    // To be called after a change of the friends, the team or a search.
    void reloadTableView();

private:
    void addPanel();
    void hide() { setVisible(false); }

    BindArray<FriendData> _friends;
    std::shared_ptr<Node> _noFriends;
    std::shared_ptr<BindTableView<FriendData, InviteFriendsCell>> _table;
};

} // namespace classic

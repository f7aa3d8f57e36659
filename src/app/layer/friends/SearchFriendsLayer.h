// The result of a search for players, over the friends screen. From here the player can send a friend request.
#pragma once

#include "app/layer/BaseLayer.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "varogame/BindTableView.h"

class SearchFriendsLayer : public BaseLayer {
public:
    // Hidden at first.
    SearchFriendsLayer();

    // Shows the empty list, with the waiting sign.
    void open();
    void close() { setVisible(false); }
    void reloadTableView(const std::vector<record::Friend>& rows);
    void emptyTableView();

private:
    BindArray<record::Friend> _data;
    std::shared_ptr<BindTableView<record::Friend>> inviteFriendsTableView;
    std::shared_ptr<Node> noBody;
    std::shared_ptr<Node> _loadSign;
};

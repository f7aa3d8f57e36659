// What a search for players has found, over the friends screen. It asks one of them to become a friend.
#pragma once

#include "app/layer/BaseLayer.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "varogame/BindTableView.h"

class SearchFriendsLayer : public BaseLayer {
public:
    // Hidden at first.
    SearchFriendsLayer();

    // Shows it empty, with the sign of waiting.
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

// What a search for players has found, over the friends screen. It asks one of them to become a friend.
#pragma once

#include <functional>

#include "app/layer/BaseLayer.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "varogame/BindTableView.h"

class SearchFriendsLayer : public BaseLayer {
public:
    // Hidden at first. `onClose` hears when the player has closed it.
    explicit SearchFriendsLayer(std::function<void()> onClose);

    // Shows it empty, with the sign of waiting.
    void open();
    void reloadTableView(const std::vector<record::Friend>& rows);
    void emptyTableView();

private:
    void _Close();

    std::function<void()> _onClose;
    BindArray<record::Friend> _data;
    std::shared_ptr<BindTableView<record::Friend>> inviteFriendsTableView;
    std::shared_ptr<Node> noBody;
    std::shared_ptr<Node> _loadSign;
};

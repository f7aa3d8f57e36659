// The friends screen: the player's friends, and the requests with a search for players.
#pragma once

#include "app/layer/friends/FriendsCell.h"
#include "game/ui/PageView.h"
#include "varogame/BindTableView.h"

class InputPanel;
class RadioGroup;
class SearchFriendsLayer;
struct GC_ADD_FRIEND;
struct GC_ADD_FRIEND_AGREE;

class FriendsLayer : public PageView {
public:
    static std::shared_ptr<FriendsLayer> Create() { return std::make_shared<FriendsLayer>(); }

    FriendsLayer();

    void OnEnterContext(const ViewArgs& args) override;

    // 1 shows the friends, 2 the requests.
    void switchToListLayer(int tag);
    void reloadFriendList();
    void reloadAddFriendList();
    // By name or id.
    void Search(const std::string& text);

private:
    using Table = BindTableView<std::shared_ptr<FriendsCellData>, FriendsCell>;

    std::shared_ptr<Node> _AddPanel(int tag);
    static std::shared_ptr<Table> _AddTable(Node& panel, Size size);
    void _AddTabs(Node& content);
    void _AddSearch(Node& panel);

    Weak<RadioGroup> buttonParent;
    Weak<Node> listParentNode;
    Weak<Table> friendsList;
    Weak<Table> applyFriendsList;
    Weak<Node> _noFriends;
    Weak<Node> _noRequests;
    Weak<InputPanel> _searchBox;
    Weak<UIButton> _searchButton;
    Weak<SearchFriendsLayer> searchFriendsList;
};

// The player's friends, in the order in which the friends screens list them.
#pragma once

#include <vector>

#include "app/messages_cn/friends/FriendsMessages.h"
#include "varogame/BindArray.h"

class FriendsDataManager {
public:
    static FriendsDataManager& getInstance();
    FriendsDataManager() { _friends.eventEnabled(); }

    // Sorts by state (the highest first), then by unread messages (the most first), then by name.
    void initData(std::vector<record::Friend> list);
    const BindArray<record::Friend>& getFriendsDataArray() const { return _friends; }

private:
    BindArray<record::Friend> _friends;
};

// Friends and friend requests as the data manager holds them.
#pragma once

#include <vector>

#include "app/messages_cn/friends/FriendsMessages.h"

struct FriendData : record::Friend {
    // The `Clock::now()` of the last invitation sent to this friend.
    double cutdownTime = -100;
};

struct FriendRequests {
    bool hasNew = false;
    int newCount = 0;
    std::vector<record::Friend> data; // newest first
};

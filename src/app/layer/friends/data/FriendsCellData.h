// A player on the friends screens: a friend, or somebody who asks to become one.
#pragma once

#include <memory>

#include "app/messages_cn/friends/FriendsMessages.h"
#include "varogame/Property.h"

class FriendsCellData {
public:
    enum State { Offline, InMatch, Matching, Free };

    static std::shared_ptr<FriendsCellData> Create(const record::Friend& row) {
        return std::make_shared<FriendsCellData>(row);
    }
    explicit FriendsCellData(const record::Friend& row);

    const std::string& getName() const { return _name; }
    int64_t getId() const { return _id; }
    int getState() const { return _state; }
    const std::string& getPhoto() const { return _photo; }

    // Unread private messages, as the chat store counted them last.
    Property<int> unreadNum;

private:
    std::string _name;
    int64_t _id;
    int _state;
    std::string _photo;
};

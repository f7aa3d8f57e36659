#include "app/layer/friends/data/FriendsCellData.h"

#include "app/layer/chat/ChatDataManage.h"

FriendsCellData::FriendsCellData(const record::Friend& row)
    : unreadNum(ChatDataManage::getUnreadNumberByUserId(row.friendId)),
      _name(row.friendName),
      _id(row.friendId),
      _state(row.state),
      _photo(row.photo) {}

#include "app/layer/friends/FriendsDataManager.h"

#include "app/utility/ChatDataManage.h"
#include "engine/Modules.h"

FriendsDataManager& FriendsDataManager::getInstance() { return Modules::get<FriendsDataManager>(); }

void FriendsDataManager::initData(std::vector<record::Friend> list) {
    const auto rank = [](const record::Friend& entry) {
        const int unread = ChatDataManage::getUnreadNumberByUserId(entry.friendId);
        return std::tuple(-entry.state, -unread, std::string_view(entry.friendName));
    };
    std::stable_sort(list.begin(), list.end(), [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
    _friends.assign(std::move(list));
}

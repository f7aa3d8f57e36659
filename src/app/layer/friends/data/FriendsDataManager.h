// The player's friends and the friend requests. From the login on it follows the server by itself, whether or not a
// friends screen is open; the screens only show it.
#pragma once

#include <set>
#include <vector>

#include "app/layer/friends/data/FriendsCellData.h"
#include "engine/Signal.h"
#include "varogame/BindArray.h"

class FriendsDataManager {
public:
    using Cells = BindArray<std::shared_ptr<FriendsCellData>>;
    // What the friends screen lists at the moment.
    enum Modle { FriendList = 1, RequestList = 2 };

    static FriendsDataManager& getInstance();

    FriendsDataManager();

    // Sorts by state (the highest first), then by unread messages (the most first, and before those who never wrote),
    // then by name.
    void initData(std::vector<record::Friend> rows);
    // Stores the server's whole list, everywhere it is kept.
    void takeFriends(const std::vector<record::Friend>& rows);
    // Adds a friend at the top; one who is in the list already stays unchanged.
    void addFriendsToArray(const record::Friend& row);
    void reamoveFriendsFromArray(int64_t friendId);
    // Removes the friend everywhere, with the private chat.
    void forgetFriend(int64_t friendId);
    // The private chat stays until the server's list confirms the deletion.
    void deleteFriend(int64_t friendId);
    void answerRequest(int64_t userId, bool accept);
    void updateFriendsChat();

    void initApplyFriendsArray(const std::vector<record::Friend>& rows);
    void addApplyFriendsToArray(const record::Friend& row);
    void reamoveApplyFriendsFromArray(int64_t friendId);

    const Cells& getFriendsDataArray() const { return _friendsDataArray; }
    const Cells& getAddFriendsDataArray() const { return _addFriendsDataArray; }
    void setModle(int index) { _modle = index; }
    int getModle() const { return _modle; }

    // Whether a request came that the player hasn't looked at.
    static bool hasNewRequest();
    static void markRequestsSeen();
    // Show the result of the player's own request, and of his answer to another player's.
    static void tellOfRequest(const GC_ADD_FRIEND& reply);
    static void tellOfFriendship(const GC_ADD_FRIEND_AGREE& reply);

private:
    static void _AskForLists();
    void _OnState(const record::Friend& row);
    void _OnRequests(const GC_APPLY_FRIEND_LIST& list);
    void _OnRequest(const GC_ADD_FRIEND& message);
    void _OnFriendship(const GC_ADD_FRIEND_AGREE& message);

    Cells _friendsDataArray;
    Cells _addFriendsDataArray;
    int _modle = FriendList;
    std::set<int64_t> _deleted; // by the player, but not yet confirmed by the server
    Connections _events;
};

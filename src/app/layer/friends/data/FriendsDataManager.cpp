#include "app/layer/friends/data/FriendsDataManager.h"

#include <ranges>

#include "app/events/LinkEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/manager/EventManager.h"
#include "app/manager/NetworkManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "app/utility/GameMarks.h"
#include "engine/Find.h"
#include "engine/Modules.h"

namespace {

using Cells = FriendsDataManager::Cells;

void fill(Cells& cells, const std::vector<record::Friend>& rows) {
    std::vector<std::shared_ptr<FriendsCellData>> filled;
    for (const record::Friend& row : rows) filled.push_back(FriendsCellData::Create(row));
    cells.assign(std::move(filled));
}

int placeOf(const Cells& cells, int64_t friendId) {
    return cells.findIndex([friendId](const auto& cell) { return cell->getId() == friendId; });
}

void addFirst(Cells& cells, const record::Friend& row) {
    if (!placeOf(cells, row.friendId)) cells.insert(FriendsCellData::Create(row), 1);
}

// The device keeps a record of the requests, the newest first.
constexpr size_t MostKept = 100;
void rememberRequest(const record::Friend& asker) {
    FriendRequests& requests = DataManager::addFriendsData();
    for (record::Friend& known : requests.data) {
        if (known.friendId != asker.friendId) continue;
        known.cups = asker.cups;
        return;
    }
    requests.hasNew = true;
    requests.data.insert(requests.data.begin(), asker);
    if (requests.data.size() > MostKept) requests.data.pop_back();
    GameInfo::setLocalAddFriendsData(requests);
}

// From then on another request of that player counts as new.
void forgetRequest(int64_t userId) {
    FriendRequests& requests = DataManager::addFriendsData();
    if (std::erase_if(requests.data, [userId](const auto& asker) { return asker.friendId == userId; }))
        GameInfo::setLocalAddFriendsData(requests);
}

void announceRequests(const Cells& requests) {
    // The requests may have been answered on another device, or by the friends' own consent.
    FriendRequests& record = DataManager::addFriendsData();
    if (requests.isEmpty() && std::exchange(record.hasNew, false)) GameInfo::setLocalAddFriendsData(record);
    EventManager::dispatchEvent(RELOAD_ADD_FRIENDLIST{});
    EventManager::dispatchEvent(UPDATE_FRIEND_LAYER_RED{});
}

} // namespace

FriendsDataManager& FriendsDataManager::getInstance() { return Modules::get<FriendsDataManager>(); }

FriendsDataManager::FriendsDataManager() {
    _friendsDataArray.eventEnabled();
    _addFriendsDataArray.eventEnabled();
    _events += EventManager::addEventListener<GC_FRIEND_LIST>(
        [this](const GC_FRIEND_LIST& message) { takeFriends(message.friendList); });
    _events += EventManager::addEventListener<GC_UPDATE_FRIEND_STATE>(
        [this](const GC_UPDATE_FRIEND_STATE& message) { _OnState(message.friendState); });
    _events += EventManager::addEventListener<GC_APPLY_FRIEND_LIST>(this, &FriendsDataManager::_OnRequests);
    _events += EventManager::addEventListener<GC_ADD_FRIEND>(this, &FriendsDataManager::_OnRequest);
    _events += EventManager::addEventListener<GC_ADD_FRIEND_AGREE>(this, &FriendsDataManager::_OnFriendship);
    _events += EventManager::addEventListener<GC_DELETE_FRIEND>(
        [this](const GC_DELETE_FRIEND& message) { forgetFriend(message.friendId); });
    _events += EventManager::addEventListener<ASK_ANEW>(&_AskForLists);
}

void FriendsDataManager::_AskForLists() {
    SendCG_FRIEND_LIST();
    SendCG_APPLY_FRIEND_LIST();
}

void FriendsDataManager::initData(std::vector<record::Friend> rows) {
    const std::map<int64_t, int> unread = ChatDataManage::getUnreadList();
    const auto rank = [&unread](const record::Friend& row) {
        const auto count = unread.find(row.friendId);
        const bool known = count != unread.end();
        return std::tuple(-row.state, !known, known ? -count->second : 0, std::string_view(row.friendName));
    };
    std::stable_sort(rows.begin(), rows.end(), [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
    fill(_friendsDataArray, rows);
}

void FriendsDataManager::takeFriends(const std::vector<record::Friend>& rows) {
    DataManager::SetFriendListInfo(rows);
    DataManager::setFriendsDataDirty();
    initData(rows);
    const auto isGone = [&](int64_t friendId) { return !findIn(rows, friendId, &record::Friend::friendId); };
    for (const int64_t friendId : std::set(_deleted)) {
        if (isGone(friendId)) forgetFriend(friendId);
    }
    // Drops the unread lines of former friends, which would light the main menu's tip until the next login.
    ChatDataManage::loadUnreadList();
    EventManager::dispatchEvent(FRIEND_LIST_UPDATE{});
    EventManager::dispatchEvent(UPDATE_FRIEND_LAYER_RED{});
}

void FriendsDataManager::addFriendsToArray(const record::Friend& row) { addFirst(_friendsDataArray, row); }

void FriendsDataManager::reamoveFriendsFromArray(int64_t friendId) {
    _friendsDataArray.removeAt(placeOf(_friendsDataArray, friendId));
}

// Removes the friend first, or the chat store would keep the unread count.
void FriendsDataManager::forgetFriend(int64_t friendId) {
    _deleted.erase(friendId);
    reamoveFriendsFromArray(friendId);
    std::erase_if(DataManager::GetFriendListInfo(),
                  [friendId](const FriendData& known) { return known.friendId == friendId; });
    DataManager::setFriendsDataDirty();
    ChatDataManage::removeChatDataByUserId(friendId);
    EventManager::dispatchEvent(FRIEND_LIST_UPDATE{});
    EventManager::dispatchEvent(UPDATE_FRIEND_LAYER_RED{});
}

void FriendsDataManager::deleteFriend(int64_t friendId) {
    _deleted.insert(friendId);
    reamoveFriendsFromArray(friendId);
    EventManager::dispatchEvent(FRIEND_LIST_UPDATE{});
    NetworkManager::sendEachMessage(CG_DELETE_FRIEND{friendId});
    NetworkManager::sendAsyncMessage(CG_FRIEND_LIST{});
}

void FriendsDataManager::answerRequest(int64_t userId, bool accept) {
    reamoveApplyFriendsFromArray(userId);
    if (!accept) forgetRequest(userId);
    EventManager::dispatchEvent(RELOAD_ADD_FRIENDLIST{});
    EventManager::dispatchEvent(UPDATE_FRIEND_LAYER_RED{.type = false});
    accept ? NetworkManager::sendEachMessage(CG_ADD_FRIEND_AGREE{userId})
           : NetworkManager::sendEachMessage(CG_ADD_FRIEND_CANCEL{userId});
}

void FriendsDataManager::updateFriendsChat() {
    for (const auto& cell : _friendsDataArray)
        cell->unreadNum.set(ChatDataManage::getUnreadNumberByUserId(cell->getId()));
}

void FriendsDataManager::initApplyFriendsArray(const std::vector<record::Friend>& rows) {
    fill(_addFriendsDataArray, rows);
}

void FriendsDataManager::addApplyFriendsToArray(const record::Friend& row) { addFirst(_addFriendsDataArray, row); }

void FriendsDataManager::reamoveApplyFriendsFromArray(int64_t friendId) {
    _addFriendsDataArray.removeAt(placeOf(_addFriendsDataArray, friendId));
}

bool FriendsDataManager::hasNewRequest() { return DataManager::addFriendsData().hasNew; }

void FriendsDataManager::markRequestsSeen() {
    FriendRequests& requests = DataManager::addFriendsData();
    if (!std::exchange(requests.hasNew, false)) return;
    GameInfo::setLocalAddFriendsData(requests);
    EventManager::dispatchEvent(UPDATE_FRIEND_LAYER_RED{});
}

void FriendsDataManager::_OnState(const record::Friend& row) {
    FriendData* known = DataManager::getFriendDataById(row.friendId);
    if (!known) return;
    known->state = row.state;
    DataManager::setFriendsDataDirty();
    _friendsDataArray.modify(FriendsCellData::Create(*known), placeOf(_friendsDataArray, row.friendId));
    updateFriendsChat();
    EventManager::dispatchEvent(FRIEND_LIST_UPDATE{});
}

void FriendsDataManager::_OnRequests(const GC_APPLY_FRIEND_LIST& list) {
    initApplyFriendsArray(list.applyList);
    for (const record::Friend& known : std::vector(DataManager::addFriendsData().data)) {
        if (!findIn(list.applyList, known.friendId, &record::Friend::friendId)) forgetRequest(known.friendId);
    }
    // Requests may have come while the link was down. The record keeps only the newest ones, the last of the list.
    const size_t older = std::max(list.applyList.size(), MostKept) - MostKept;
    for (const record::Friend& asker : list.applyList | std::views::drop(older)) {
        if (!findIn(DataManager::addFriendsData().data, asker.friendId, &record::Friend::friendId))
            rememberRequest(asker);
    }
    announceRequests(_addFriendsDataArray);
}

void FriendsDataManager::_OnRequest(const GC_ADD_FRIEND& message) {
    if (!message.errMsg.empty()) return;
    rememberRequest(message.friend_);
    addApplyFriendsToArray(message.friend_);
    announceRequests(_addFriendsDataArray);
}

void FriendsDataManager::_OnFriendship(const GC_ADD_FRIEND_AGREE& message) {
    // The request left the list when it was answered, but if the list of friends is full, it still waits.
    if (!message.errMsg.empty() && message.errMsg != "success") return SendCG_APPLY_FRIEND_LIST();
    const record::Friend& row = message.friend_;
    forgetRequest(row.friendId);
    if (!DataManager::isFriend(row.friendId)) DataManager::GetFriendListInfo().push_back({row});
    DataManager::setFriendsDataDirty();
    addFriendsToArray(row);
    reamoveApplyFriendsFromArray(row.friendId);
    EventManager::dispatchEvent(FRIEND_LIST_UPDATE{});
    announceRequests(_addFriendsDataArray);
}

void FriendsDataManager::tellOfRequest(const GC_ADD_FRIEND& reply) {
    // A reply without a message is somebody else's request.
    if (reply.errMsg.empty()) return;
    Toast::show(reply.errMsg == "success" ? "InvitedHasBeenSended" : LocalText(reply.errMsg));
}

void FriendsDataManager::tellOfFriendship(const GC_ADD_FRIEND_AGREE& reply) {
    if (!reply.errMsg.empty() && reply.errMsg != "success") Toast::show(LocalText(reply.errMsg));
}

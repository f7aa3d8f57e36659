#include "app/events/SocialEvents.h"
#include "app/layer/chat/ChatDataManage.h"
#include "app/layer/friends/FriendsLayer.h"
#include "app/layer/friends/data/FriendsDataManager.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "engine/Clock.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/ViewRoute.h"

namespace DebugScreens {

namespace {

// A text key, markup, a value separator and characters of four bytes stand as they are.
constexpr const char* OddNames[] = {LongName, ChineseName, "gold", "<div>a|b</div>", "\U0001F600\U0001F600 Zoë"};

std::vector<record::Friend> players(int count) {
    std::vector<record::Friend> rows;
    for (int i = 0; i < count; ++i) {
        rows.push_back({.friendId = 5001 + i,
                        .friendName = OddNames[i % std::size(OddNames)],
                        .photo = std::to_string(1 + i % 11),
                        .state = 3 - i % 4});
    }
    return rows;
}

void openFriends(int tab, int count) {
    const FriendsDataManager& data = FriendsDataManager::getInstance();
    const auto tellFriends = [count] { EventManager::dispatchEvent(GC_FRIEND_LIST{.friendList = players(count)}); };
    const auto tellRequests = [count] {
        EventManager::dispatchEvent(GC_APPLY_FRIEND_LIST{.applyList = players(count)});
    };
    tellFriends();
    if (count) ChatDataManage::addChatArray({{{.userId = data.getFriendsDataArray().at(1)->getId()}}});
    ViewRoute::current().GoTo("FriendsLayer");
    auto& page = *ViewRoute::current().Get<FriendsLayer>("FriendsLayer");
    insist<GC_FRIEND_LIST>(*page.Root(), tellFriends);
    insist<GC_APPLY_FRIEND_LIST>(*page.Root(), tellRequests);
    if (tab == 2) page.switchToListLayer(2);
}

void openSearch(int count) {
    openFriends(2, 3);
    ViewRoute::current().Get<FriendsLayer>("FriendsLayer")->Search("MMMM");
    EventManager::dispatchEvent(GC_SEARCH_FRIENDWITHID{.userList = players(count)});
}

void openChat(int lines) {
    constexpr const char* Lines[] = {
        "Hi!",
        "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW",
        "gold",
        "<div>one | two</div>",
        "最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强王者小霸王啊最强",
        "\U0001F600 naïve façade \U0001F600",
    };
    const record::Friend row = players(1).front();
    FriendsDataManager::getInstance().initData({row});
    ChatDataManage::removeChatDataByUserId(row.friendId);
    for (int i = 0; i < lines; ++i) {
        const int64_t time = Clock::nowMs() + 40'000 * i;
        ChatDataManage::addChatArray(
            {{{.userId = row.friendId, .message = Lines[i % std::size(Lines)], .sendTime = time}, i % 3 == 1}});
    }
    ViewRoute::current().GoTo("FriendChatLayer", FriendsCellData::Create(row));
}

constexpr Row FriendsRows[] = {
    {"friends", [] { openFriends(1, 10); }},
    {"friends_none", [] { openFriends(1, 0); }},
    {"friend_requests", [] { openFriends(2, 10); }},
    {"friend_requests_none", [] { openFriends(2, 0); }},
    {"friend_search", [] { openSearch(1); }},
    {"friend_search_none", [] { openSearch(0); }},
    {"friend_chat", [] { openChat(6); }},
    {"friend_chat_new", [] { openChat(0); }},
};

} // namespace

std::span<const Row> friendsRows() { return FriendsRows; }

} // namespace DebugScreens

#include "app/layer/chat/ChatDataManage.h"

#include <charconv>

#include "app/events/SocialEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/utility/GameMarks.h"
#include "app/utility/UserInfo.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Modules.h"

namespace ChatDataManage {
namespace {

using EventManager::dispatchEvent;

struct History {
    std::vector<PrivateChat> records;
    bool loaded = false;
    bool changed = false;
};

struct State {
    int64_t owner = 0;
    std::optional<int64_t> chatIndex;
    std::map<int64_t, History> histories;
    std::map<int64_t, int> unread;
    bool unreadLoaded = false;
    bool friendsKnown = false;
    // Messages sent within one second share their id; their receipts come in order.
    std::multimap<int, PrivateChat> awaitingReceipt;
    std::vector<GC_MAINMENU_CHAT_MESSAGE> heldBatches;
};

State& state() {
    State& current = Modules::get<State>();
    if (current.owner == UserInfo::getUserId()) return current;
    State fresh{.owner = UserInfo::getUserId()};
    // Batches that came before the login reply belong to the player who then logs in.
    if (current.owner == 0) fresh.heldBatches = std::move(current.heldBatches);
    return current = std::move(fresh);
}

std::string chatFolder() { return fmt::format("{}chat_{}/", Files::writableFolder(), state().owner); }
std::string historyPath(int64_t userId) { return chatFolder() + std::to_string(userId); }
std::string unreadPath() { return fmt::format("{}{}_chatUnread.json", Files::writableFolder(), state().owner); }

std::optional<int64_t> userIdOf(std::string_view text) {
    int64_t id = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(id) : std::nullopt;
}

Json loadJsonByPath(const std::string& path) {
    const std::optional<std::string> text = Files::read(path);
    if (!text) {
        logInfo("[ChatDataManage] no file {}", path);
        return {};
    }
    const Json json = Json::parse(*text).value_or(Json());
    if (!json.isArray() && !json.isObject())
        logError("[ChatDataManage] ChatDataManage.loadJsonByPath() - invalid data");
    return json;
}

bool saveJsonByPath(const std::string& path, const Json& value) { return Files::write(path, value.dump()); }

// Renames a damaged file, because the next save would overwrite what it still holds.
void setAside(const std::string& path) {
    int number = 1;
    const auto name = [&] { return fmt::format("{}.damaged{}", path, number); };
    while (Files::exists(name())) ++number;
    logError("[ChatDataManage] a chat history is damaged; it is kept as {}", name());
    Files::rename(path, name());
}

bool saveHistory(int64_t userId, const History& history) {
    Json rows = Json::array();
    for (const PrivateChat& chat : history.records) {
        Json row = MessageJson::toJson<record::FriendChat>(chat);
        if (chat.isSelf) row.set("isSelf", true);
        rows.push(std::move(row));
    }
    return saveJsonByPath(historyPath(userId), rows);
}

// Reads the file only once: from then on the counts in memory are newer.
std::map<int64_t, int>& unreadCounts() {
    if (!std::exchange(state().unreadLoaded, true)) {
        const Json file = loadJsonByPath(unreadPath());
        for (const auto& [key, entry] : file.members()) {
            if (const auto id = userIdOf(key)) state().unread[*id] = entry["unreadNum"].asInt();
        }
    }
    return state().unread;
}

// Drops the counts of players who are friends no longer.
void CheckNoFriendUnreadList() {
    const auto isNoFriend = [](const auto& entry) { return !DataManager::CheckFriendByID(entry.first); };
    if (std::erase_if(unreadCounts(), isNoFriend) > 0) saveUnreadList();
}

void announceUnread() {
    dispatchEvent(UPDATE_UNREAD_NUMBER{});
    dispatchEvent(UPDATE_FRIEND_LAYER_RED{});
}

} // namespace

int64_t getChatIndex() { return state().chatIndex.value_or(GameInfo::getChatIndex()); }

void setChatIndex(int64_t chatIndex) {
    logInfo("[ChatDataManage] setChatIndex:{}", chatIndex);
    state().chatIndex = chatIndex;
}

void receiveBatch(const GC_MAINMENU_CHAT_MESSAGE& batch) {
    if (!state().friendsKnown) return state().heldBatches.push_back(batch);
    if (batch.chatIndex != getChatIndex()) {
        setChatIndex(batch.chatIndex);
        std::vector<PrivateChat> chats;
        for (const record::FriendChat& chat : batch.chatArray) chats.push_back({chat});
        addChatArray(chats);
        dispatchEvent(UPDATE_CHAT_LISTVIEW_DATA{});
        dispatchEvent(UPDATE_FRIEND_LAYER_RED{});
    }
    // The server now drops the batch. If it repeats one, it has missed this answer, and holds back all later batches.
    SendCG_SYN_CHAT_INDEX({.chatIndex = batch.chatIndex});
}

void addChatArray(const std::vector<PrivateChat>& chatArray) {
    for (const PrivateChat& chat : chatArray) {
        if (DataManager::CheckFriendByID(chat.userId)) addChatData(chat);
    }
    announceUnread();
    saveAllData();
}

void addChatData(const PrivateChat& chatData) {
    loadChatDataByUserId(chatData.userId);
    History& history = state().histories[chatData.userId];
    history.records.push_back(chatData);
    history.changed = true;
    if (!chatData.isSelf) ++unreadCounts()[chatData.userId];
}

void cacheSendChatData(int messageId, int64_t userId, const std::string& message) {
    state().awaitingReceipt.emplace(messageId, PrivateChat{{.userId = userId, .message = message}, true});
}

void addSelfChatData(int messageId, int64_t time) {
    const auto [first, end] = state().awaitingReceipt.equal_range(messageId);
    if (first == end) return;
    PrivateChat chat = std::move(state().awaitingReceipt.extract(first).mapped());
    chat.sendTime = time;
    addChatArray({chat});
    dispatchEvent(SEND_CHAT_MESSAGE_OVER{.userId = chat.userId});
}

void loadChatDataByUserId(int64_t userId) {
    History& history = state().histories[userId];
    if (std::exchange(history.loaded, true)) return;
    const std::string path = historyPath(userId);
    const Json file = loadJsonByPath(path);
    const auto rows = file.items();
    if (Files::exists(path) &&
        (!file.isArray() || !std::all_of(rows.begin(), rows.end(), [](const Json& row) { return row.isObject(); })))
        setAside(path);
    for (const Json& row : rows) {
        if (row.isObject())
            history.records.push_back({MessageJson::fromJson<record::FriendChat>(row), row["isSelf"].asBool()});
    }
}

void loadAllChatData() {
    for (const std::string& name : Files::list(chatFolder())) {
        if (const auto id = userIdOf(name)) loadChatDataByUserId(*id);
    }
}

const std::vector<PrivateChat>& getChatDataByUserId(int64_t userId) {
    if (state().histories.contains(userId)) setUnreadZeroByUserId(userId);
    return state().histories[userId].records;
}

void removeChatDataByUserId(int64_t userId) {
    // Emptied in place, because a chat page may still refer to it.
    state().histories[userId] = {};
    if (unreadCounts().erase(userId) > 0) saveUnreadList();
    const std::string path = historyPath(userId);
    if (!Files::exists(path) || !Files::remove(path)) {
        logInfo("[ChatDataManage] ChatDataManage:removeJosnByPath 文件不存在:{}", path);
    }
    loadUnreadList();
}

void loadUnreadList() {
    CheckNoFriendUnreadList();
    state().friendsKnown = true;
    for (const GC_MAINMENU_CHAT_MESSAGE& batch : std::exchange(state().heldBatches, {})) receiveBatch(batch);
}

const std::map<int64_t, int>& getUnreadList() { return unreadCounts(); }

int getUnreadNumberByUserId(int64_t userId) { return unreadCounts()[userId]; }

void setUnreadZeroByUserId(int64_t userId) {
    unreadCounts()[userId] = 0;
    saveUnreadList();
    announceUnread();
}

bool isUnread() {
    const auto& counts = state().unread;
    return std::any_of(counts.begin(), counts.end(), [](const auto& entry) { return entry.second > 0; });
}

void saveAllData() {
    for (auto& [userId, history] : state().histories) {
        if (history.changed) history.changed = !saveHistory(userId, history);
    }
    GameInfo::setChatIndex(getChatIndex());
    saveUnreadList();
}

void saveUnreadList() {
    Json entries = Json::object();
    for (const auto& [userId, count] : unreadCounts()) {
        entries.set(std::to_string(userId), Json::object({{"unreadNum", count}}));
    }
    saveJsonByPath(unreadPath(), entries);
}

} // namespace ChatDataManage

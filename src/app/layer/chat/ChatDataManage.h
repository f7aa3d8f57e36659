// The player's private chats on this device: a history file for each friend, the unread counts, and the index of the
// last batch that the server delivered. It follows the user id of the profile.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "app/messages_cn/chat/ChatMessages.h"

// `userId` is the friend's, also in the player's own messages.
struct PrivateChat : record::FriendChat {
    bool isSelf = false;
};

namespace ChatDataManage {

int64_t getChatIndex();
// Reaches the state file with the next `saveAllData`.
void setChatIndex(int64_t chatIndex);

// Stores a batch, unless its index is the known one, and acknowledges it. Before `loadUnreadList` it waits
// unacknowledged.
void receiveBatch(const GC_MAINMENU_CHAT_MESSAGE& batch);
// Keeps the records of friends, counts them as unread, and saves.
void addChatArray(const std::vector<PrivateChat>& chatArray);
void addChatData(const PrivateChat& chatData);
// An own message waits for the server's receipt, which puts it into the history and dispatches SEND_CHAT_MESSAGE_OVER.
void cacheSendChatData(int messageId, int64_t userId, const std::string& message);
void addSelfChatData(int messageId, int64_t time);

// A damaged file is set aside, and what can be read of it goes on.
void loadChatDataByUserId(int64_t userId);
void loadAllChatData();
// The live history, which is then marked as read; empty until it has been loaded.
const std::vector<PrivateChat>& getChatDataByUserId(int64_t userId);
// After the friend has left the friends data.
void removeChatDataByUserId(int64_t userId);

// Once the friend list is known: drops the counts of former friends, and takes in the batches that waited.
void loadUnreadList();
const std::map<int64_t, int>& getUnreadList();
int getUnreadNumberByUserId(int64_t userId);
void setUnreadZeroByUserId(int64_t userId);
bool isUnread();

// The changed histories, the unread counts and the index.
void saveAllData();
// What the classic lobby calls.
inline void savaAllChatData() { saveAllData(); }
void saveUnreadList();

} // namespace ChatDataManage

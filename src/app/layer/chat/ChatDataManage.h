// The player's private chats on this device: a history file for each friend, the unread counts, and the index of the
// last batch that the server delivered. It follows the user id of the profile.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "app/messages_cn/chat/ChatMessages.h"

// `userId` is the friend's id, even in the player's own messages.
struct PrivateChat : record::FriendChat {
    bool isSelf = false;
};

namespace ChatDataManage {

int64_t getChatIndex();
// The next `saveAllData` writes it to the state file.
void setChatIndex(int64_t chatIndex);

// Stores a batch, unless its index shows that it is known, and acknowledges it. Until `loadUnreadList` is called,
// batches wait unacknowledged.
void receiveBatch(const GC_MAINMENU_CHAT_MESSAGE& batch);
// Stores the records of friends, counts them as unread, and saves.
void addChatArray(const std::vector<PrivateChat>& chatArray);
void addChatData(const PrivateChat& chatData);
// A sent message waits for the server's receipt, which puts it into the history and dispatches SEND_CHAT_MESSAGE_OVER.
void cacheSendChatData(int messageId, int64_t userId, const std::string& message);
void addSelfChatData(int messageId, int64_t time);

// A damaged file is set aside, and its readable part is used.
void loadChatDataByUserId(int64_t userId);
void loadAllChatData();
// The live history, which this call marks as read; empty until it has been loaded.
const std::vector<PrivateChat>& getChatDataByUserId(int64_t userId);
// To be called after the friend has been removed from the friends data.
void removeChatDataByUserId(int64_t userId);

// To be called once the friend list is known: drops the counts of former friends, and stores the batches that waited.
void loadUnreadList();
const std::map<int64_t, int>& getUnreadList();
int getUnreadNumberByUserId(int64_t userId);
void setUnreadZeroByUserId(int64_t userId);
bool isUnread();

// Saves the changed histories, the unread counts and the index.
void saveAllData();
// The name that the classic lobby uses.
inline void savaAllChatData() { saveAllData(); }
void saveUnreadList();

} // namespace ChatDataManage

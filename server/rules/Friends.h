// Friendships, private chat, and who is online. Computer players take part: they accept, answer, and may be invited.
#pragma once

#include "app/messages_cn/friends/FriendsMessages.h"
#include "server/rules/World.h"

struct CG_MAINMENU_CHAT_MESSAGE;

namespace server {

class Friends {
public:
    explicit Friends(World& world);

    void tick();
    // Tells the friends of a changed name or look.
    void showAnew(const Account& account);

private:
    enum State { Offline, InMatch, Matching, Free };

    void answerFriendships();
    void answerSearches();
    void answerChat();

    void listFriends(Player& player);
    std::vector<record::Friend> search(const Player& player, const std::string& text);
    Account* accountOf(int64_t userId);
    void ask(Player& asker, int64_t userId);
    // Returns the error for the player who accepts; empty if it worked.
    std::string agree(Account& account, int64_t askerId);
    void part(Player& player, int64_t userId);

    void hear(Player& author, const CG_MAINMENU_CHAT_MESSAGE& line);
    // What a computer player writes back.
    std::string answerOf(const Account& bot, const Account& author);
    void deliver(Account& account, record::FriendChat line);
    // Repeated until the client acknowledges the batch's index.
    void sendBatch(Account& account);
    void acknowledge(Player& player, int64_t index);

    State stateOf(const Account& account);
    record::Friend recordOf(const Account& account);
    std::vector<record::Friend> recordsOf(const std::vector<int64_t>& userIds);
    void tell(int64_t userId, const AnyMessage& message);
    void soon(std::function<void()> deed);

    World& _world;
    // What computer players are about to do, by its time.
    std::multimap<double, std::function<void()>> _deeds;
    // The states that the friends were last told.
    std::map<int64_t, State> _states;
    std::map<int64_t, double> _batchSentAt;
    // The latest line with its number, by author and reader.
    std::map<std::pair<int64_t, int64_t>, std::pair<int, std::string>> _latestLines;
    // The session in which the player was reminded of the requests that wait.
    std::map<int64_t, std::string> _reminded;
};

} // namespace server

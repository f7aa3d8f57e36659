#include "server/rules/Friends.h"

#include "engine/Clock.h"
#include "engine/text/Utf8.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"
#include "server/rules/Regulars.h"
#include "server/rules/Teams.h"

namespace server {
namespace {

constexpr size_t MostFriends = 100;
constexpr size_t MostFound = 20;
constexpr size_t LongestLine = 50;
constexpr double BatchPatience = 5;
const std::vector<const char*> Answers{
    "Hey! Want to run a dungeon together?", "Ha, I was just thinking of you.", "Invite me into your team, I'm free.",
    "Have you beaten the first boss yet?",  "I found a new helmet today!",     "See you in town.",
};
const std::vector<const char*> OlderLobbysAnswers{
    "Hey! Up for a match?",
    "Ha, I was just thinking of you.",
    "Invite me into your team, I'm free.",
    "Have you beaten the last wave yet?",
    "I got a new weapon today!",
    "See you around.",
};
const std::vector<const char*> PartnersAnswers{
    "Ready when you are!", "Right behind you.", "Where to next?", "I have your back.", "Lead the way!",
};

bool holds(const std::vector<int64_t>& list, int64_t userId) {
    return std::find(list.begin(), list.end(), userId) != list.end();
}

std::string lower(std::string text) {
    for (char& c : text) c = static_cast<char>(std::tolower(static_cast<uint8_t>(c)));
    return text;
}

bool isFull(const Account& account) { return account.friends.size() >= MostFriends; }

} // namespace

Friends::Friends(World& world) : _world(world) {
    answerFriendships();
    answerSearches();
    answerChat();
}

void Friends::answerFriendships() {
    _world.on<CG_FRIEND_LIST>([this](Player& player, auto&) { listFriends(player); });
    _world.on<CG_APPLY_FRIEND_LIST>(
        [this](Player& player, auto&) { player.send(GC_APPLY_FRIEND_LIST{recordsOf(player.account.friendRequests)}); });
    _world.on<CG_ADD_FRIEND>([this](Player& player, auto& request) { ask(player, request.friendId); });
    _world.on<CG_ADD_FRIEND_AGREE>([this](Player& player, auto& request) {
        if (const std::string refusal = agree(player.account, request.friendId); !refusal.empty())
            player.send(GC_ADD_FRIEND_AGREE{refusal});
    });
    _world.on<CG_ADD_FRIEND_CANCEL>(
        [](Player& player, auto& request) { std::erase(player.account.friendRequests, request.friendId); });
    _world.on<CG_DELETE_FRIEND>([this](Player& player, auto& request) { part(player, request.friendId); });
}

void Friends::answerSearches() {
    _world.on<CG_SEARCH_FRIENDWITHID>([this](Player& player, auto& request) {
        player.send(GC_SEARCH_FRIENDWITHID{.userList = search(player, request.userID)});
    });
    _world.on<CG_SEARCH_FRIEND>([this](Player& player, auto& request) {
        player.send(GC_SEARCH_FRIEND{.userList = search(player, request.userName)});
    });
}

void Friends::answerChat() {
    _world.on<CG_MAINMENU_CHAT_MESSAGE>([this](Player& player, auto& line) { hear(player, line); });
    _world.on<CG_SYN_CHAT_INDEX>([this](Player& player, auto& request) { acknowledge(player, request.chatIndex); });
}

void Friends::tick() {
    const double now = Clock::now();
    while (!_deeds.empty() && _deeds.begin()->first <= now) _deeds.extract(_deeds.begin()).mapped()();

    for (const Player* player : _world.players()) {
        _states.try_emplace(player->id(), Offline);
        if (player->logic && player->account.chat.sent && now - _batchSentAt[player->id()] > BatchPatience)
            sendBatch(player->account);
    }
    for (auto& [userId, known] : _states) {
        const Account& account = *_world.accounts.find(userId);
        const State state = stateOf(account);
        const State before = std::exchange(known, state);
        if (before == state) continue;
        // A match changes trophies, level and power, too.
        if (before == InMatch) showAnew(account);
        for (const int64_t friendId : account.friends) tell(friendId, GC_UPDATE_FRIEND_STATE{recordOf(account)});
    }
}

// Sends whole lists, because a changed state alone would leave the old name there.
void Friends::showAnew(const Account& account) {
    for (const int64_t friendId : account.friends) {
        if (Player* player = _world.player(friendId)) player->send(GC_FRIEND_LIST{recordsOf(player->account.friends)});
    }
}

void Friends::listFriends(Player& player) {
    player.send(GC_FRIEND_LIST{recordsOf(player.account.friends)});
    if (std::exchange(_reminded[player.id()], player.token) == player.token) return;
    for (const record::Friend& asker : recordsOf(player.account.friendRequests)) player.send(GC_ADD_FRIEND{"", asker});
}

std::vector<record::Friend> Friends::search(const Player& player, const std::string& text) {
    std::vector<record::Friend> found;
    if (text.empty()) return found;
    const auto consider = [&](const Account& account) {
        const record::UserInfo& info = account.info;
        const bool matches =
            std::to_string(info.userId) == text || lower(info.nickName).find(lower(text)) != std::string::npos;
        if (matches && info.userId != player.id()) found.push_back(recordOf(account));
        return found.size() == MostFound;
    };
    if (_world.accounts.findIf(consider)) return found;
    for (int64_t userId = FirstRegularId; const auto card = cardOfRegular(userId); ++userId) {
        if (!_world.accounts.find(userId) && consider({.info = *card})) break;
    }
    return found;
}

// A computer player known only from the leaderboards gets an account with the first request.
Account* Friends::accountOf(int64_t userId) {
    Account* known = _world.accounts.find(userId);
    const auto card = known ? std::nullopt : cardOfRegular(userId);
    if (!card) return known;
    Account& account = _world.accounts.resident(userId, card->nickName);
    record::UserInfo& info = account.info;
    info.photo = card->photo;
    info.sex = card->sex;
    info.level = card->level;
    info.cups = card->cups;
    info.force = card->force;
    info.ownedWeapons = card->ownedWeapons;
    info.ownedHeros = card->ownedHeros;
    account.equips = card->ownedEquips;
    return &account;
}

void Friends::ask(Player& asker, int64_t userId) {
    Account* other = accountOf(userId);
    const std::string refusal = !other                                    ? "PlayerNotFound"
                                : userId == asker.id()                    ? "InvalidRequest"
                                : holds(asker.account.friends, userId)    ? "AlreadyFriends"
                                : isFull(asker.account) || isFull(*other) ? "FriendsFull"
                                                                          : "";
    if (!refusal.empty()) return asker.send(GC_ADD_FRIEND{refusal});
    if (!holds(other->friendRequests, asker.id())) other->friendRequests.push_back(asker.id());
    asker.send(GC_ADD_FRIEND{"success", recordOf(*other)});
    tell(userId, GC_ADD_FRIEND{"", recordOf(asker.account)});
    if (isBot(*other)) soon([this, other, askerId = asker.id()] { agree(*other, askerId); });
}

std::string Friends::agree(Account& account, int64_t askerId) {
    Account* asker = _world.accounts.find(askerId);
    const int64_t userId = account.info.userId;
    // A client that accepts again must have missed the answer.
    if (asker && holds(account.friends, askerId)) {
        tell(userId, GC_ADD_FRIEND_AGREE{"success", recordOf(*asker)});
        return {};
    }
    if (!asker || !holds(account.friendRequests, askerId)) return "InvalidRequest";
    if (isFull(account) || isFull(*asker)) return "FriendsFull";
    std::erase(account.friendRequests, askerId);
    std::erase(asker->friendRequests, userId);
    account.friends.push_back(askerId);
    asker->friends.push_back(userId);
    tell(userId, GC_ADD_FRIEND_AGREE{"success", recordOf(*asker)});
    tell(askerId, GC_ADD_FRIEND_AGREE{"", recordOf(account)});
    return {};
}

void Friends::part(Player& player, int64_t userId) {
    Account* other = _world.accounts.find(userId);
    if (!std::erase(player.account.friends, userId) || !other) return;
    std::erase(other->friends, player.id());
    tell(userId, GC_DELETE_FRIEND{player.id()});
}

void Friends::hear(Player& author, const CG_MAINMENU_CHAT_MESSAGE& line) {
    if (holdsBlockedWord(line.message)) return author.send(GC_SCEREE_ERROR{"BlockedWord"});
    const size_t length = Utf8::length(line.message);
    if (length == 0 || length > LongestLine || !holds(author.account.friends, line.sendToUserId)) return;
    const int64_t now = Clock::nowMs();
    author.send(GC_RECEIVE_CHAT{line.messageId, now});
    // If the receipt was lost with the link, the client sends the line again.
    const std::pair numbered{line.messageId, line.message};
    if (std::exchange(_latestLines[{author.id(), line.sendToUserId}], numbered) == numbered) return;
    Account& reader = *_world.accounts.find(line.sendToUserId);
    if (!isBot(reader)) return deliver(reader, {.userId = author.id(), .message = line.message, .sendTime = now});
    soon([this, &reader, &account = author.account] {
        deliver(account,
                {.userId = reader.info.userId, .message = answerOf(reader, account), .sendTime = Clock::nowMs()});
    });
}

std::string Friends::answerOf(const Account& bot, const Account& author) {
    const Player* player = _world.player(author.info.userId);
    const Teams::Team* team = player ? _world.teams().of(*player) : nullptr;
    const bool isPartner = team && team->states.contains(bot.info.userId);
    if (isPartner) return _world.chance.pick(PartnersAnswers);
    return _world.chance.pick(player && _world.matches().isClassicPlayer(*player) ? OlderLobbysAnswers : Answers);
}

void Friends::deliver(Account& account, record::FriendChat line) {
    account.chat.lines.push_back(std::move(line));
    if (!account.chat.sent) sendBatch(account);
}

void Friends::sendBatch(Account& account) {
    record::StoredChat& chat = account.chat;
    if (chat.lines.empty()) return;
    if (!chat.sent) {
        chat.sent = static_cast<int>(chat.lines.size());
        // A device remembers one index for all accounts used on it, so no two accounts may reach the same one.
        chat.index = std::max(chat.index + 1, Clock::nowMs() * 1000 + account.info.userId % 1000);
    }
    _batchSentAt[account.info.userId] = Clock::now();
    tell(account.info.userId,
         GC_MAINMENU_CHAT_MESSAGE{{chat.lines.begin(), chat.lines.begin() + chat.sent}, chat.index});
}

void Friends::acknowledge(Player& player, int64_t index) {
    record::StoredChat& chat = player.account.chat;
    if (index == chat.index) {
        chat.lines.erase(chat.lines.begin(), chat.lines.begin() + chat.sent);
        chat.sent = 0;
    }
    sendBatch(player.account);
}

Friends::State Friends::stateOf(const Account& account) {
    const Player* player = _world.player(account.info.userId);
    if (_world.hub().isStrolling(account.info.userId)) return Free;
    if (!player || !player->logic) return Offline;
    return _world.matches().matchOf(*player) ? InMatch : _world.matches().searchOf(*player) ? Matching : Free;
}

record::Friend Friends::recordOf(const Account& account) {
    const record::UserInfo& info = account.info;
    return {.friendId = info.userId,
            .friendName = info.nickName,
            .photo = info.photo,
            .state = stateOf(account),
            .level = info.level,
            .cups = info.cups,
            .sex = info.sex,
            .city = info.city,
            .combats = info.force};
}

std::vector<record::Friend> Friends::recordsOf(const std::vector<int64_t>& userIds) {
    std::vector<record::Friend> records;
    for (const int64_t userId : userIds) {
        if (const Account* account = _world.accounts.find(userId)) records.push_back(recordOf(*account));
    }
    return records;
}

void Friends::tell(int64_t userId, const AnyMessage& message) {
    if (Player* player = _world.player(userId)) player->send(message);
}

void Friends::soon(std::function<void()> deed) {
    _deeds.emplace(Clock::now() + _world.chance.real(1.5f, 3), std::move(deed));
}

} // namespace server

// The team chat of a battle: ready phrases for the team and emotes for everybody, sent at most every 2 seconds. It also
// keeps who follows the leader's jump. The screens in `game/ui/battle/chat` show its two lists.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>

#include "engine/Signal.h"
#include "varogame/BindArray.h"

class BattleGameModule;
struct GC_AUTO_FOLLOW_JUMP;
struct GC_CHAT_MESSAGE;

namespace BattleChatDefined {

// The phrases' texts. Their numbers, which travel to the server, count from 1.
inline constexpr std::array QuickArray{"regroupambush", "watchsurround", "equipmenthere",
                                       "enemyspotted",  "helpme",        "parachutenow"};
constexpr int EmojiCount = 4;

namespace FollowStates {
// `NoLeader`: the leader has left.
constexpr int Alone = 0, Follow = 1, NoLeader = 2;
} // namespace FollowStates

} // namespace BattleChatDefined

class BattleChatModule {
public:
    struct Phrase {
        int64_t senderId = 0;
        int content = 0; // the phrase's number
    };
    struct FollowRecord {
        int state = 0;
        std::string tips; // ready to be shown
        int64_t userId = 0;
    };

    static std::shared_ptr<BattleChatModule> Create() { return std::make_shared<BattleChatModule>(); }
    BattleChatModule();

    // To be called when roster and team know the players.
    void OnEnter(BattleGameModule& game);
    void OnExit() { _events.clear(); }
    void OnUpdate(float dt);

    // Both lists are emptied now and then; only their additions count.
    const BindArray<Phrase>& TeamChat() const { return _teamChatArray; }
    const BindArray<FollowRecord>& FollowArray() const { return _teamFollowArray; }

    // Within 2 seconds of the last one, shows a toast and returns false. A message appears when the server relays it.
    bool SendQuickMsg(int number);
    bool SendEmojiMsg(int number);
    // False for a player who follows the leader's jump.
    bool IsCanJump() const { return _isCanJump; }

private:
    bool _Send(int channel, int type, int number);
    void _OnReceiveChat(const GC_CHAT_MESSAGE& message);
    void _OnReceiveFollow(const GC_AUTO_FOLLOW_JUMP& message);
    void _OnPlayerExit(int64_t userId);
    void _CheckJump(const GC_AUTO_FOLLOW_JUMP* answer = nullptr);

    BattleGameModule* _game = nullptr;
    float _intervalCD = 0; // seconds
    bool _isCanJump = false;
    BindArray<Phrase> _teamChatArray;
    BindArray<FollowRecord> _teamFollowArray;
    Connections _events;
};

// The game's side of the server links: the pump that puts received messages on the event bus, connecting and logging
// in, the battle link, and the server's notices that concern no single screen.
#pragma once

#include <functional>
#include <optional>

#include "app/messages_cn/Declare.h"

class MessageService;
struct GC_BATTLE_KEY;
struct GC_COMPETITION_SEASON_OVER;
struct GC_GAME_OVER_GRADE;
struct GC_LEVEL_UP;
struct GC_SEASON_LEVEL_UP;
struct GC_SYSTEM_ANNOUNCE;

class NetworkManager {
public:
    struct ServerCloseData {
        std::string content;
        // Unix milliseconds; 0 or less when no time was given.
        int64_t openTime = 0;
    };

    struct ChatLine {
        int64_t userId = 0;
        std::string message;
    };

    struct HitBatch {
        int64_t attackUserId = 0;
        int64_t hitUserId = 0;
        int id = 0;
        int bulletNumber = 1;
        int frame = 1;
    };

    // Subscribes to private chat, mail, the result of a binding, payments and cards, announcements, new levels and
    // ranks. Part of every start-up.
    static void init();
    // The classic lobby's further notices: feedback, guided matches, a lost match and the season's end.
    static void initEvent();
    static MessageService& socket();

    // The pump. No message is received before InitMsg, which also marks the logic link as down.
    static void InitMsg();
    static void updateMessage();
    // updateMessage, then sendHit.
    static void update(float dt);
    // Stops listening to the service and closes both links. A reset of the modules does the same.
    static void unregisterMessage();
    // The same, but it also drops the messages that have arrived already or wait to be sent.
    static void leave();

    // The logic link.
    static void InitTcpIp(const std::string& ip, int port);
    static void ConnectTcp();
    static void setServerIP(const std::string& ip);
    static void setServerPort(int port);
    static void connectToTcpServer();
    static void closeSocket();
    // The two ways in which the heartbeat systems reopen it: the service's `reconnectInit` and `init`.
    static void reconnectInit();
    static void connectAfresh();
    // False from the moment at which the link is known to have dropped. The heartbeats must notice a silent link.
    static bool isConnecting();
    // The link has dropped or was opened anew, and the server hasn't resumed the session on it yet.
    static bool isSessionLost();
    // Call when the server has resumed the session: ends that state, and dispatches GameReConnect.
    static void tellReconnected();

    static void setCheckURL(std::string url);
    static const std::string& getCheckURL();
    static void SetBalancingUrl(std::optional<std::string> url);
    static const std::optional<std::string>& BalancingUrl();
    static void setServerCloseData(std::optional<ServerCloseData> data);
    static const std::optional<ServerCloseData>& getServerCloseData();
    // Null until the server has sent one.
    static const GC_SYSTEM_ANNOUNCE* getSystemNotice();
    static const GC_COMPETITION_SEASON_OVER* getSeasonOverData();
    // These update the profile, and pass what the player should see to `MainResultManager`.
    static void rectiveSeasonOver(const GC_COMPETITION_SEASON_OVER& message);
    static void receiveUpgrade(const GC_LEVEL_UP& message);
    static void rectiveSeasonResult(const GC_SEASON_LEVEL_UP& message);
    static void receiveRankChange(const GC_GAME_OVER_GRADE& message);

    // Shows the loading sign. `isBound`: 0 first try, 1 bind, 2 don't bind.
    static void sendLogin(int isBound = 0);
    // Sends now if the server can receive it, otherwise as soon as it can, in the order of the calls. A later send of
    // the same name replaces a waiting one. If a link fell silent and had to be given up, everything sent on it since
    // then is sent again on the next one.
    static void sendAsyncMessage(std::string_view name, std::function<void()> send, bool isLoadSign = false);
    // sendAsyncMessage(CG_FRIEND_LIST{}, true)
    template <class Message, int Id = Message::MessageId>
    static void sendAsyncMessage(Message message, bool isLoadSign = false) {
        sendAsyncMessage(
            Message::Name, [message] { sendDeclaredMessage(Id, &message); }, isLoadSign);
    }
    // The same for messages that all have to be sent: none replaces another.
    template <class Message, int Id = Message::MessageId>
    static void sendEachMessage(Message message) {
        sendAsyncMessage({}, [message] { sendDeclaredMessage(Id, &message); });
    }
    // Makes the lobby open the mailbox, which asks for the list.
    static void sendMailList();
    static void sendSysChatIndex(int64_t chatIndex);
    static void sendMainMenuChatMessage(const ChatLine& line);

    // The battle link.
    static void InitBattleKey(const GC_BATTLE_KEY& data);
    static void ConnectUdpBattle();
    // For the store-review mode.
    static void ConnectTcpBattle();
    // Reopens the battle link the way it was last opened, over UDP or TCP.
    static void reconnectBattle();
    static void SendCheckBattleKey();
    static void closeBattleConnect();
    static void setUdpKey(std::string key);
    static const std::string& UdpKey();

    // Reports of the classic match.
    static void sendRealToBattle(int level = 0);
    static void sendGameStates();
    // Sent in a digest in place of a count. The server never counts below 0, so it sends everything again.
    static constexpr int Outdated = -100;
    // Hits of one weapon on one target are sent together, with the third flush after the first hit.
    static void addHitMessage(int64_t hurtUserId, int64_t attackUserId, int weaponId);
    static void sendHit();
    // The tutorial's flush: it sends nothing, and drops a batch at its tenth flush.
    static void GuideSendHit();
    static std::vector<HitBatch>& hitMessages();

    // The classic matches' keep-alive and reconnection. `sendHeartBeat` is called every frame, and also starts to
    // reconnect a lost link.
    static void sendHeartBeat();
    static void setSendUdpHeartBeat(bool enabled);
    static void reconnectToTcpSchedule();
    static void reconnectToTcp();
    static void reconnectToUdpSchedule();
    static void closeTcpHandler();
    static void closeUdpHandler();
    static void receiveNeedReconnectToUdp();
    static void receiveResultReconnectToUdp(int result);
};

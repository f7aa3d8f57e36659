// A computer player at the far end of real links. It knows only what the server tells it, and plays a dungeon alone or
// as a partner. It has no bullets: it reports its hits, and those it takes, by chance.
#pragma once

#include "app/messages_cn/MatchRecords.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/prefab/map/info/Floor.h"
#include "server/Caller.h"
#include "server/rules/Accounts.h"
#include "server/rules/Chance.h"

namespace server {

class Bot {
public:
    struct Character {
        std::string name = "Robin";
        // The beginning of the bot's device id; its name follows.
        std::string_view device = BotDevice;
        // It begins the fights and goes through the doors; otherwise it leaves that to its partner.
        bool leads = false;
        bool rescues = true;
        bool fights = true;
        // The bot fights in earnest only if its partner has done more in the room, or if one of them is badly hurt.
        bool holdsBack = false;
        // The share of its shots that hit, and of the monsters' attacks on it that do.
        float aim = 0.8f;
        float clumsiness = 0.3f;
    };

    // Logs in at once, to the account that goes with its name.
    Bot(std::unique_ptr<Transport> transport, LinkAddress address, Character character);

    // To be called often.
    void work();

    // These take effect once it is logged in.
    void comeToHub(Vec2 at);
    void goToTable(Vec2 seat);
    void search(int matchMode, int raidsId);
    // Gives up waiting, and leaves the team and the hub.
    void rest();

    int64_t userId() const { return _caller.userId(); }
    Caller& caller() { return _caller; }
    bool isInRun() const { return _run.has_value(); }
    // Of its last run.
    const std::optional<GC_PVE_GAME_OVER>& result() const { return _result; }
    // How often the server has corrected the bot's picture of a run.
    int corrections() const { return _corrections; }

    Character character;

private:
    struct Other {
        Vec2 at;
        bool downed = false;
        double shownAt = 0;
        // Badly hurt.
        bool hurt = false;
    };
    // What the bot knows of the run.
    struct Picture {
        int raidsId = 0;
        int level = 0;
        int wave = 0;
        int waves = 0;
        bool alone = true;
        int hp = 0;
        bool downed = false;
        bool hurt = false;
        // How much more damage the bot has done to this room's monsters than its partner.
        int lead = 0;
        double shotInterval = 0;
        std::map<int64_t, Other> monsters;
        std::map<int64_t, Other> partners;
        int playerState = 0;
        int buffState = 0;
        int drops = 0;
        bool grown = false;
        bool firing = false;
        bool rescuing = false;
        double nextShot = 0;
        double nextRequest = 0;
        double nextDigest = 0;
    };

    // Bot.cpp
    void hear(const AnyMessage& message);
    bool hearOfTeam(const AnyMessage& message);
    void comeHome();
    void enterHub(Vec2 at);
    void walk();
    void startMatch();

    // BotFight.cpp
    void hearInRun(const AnyMessage& message);
    void enterRoom(int level, int mapId, int wave, int waves, const record::PlayerCombatInfo& self);
    bool meet(const record::PlayerCombatInfo& info);
    void changeHp(const GC_CHANGE_HP& change);
    void choose(const std::vector<record::Buff>& offer);
    void play();
    void rescue();
    void fight();
    bool leavesItToPartner() const;
    void moveOn();
    void setFiring(bool firing);
    // Sends the request, unless another one was sent only just now.
    void ask(const AnyMessage& request);

    Caller _caller;
    Chance _chance{7};
    std::vector<std::function<void()>> _wishes;
    std::optional<Floor> _floor;
    Vec2 _at;
    Vec2 _goal;
    double _nextStep = 0;
    bool _inHub = false;
    bool _seeksTable = false;
    // As the partner has chosen it.
    int _teamMode = 0;
    // The partner has handed the lead over, and is ready.
    bool _leadsTeam = false;
    bool _isPartnerReady = false;
    double _nextStart = 0;
    std::optional<Picture> _run;
    std::optional<GC_PVE_GAME_OVER> _result;
    int _corrections = 0;
};

} // namespace server

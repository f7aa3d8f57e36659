// Teams of two: invitations, the auto-team table, and who leads.
#pragma once

#include <set>

#include "app/messages_cn/MatchRecords.h"
#include "server/rules/World.h"

namespace server {

class Teams {
public:
    struct Team {
        std::string key;
        // The leader first.
        std::vector<Player*> members;
        std::set<int64_t> ready;
        // The states that the members were last told.
        std::map<int64_t, int> states;
        // The kind of match that was chosen last; 0 before that.
        int mode = 0;

        void tell(const AnyMessage& message) const;
    };

    explicit Teams(World& world);

    void tick();
    // The player's session has ended.
    void forget(Player& player);
    // Null for a player without a team.
    Team* of(const Player& player);
    // Strollers who have been invited, but whose bot hasn't entered the hub yet.
    std::vector<int64_t> called() const;
    // Somebody who waits at the table for a partner.
    Player* waitingAtTable();
    record::PartnerInfo infoOf(const Player& player);
    // To be called when a match begins. Players then have to get ready again; a computer player always is ready.
    void endReadiness(const Player& player);
    // Tells the team of a changed name, hero or gun.
    void showAnew(const Player& player);

private:
    struct Call {
        int64_t hostId;
        int64_t guestId;
        int gameType;
        double since;
    };

    void answerInvitations();
    void invite(Player& host, int64_t guestId, int gameType);
    void hearCalls();
    void answerUpkeep();
    void describe(Player& player);
    void accept(Player& guest, int64_t hostId);
    std::string refusalOfPair(const Player& one, const Player* other);
    Team& form(Player& leader, Player& second);
    void part(Player& leaver, int reason);
    // The player's team, if the player leads it and `partnerId` is its other member.
    Team* ledBy(const Player& player, int64_t partnerId);
    std::vector<record::PartnerInfo> infosOf(const Team& team);

    World& _world;
    std::deque<Team> _teams;
    std::vector<Call> _calls;
    // Host and guest.
    std::set<std::pair<int64_t, int64_t>> _invitations;
    // In the order in which they came, with or without a partner.
    std::vector<Player*> _atTable;
};

} // namespace server

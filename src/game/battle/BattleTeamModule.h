// The local player's team in a battle: who is in it, in which order they are shown, and who leads.
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "app/messages_cn/MatchRecords.h"

struct GC_SWITCH_TO_BATTLE_GROUND;

class BattleTeamModule {
public:
    struct Member : record::PartnerInfo {
        bool isLeader = false;
        int heroId = 1; // known once the match is loaded
    };

    void SetData(const GC_SWITCH_TO_BATTLE_GROUND& data);
    // Everything is loaded: the roster knows the heroes.
    void OnEnter();
    void Leave(int64_t userId);

    size_t MemberCount() const { return _order.size(); }
    // Without an id, the local player.
    bool IsLeader(std::optional<int64_t> userId = std::nullopt) const;
    // A team member other than the local player, who is in the match.
    bool IsPartner(int64_t userId) const;
    bool InTeam(int64_t userId) const;

    // In the order shown, the leader first, until `visit` returns false. `EachPartners` leaves the local player out;
    // the index counts from 1.
    void EachPartners(const std::function<bool(int64_t userId, const Member&)>& visit) const;
    void ForEachMember(const std::function<bool(int64_t userId, const Member&, int index)>& visit) const;

private:
    int64_t _leaderId = 0;
    std::map<int64_t, Member> _members;
    std::vector<int64_t> _order;
};

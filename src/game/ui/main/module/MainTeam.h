// The player's team of at most two, as the lobby shows it. It follows the server's team messages in every scene.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Signal.h"

struct GC_LEAVE_TEAM_STATE;
struct GC_MATCH_TEAM_SUCCESS;
namespace record {
struct PartnerInfo;
}

class MainTeammate {
public:
    enum class Presence { Offline, InMatch, Free };

    explicit MainTeammate(const record::PartnerInfo& info);

    int64_t Id() const { return _userId; }
    const std::string& Name() const { return _name; }
    void SetNickName(std::string name) { _name = std::move(name); }
    const std::string& Photo() const { return _photo; }
    Presence Where() const { return _presence; }

private:
    friend class MainTeam;

    int64_t _userId;
    std::string _name;
    std::string _photo;
    Presence _presence;
};

class MainTeam {
public:
    // The `state` of a player who has just appeared on the hub.
    static constexpr int OnTheHub = 1;

    MainTeam();

    // 1 while the player is alone.
    int Number() const { return static_cast<int>(_members.size()); }
    // False for everybody, the player too, while there is no partner.
    bool IsInTeammate(int64_t userId) const;
    bool IsLeader(int64_t userId) const { return IsInTeammate(userId) && userId == _leaderId; }
    MainTeammate& GetSelf() { return _members.front(); }
    // Null while the player is alone.
    const MainTeammate* GetTeammate() const { return Number() > 1 ? &_members.back() : nullptr; }

    // The player alone, as the profile has it now.
    void Reset();
    void OnReceiveInTeam(const GC_MATCH_TEAM_SUCCESS& team);
    // These two ignore a player who isn't a member.
    void OnReceivePartnerState(int64_t userId, int state);
    void UpdatePhoto(int64_t userId, const std::string& photo);

    Connection OnChanged(std::function<void()> listener) { return _changed.connect(std::move(listener)); }

private:
    void _SetMembers(int64_t leaderId, const std::vector<record::PartnerInfo>& infos);
    void _Change(int64_t userId, const std::function<void(MainTeammate&)>& change);
    void _OnLeave(const GC_LEAVE_TEAM_STATE& message);

    std::vector<MainTeammate> _members; // the player first
    int64_t _leaderId = 0;
    Signal<> _changed;
    Connections _events;
};

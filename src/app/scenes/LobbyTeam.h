// The player's team in the first generation's lobby. It follows the server, keeps `DataManager::teamMembersInfo` and
// `gameModeData`, and tells the main layer what to draw anew.
#pragma once

#include "engine/Signal.h"

struct GC_ACCEPT_FRIEND_INFO;
struct GC_LEADER_CHANGE;
struct GC_LEAVE_TEAM_STATE;
struct GC_MATCH_READY_STATE;
struct GC_PARTNER_CHANGE;
struct GC_PARTNER_STATE_CHANGE;
struct GC_RECEIVE_INVITE_FRIEND_MATCH;
struct UPDATE_SELF_MEMBER_SHOW;

namespace classic {

class LobbyTeam {
public:
    LobbyTeam();

private:
    static void receiveInviteMessage(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation);
    static void receiveInviteInfoMessage(const GC_ACCEPT_FRIEND_INFO& team);
    static void receiveLeaveTeam(const GC_LEAVE_TEAM_STATE& message);
    static void receiveLeaderChange(const GC_LEADER_CHANGE& message);
    static void receiveMatchReadyState(const GC_MATCH_READY_STATE& message);
    static void receiveMemberDataChange(const GC_PARTNER_CHANGE& message);
    static void receiveParterStateChange(const GC_PARTNER_STATE_CHANGE& message);
    static void updateSelfMemberShow(const UPDATE_SELF_MEMBER_SHOW& change);
    // Updates what the start button depends on. A leader also tells the server which match the team wants to play.
    static void updateGameModeDataManager();

    Connections _events;
};

} // namespace classic

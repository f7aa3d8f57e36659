#include "game/ui/main/module/MainTeam.h"

#include <algorithm>

#include "app/manager/EventManager.h"
#include "app/manager/data/DataManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/utility/UserInfo.h"

namespace {

using Presence = MainTeammate::Presence;

Presence presenceOf(int state) {
    return state == 0 ? Presence::Offline : state == 1 ? Presence::InMatch : Presence::Free;
}

MainTeammate ownMember() {
    constexpr int Free = 3;
    return MainTeammate({.userId = UserInfo::getUserId(),
                         .nickname = UserInfo::getUserName(),
                         .photo = UserInfo::getPhoto(),
                         .state = Free});
}

} // namespace

MainTeammate::MainTeammate(const record::PartnerInfo& info)
    : _userId(info.userId), _name(info.nickname), _photo(info.photo), _presence(presenceOf(info.state)) {}

MainTeam::MainTeam() {
    Reset();
    if (const auto* cached = DataManager::TeamCacheData()) _SetMembers(cached->leaderId, cached->partnerInfos);

    _events += EventManager::addEventListener<GC_ACCEPT_FRIEND_INFO>(
        [this](const GC_ACCEPT_FRIEND_INFO& team) { _SetMembers(team.leaderId, team.partnerInfos); });
    _events += EventManager::addEventListener<GC_LEAVE_TEAM_STATE>(this, &MainTeam::_OnLeave);
    _events += EventManager::addEventListener<GC_LEADER_CHANGE>([this](const GC_LEADER_CHANGE& message) {
        _Change(message.userId, [this](MainTeammate& member) { _leaderId = member.Id(); });
    });
    _events += EventManager::addEventListener<GC_PARTNER_CHANGE>([this](const GC_PARTNER_CHANGE& message) {
        _Change(message.partnerInfo.userId, [&](MainTeammate& member) { member = MainTeammate(message.partnerInfo); });
    });
    _events += EventManager::addEventListener<GC_PARTNER_STATE_CHANGE>([this](const GC_PARTNER_STATE_CHANGE& message) {
        _Change(message.userId, [&](MainTeammate& member) { member._presence = presenceOf(message.state); });
    });
}

bool MainTeam::IsInTeammate(int64_t userId) const {
    return Number() > 1 && (userId == _members.front().Id() || userId == _members.back().Id());
}

void MainTeam::Reset() { _SetMembers(0, {}); }

void MainTeam::OnReceiveInTeam(const GC_MATCH_TEAM_SUCCESS& team) { _SetMembers(team.leaderId, team.partnerInfos); }

void MainTeam::OnReceivePartnerState(int64_t userId, int state) {
    _Change(userId,
            [&](MainTeammate& member) { member._presence = state == OnTheHub ? Presence::Free : presenceOf(state); });
}

void MainTeam::UpdatePhoto(int64_t userId, const std::string& photo) {
    _Change(userId, [&](MainTeammate& member) { member._photo = photo; });
}

void MainTeam::_SetMembers(int64_t leaderId, const std::vector<record::PartnerInfo>& infos) {
    _leaderId = leaderId;
    _members = {ownMember()};
    const auto partner =
        std::find_if(infos.begin(), infos.end(), [](const auto& info) { return info.userId != UserInfo::getUserId(); });
    if (partner != infos.end()) _members.emplace_back(*partner);
    _changed.emit();
}

void MainTeam::_Change(int64_t userId, const std::function<void(MainTeammate&)>& change) {
    for (MainTeammate& member : _members) {
        if (member.Id() != userId) continue;
        change(member);
        return _changed.emit();
    }
}

void MainTeam::_OnLeave(const GC_LEAVE_TEAM_STATE& message) {
    if (IsInTeammate(message.userId)) Reset();
}

#include "app/scenes/LobbyTeam.h"

#include "app/dialog/InviteDialog.h"
#include "app/events/InventoryEvents.h"
#include "app/events/LobbyEvents.h"
#include "app/events/SocialEvents.h"
#include "app/layer/Toast.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/DialogManager.h"
#include "app/manager/GameManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/sdk/GVoiceManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "game/ClientConfig.h"

namespace classic {
namespace {

using EventManager::dispatchEvent;

enum Readiness { AllReady = 1, NotReady = 2, SomeoneOffline = 3, SomeoneInGame = 4 };
enum Presence { Offline = 0, InGame = 1 };
enum LeaveReason { Kicked = 1 };
constexpr int InvitedRoom = 2;
constexpr int DuoBattle = 4, DuoDungeon = 6;

std::vector<TeamMember>& team() { return DataManager::teamMembersInfo(); }

TeamMember* memberOf(int64_t userId) { return findIn(team(), userId, &TeamMember::userId); }

void refreshMembers(bool needHideSpread = false) { dispatchEvent(REFRESH_MAIN_MEMBERS_INFO{needHideSpread}); }

void take(TeamMember& member, const record::PartnerInfo& info) {
    member.name = info.nickname;
    member.skin = info.equipment;
    member.weaponId = info.weaponId;
    member.weaponLevel = info.weaponLevel;
    member.cups = info.cups;
    member.weaponCups = info.weapCups;
    member.weaponMinCups = info.weaponGrade.cups;
    member.weaponMaxCups = info.weaponGrade.maxCups;
    member.weaponRank = info.weaponGrade.secondGrade;
    if (info.userId != UserInfo::getUserId() || info.weaponGrade.maxCups == 0) return;
    // The weapon table has only the gun's initial values.
    WeaponModule& weapons = GetWeaponModuleInstance();
    const record::WeaponGrade& grade = info.weaponGrade;
    weapons.SetWeaponCupInfo({.id = weapons.GetWeaponId(info.weaponId),
                              .cups = info.weapCups,
                              .min = grade.cups,
                              .max = grade.maxCups,
                              .grade = grade.grade,
                              .secondGrade = grade.secondGrade});
}

void enterVoiceRoom(const GC_ACCEPT_FRIEND_INFO& message) {
    if (message.partnerInfos.size() <= 1) return GVoiceManager::leaveRoom();
    const std::string room = G_ClientConfig::values().Server + message.teamKey;
    GVoiceManager::setRoomId(room, InvitedRoom);
    GVoiceManager::joinRoom(room);
}

// If several members can't start, the last one decides the reason that is shown.
int readinessOf(const std::vector<TeamMember>& members) {
    int readiness = AllReady;
    for (const TeamMember& member : members) {
        if (!member.isCaptain && member.isReady != 1) readiness = NotReady;
        if (member.state == Offline) readiness = SomeoneOffline;
        if (member.state == InGame) readiness = SomeoneInGame;
    }
    return readiness;
}

} // namespace

LobbyTeam::LobbyTeam() {
    using EventManager::addEventListener;
    _events += addEventListener<GC_RECEIVE_INVITE_FRIEND_MATCH>(&receiveInviteMessage);
    _events += addEventListener<GC_ACCEPT_FRIEND_INFO>(&receiveInviteInfoMessage);
    _events += addEventListener<GC_ACCEPT_FRIEND_FAIL>(
        [](const GC_ACCEPT_FRIEND_FAIL& refusal) { Toast::show(LocalText(refusal.errMsg)); });
    _events += addEventListener<GC_REFUSE_INVITED_MESSAGE>(
        [](const GC_REFUSE_INVITED_MESSAGE& refusal) { Toast::show(LocalText(refusal.errMsg)); });
    _events += addEventListener<GC_LEAVE_TEAM_STATE>(&receiveLeaveTeam);
    _events += addEventListener<GC_LEADER_CHANGE>(&receiveLeaderChange);
    _events += addEventListener<GC_MATCH_READY_STATE>(&receiveMatchReadyState);
    _events += addEventListener<GC_PARTNER_CHANGE>(&receiveMemberDataChange);
    _events += addEventListener<GC_PARTNER_STATE_CHANGE>(&receiveParterStateChange);
    _events += addEventListener<UPDATE_SELF_MEMBER_SHOW>(&updateSelfMemberShow);
}

void LobbyTeam::receiveInviteMessage(const GC_RECEIVE_INVITE_FRIEND_MATCH& invitation) {
    if (GameManager::isBusyForInvite() || InviteDialog::isBlocked(invitation.userId)) return;
    DialogManager::openDialog<InviteDialog>(
        {.content = {"InvitesYouToPlay", {invitation.userName}}, .userId = invitation.userId});
}

void LobbyTeam::receiveInviteInfoMessage(const GC_ACCEPT_FRIEND_INFO& message) {
    enterVoiceRoom(message);
    team().clear();
    for (const record::PartnerInfo& info : message.partnerInfos) {
        TeamMember& member = team().emplace_back();
        take(member, info);
        member.userId = info.userId;
        member.isCaptain = info.userId == message.leaderId;
        member.isReady = info.isReady;
        member.state = info.state;
    }
    updateGameModeDataManager();
    dispatchEvent(REFRESH_MAIN_BIG_BUTTON{});
    dispatchEvent(FRIEND_LIST_UPDATE{});
    refreshMembers();
}

void LobbyTeam::receiveLeaveTeam(const GC_LEAVE_TEAM_STATE& message) {
    const bool isSelf = message.userId == UserInfo::getUserId();
    std::erase_if(team(), [&](const TeamMember& member) { return (member.userId == message.userId) != isSelf; });
    updateGameModeDataManager();
    if (DataManager::gameModeData().memberCount == 1) GVoiceManager::leaveRoom();
    dispatchEvent(REFRESH_MAIN_BIG_BUTTON{});
    refreshMembers();
    dispatchEvent(FRIEND_LIST_UPDATE{});
    if (message.reason != Kicked) return;
    Toast::show(isSelf ? LocalText("you_kicked_out") : LocalText("other_kicked_out", {message.nickname}));
}

void LobbyTeam::receiveLeaderChange(const GC_LEADER_CHANGE& message) {
    for (TeamMember& member : team()) member.isCaptain = member.userId == message.userId;
    DataManager::gameModeData().isCaptain = message.userId == UserInfo::getUserId();
    DataManager::gameModeData().isAllMemberReadyBegan = readinessOf(team());
    dispatchEvent(REFRESH_MAIN_BIG_BUTTON{});
    refreshMembers();
}

void LobbyTeam::receiveMatchReadyState(const GC_MATCH_READY_STATE& message) {
    if (TeamMember* member = memberOf(message.userId)) member->isReady = message.state;
    updateGameModeDataManager();
    dispatchEvent(REFRESH_MAIN_BIG_BUTTON{});
    refreshMembers();
}

void LobbyTeam::receiveMemberDataChange(const GC_PARTNER_CHANGE& message) {
    if (TeamMember* member = memberOf(message.partnerInfo.userId)) take(*member, message.partnerInfo);
    refreshMembers();
}

void LobbyTeam::receiveParterStateChange(const GC_PARTNER_STATE_CHANGE& message) {
    if (TeamMember* member = memberOf(message.userId)) member->state = message.state;
    updateGameModeDataManager();
    refreshMembers(true);
    dispatchEvent(REFRESH_MAIN_BIG_BUTTON{});
}

void LobbyTeam::updateSelfMemberShow(const UPDATE_SELF_MEMBER_SHOW& change) {
    if (TeamMember* self = memberOf(UserInfo::getUserId())) {
        if (change.skin) self->skin = *change.skin;
        if (change.weaponId) {
            self->weaponId = *change.weaponId;
            self->weaponLevel = change.weaponLevel;
        }
    }
    refreshMembers();
}

void LobbyTeam::updateGameModeDataManager() {
    GameModeData& mode = DataManager::gameModeData();
    const TeamMember* self = memberOf(UserInfo::getUserId());
    if (self) mode.isSelfReady = self->isReady;
    mode.memberCount = static_cast<int>(team().size());
    mode.autoMatch = mode.memberCount == 1;
    mode.isCaptain = mode.autoMatch || (self && self->isCaptain);
    mode.isAllMemberReadyBegan = readinessOf(team());
    dispatchEvent(REFRESH_MAIN_SELECT_MODE{});
    if (mode.memberCount > 1 && mode.isCaptain)
        SendCG_CHANGE_MATCH_MODLE({.matchMode = DataManager::getGameModelType() == 1 ? DuoBattle : DuoDungeon});
}

} // namespace classic

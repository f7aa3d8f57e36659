#include "game/battle/BattleTeamModule.h"

#include <algorithm>

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"

void BattleTeamModule::SetData(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    _leaderId = data.leaderId;
    _members.clear();
    _order.clear();
    for (const record::PartnerInfo& partner : data.partnerInfos) {
        const bool isLeader = partner.userId == data.leaderId;
        logInfo("[BattleTeamModule] {}: {} {}", isLeader ? "队长" : "队员", partner.nickname, partner.userId);
        if (_members.insert_or_assign(partner.userId, Member{{partner}, isLeader}).second)
            _order.push_back(partner.userId);
    }
    std::ranges::stable_partition(_order, [this](int64_t userId) { return IsLeader(userId); });
}

void BattleTeamModule::OnEnter() {
    BattleBrawlerManager& roster = BattleGameModule::Current()->Brawlers();
    for (auto& [userId, member] : _members) {
        if (const auto* data = roster.GetData(userId)) member.heroId = data->heroId;
    }
}

void BattleTeamModule::Leave(int64_t userId) {
    _members.erase(userId);
    _order = {UserInfo::getUserId()};
}

bool BattleTeamModule::IsLeader(std::optional<int64_t> userId) const {
    return _leaderId == userId.value_or(UserInfo::getUserId());
}

bool BattleTeamModule::IsPartner(int64_t userId) const {
    const auto member = _members.find(userId);
    return userId != UserInfo::getUserId() && member != _members.end() &&
           (member->second.x != 0 || member->second.y != 0);
}

bool BattleTeamModule::InTeam(int64_t userId) const {
    return userId == UserInfo::getUserId() || _members.contains(userId);
}

void BattleTeamModule::EachPartners(const std::function<bool(int64_t, const Member&)>& visit) const {
    ForEachMember([&](int64_t userId, const Member& member, int) {
        return userId == UserInfo::getUserId() || visit(userId, member);
    });
}

void BattleTeamModule::ForEachMember(const std::function<bool(int64_t, const Member&, int)>& visit) const {
    for (int index = 0; const int64_t userId : _order) {
        const auto member = _members.find(userId);
        if (member != _members.end() && !visit(userId, member->second, ++index)) return;
    }
}

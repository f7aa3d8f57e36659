#include "game/prefab/brawler/BrawlerTeam.h"

#include <algorithm>

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"

void BrawlerTeam::SetData(const GC_SWITCH_TO_BATTLE_GROUND& data) {
    const record::PlayerCombatInfo& player = data.playerInfo;
    if (data.partnerInfos.empty()) _members.push_back({player.userId, player.nickname, player.headImage});
    for (const record::PartnerInfo& partner : data.partnerInfos) {
        _members.push_back({partner.userId, partner.nickname, partner.photo});
    }
}

int64_t BrawlerTeam::ExitGameUser(const std::vector<record::PvePlayerCombatInfo>& list) const {
    for (const Member& member : _members) {
        const auto isMember = [&](const auto& info) { return info.playerCombatInfo.userId == member.id; };
        if (std::ranges::none_of(list, isMember)) return member.id;
    }
    return 0;
}

// The server's record of one brawler, from which its data is built.
#pragma once

#include <optional>
#include <vector>

#include "app/messages_cn/MatchRecords.h"

struct BrawlerSource : record::PlayerCombatInfo {
    BrawlerSource() = default;
    explicit BrawlerSource(const record::PvePlayerCombatInfo& info)
        : PlayerCombatInfo(info.playerCombatInfo),
          modelId(info.modelId),
          skills(info.skills),
          choiseArr(info.choiseArr) {}

    bool IsMonster() const { return userId < 0; }
    // Standing, or down and waiting for rescue.
    bool IsLiving() const { return hp > 0 || stay > 0; }

    int modelId = 0;
    std::vector<record::SkillInfo> skills;
    std::vector<record::Buff> choiseArr; // the grow-up abilities chosen so far
    // Only the hub's records have these.
    std::optional<int64_t> force;
    std::optional<int> title;
    std::optional<int> titleId;
};

#include "game/prefab/brawler/data/BuffList.h"

#include "game/prefab/brawler/data/BrawlerBuff.h"

std::shared_ptr<BrawlerBuff> findBuff(const BuffList& buffs, int buffId) {
    const int index = buffs.findIndex([=](const auto& buff) { return buff->BuffId() == buffId; });
    return index == 0 ? nullptr : buffs.at(index);
}

std::vector<std::shared_ptr<BrawlerBuff>> countBuffsDown(const BuffList& buffs, float tick) {
    std::vector<std::shared_ptr<BrawlerBuff>> expired;
    for (int index = buffs.length(); index >= 1; --index) {
        const auto& buff = buffs.at(index);
        if (buff->Forever()) continue;
        buff->SubDuration(tick);
        if (buff->Duration() <= 0) expired.push_back(buff);
    }
    return expired;
}

#include "server/rules/Vip.h"

#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "server/rules/Promotions.h"
#include "server/rules/Tables.h"

namespace server {

void countPayment(Player& player, int yuan) {
    record::UserInfo& info = player.account.info;
    info.totalPay += yuan;
    const int before = info.vipLevel;
    for (const auto& [level, step] : tables().vip) {
        if (info.totalPay >= step.totalPay) info.vipLevel = std::max(info.vipLevel, level);
    }
    // Sent even without a new level, because the client learns the total from it.
    player.send(GC_VIP_LEVEL_UP{before, info.vipLevel, info.totalPay});
    noteTopUp(player);
}

VipBonus vipBonusOf(const Account& account) {
    const auto step = tables().vip.find(account.info.vipLevel);
    if (step == tables().vip.end()) return {};
    return {step->second.exp, step->second.gold, step->second.seasonExp};
}

} // namespace server

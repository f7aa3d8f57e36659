#include "game/ui/dialog/real/RealNameRewards.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/dialog/DialogParts.h"
#include "game/ui/dialog/real/RealNameStep.h"

namespace {
constexpr int GoldId = 2;
constexpr float BurstDelay = 0.2f;
} // namespace

RealNameRewards::RealNameRewards(const GC_GET_REWARD& data) {
    InitRoot();
    AddBg();
    AddTitlePicture(i18n::getSpriteName("#title_welfare.png"));
    RealNameStep::AddReward(*this, "实名认证成功！");
    AddAgreeButton("领取奖励");
    DialogParts::AddBurst(*_root, BurstDelay);

    int64_t gold = 0;
    for (const record::Reward& reward : data.rewards) gold += reward.id == GoldId ? reward.count : 0;
    UserInfo::addUserGold(gold);
}

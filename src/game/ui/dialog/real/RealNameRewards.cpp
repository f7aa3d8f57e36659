#include "game/ui/dialog/real/RealNameRewards.h"

#include "app/i18n/i18n.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "game/ui/dialog/DialogParts.h"
#include "game/ui/dialog/real/RealNameStep.h"

namespace {
constexpr float BurstDelay = 0.2f;
} // namespace

RealNameRewards::RealNameRewards() {
    InitRoot();
    AddBg();
    AddTitlePicture(i18n::getSpriteName("#title_welfare.png"));
    RealNameStep::AddReward(*this, "实名认证成功！");
    AddAgreeButton("领取奖励");
    DialogParts::AddBurst(*_root, BurstDelay);
}

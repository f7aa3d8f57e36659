#include "game/battle/items/BattlePropData.h"

#include <cmath>

#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "engine/Log.h"
#include "game/battle/BattleGameDefined.h"
#include "game/utility/Requests.h"

void BattlePropData::SetCdTimer(float seconds) {
    _restCd = std::max(0.f, seconds);
    cdTimer.set(static_cast<int>(std::ceil(_restCd)));
}

void BattlePropData::OnUse() {
    if (!Empty()) SetCount(Count() - 1);
    _restCd = Cd();
    cdTimer.set(static_cast<int>(std::ceil(_restCd)), true);
}

void BattlePropData::SendUsePropMsg() const {
    const bool isThrown = TypeUse() == BattleGameDefined::PropTypeUse::Throw;
    if (isThrown && _throwPoint == Vec2{}) return logInfo("[BattlePropData] 投掷道具失败没有目标");

    const Vec2 at = isThrown ? Vec2{std::floor(_throwPoint.x), std::floor(_throwPoint.y)} : Vec2{};
    SendCG_THROW_GRENADE({.bombType = std::string(_definition.sType), .bombX = at.x, .bombY = at.y});
    if (isThrown) {
        logInfo("[BattlePropData] 请求投掷道具 id: {}, t: {}, x: {}, y: {}", Id(), _definition.sType, at.x, at.y);
    } else {
        logInfo("[BattlePropData] 请求使用道具 id: {}, t: {}", Id(), _definition.sType);
    }
    G_Utility::SendStatisticsEvent("grenade_use",
                                   Json::object({{"type", isThrown && !_isAuto ? "manual" : "auto"}, {"prop", Id()}}));
}

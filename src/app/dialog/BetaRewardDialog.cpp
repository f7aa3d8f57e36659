#include "app/dialog/BetaRewardDialog.h"

#include "app/manager/data/DataManager.h"
#include "app/manager/data/LobbyRecords.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/UIButton.h"

namespace {
// Its place among the promotions.
constexpr int BetaPromotion = 2;

std::optional<int> betaPromotionId() {
    const auto& list = DataManager::promotions().promotionData;
    if (std::ssize(list) <= BetaPromotion) return std::nullopt;
    return std::next(list.begin(), BetaPromotion)->second.id;
}
} // namespace

BetaRewardDialog::BetaRewardDialog(Data data) : _hide(std::move(data.hideBetaRewardLayer)) {
    _bg = addChild(NineSlice::create("#beta_reward_bg.png"), Director::center() + Vec2{0, 30});
    _bgSize = _bg->size();
    _cx = _bgSize.width / 2;
    _cy = _bgSize.height / 2;
    setCloseBtn();
    _closeBtn->setPosition({0.88f * _bgSize.width, 0.73f * _bgSize.height});
    _sureBtn = _bg->addChild(UIButton::create([this] { sureCallback(); }), {.at = Vec2{_cx + 110, 35}, .name = "sure"});
    _sureBtn->init9Sprite("#beta_btn_lq.png", {174, 70});
}

void BetaRewardDialog::closeCallback() {
    if (const auto hide = _hide) hide();
}

void BetaRewardDialog::sureCallback() {
    if (const auto id = betaPromotionId()) SendCG_GET_PROMOTION_REWARD({.promotionId = *id, .stageId = 1});
    closeCallback();
}

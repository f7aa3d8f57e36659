#include "game/shooting/ShootingBuyTimesDialog.h"

#include "app/manager/DialogManager.h"
#include "app/messages_cn/Plausible.h"
#include "app/utility/UserInfo.h"
#include "engine/Log.h"
#include "engine/ui/Arrange.h"
#include "game/shooting/ShootingDefined.h"
#include "game/shooting/ShootingViewModule.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
// Limits the purchase, so that the total stays within what the server can report.
int64_t mostTries() { return std::max(1, MostPlausible - G_ShootingVM().GetLeftTimes()); }

std::shared_ptr<UIButton> createStepButton(std::string_view picture, std::string_view name, TapHandler onTap) {
    const auto button = ButtonFactory::pictureButton(picture, std::move(onTap));
    button->setName(name);
    return button;
}
} // namespace

ShootingBuyTimesDialog::ShootingBuyTimesDialog() : SheetDialog("购买次数"), _price(G_ShootingVM().GetTimesPrice()) {
    AddOwnedGems();
    _CreateConter();
    const auto cancel = ButtonFactory::createNormalBlueLabelButton({266, 86}, "取消", [this] { removeFromParent(); });
    _buyButton = ButtonFactory::createBuyButton("购买", _price, [this] { _OnClickBuy(); });
    _buyButton->setName("buy");
    AddButtons(cancel, _buyButton);
    onBackKey(*this, [this] { removeFromParent(); });
    // If no tries are left, the dialog closes as soon as the day's free ones have come.
    if (G_ShootingVM().GetLeftTimes() > 0) return;
    keep(G_ShootingVM().leftTimes.bind([this](int left) {
        if (left > 0) removeFromParent();
    }));
}

void ShootingBuyTimesDialog::_CreateConter() {
    const auto bar = ShootingDefined::createCountBar();
    _count = bar->addChild(label(_buyTimes, {30, Colors::White, 1}, 190), bar->size().center());
    panel().addChild(
        row({createStepButton("#shooting_sub.png", "less",
                              [this] { _UpdateBuyTimes(std::max<int64_t>(1, _buyTimes - 1)); }),
             bar, createStepButton("#shooting_add.png", "more", [this] { _UpdateBuyTimes(_buyTimes + 1); }),
             createStepButton("#shooting_buy_top.png", "most", [this] { _OnClickToTop(); })},
            14),
        Vec2{0, 10});
}

void ShootingBuyTimesDialog::_OnClickToTop() {
    if (_price > 0) _UpdateBuyTimes(std::max<int64_t>(1, UserInfo::getUserGem() / _price));
}

void ShootingBuyTimesDialog::_UpdateBuyTimes(int64_t times) {
    _buyTimes = std::min(times, mostTries());
    _count->setMyString(_buyTimes);
    _buyButton->SetNumber(Cost());
}

void ShootingBuyTimesDialog::_OnClickBuy() {
    if (UserInfo::getUserGem() < Cost()) {
        logInfo("[ShootingBuyTimesDialog] 钻石不足 需要弹窗");
        return DialogManager::showDialog(ShopTipDialog::CreateOpenGems());
    }
    G_ShootingVM().SendBuyTimes(static_cast<int>(_buyTimes));
    removeFromParent();
}

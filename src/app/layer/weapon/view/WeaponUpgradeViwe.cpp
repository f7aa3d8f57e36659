#include "app/layer/weapon/view/WeaponUpgradeViwe.h"

#include "app/layer/Toast.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponGuide.h"
#include "app/layer/weapon/view/WeaponPowerBar.h"
#include "app/layer/weapon/view/WeaponPropList.h"
#include "app/layer/weapon/view/WeaponUpgradeBuffBox.h"
#include "app/layer/weapon/vm/WeaponUpgradeVM.h"
#include "app/manager/DialogManager.h"
#include "app/utility/UserInfo.h"
#include "game/ui/shop/ShopTipDialog.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Size UpgradePanelSize{833, 560};
constexpr Color NextLevelColor{39, 248, 87};
constexpr float LevelRowY = 182;
constexpr int BuyGuideStep = 5;
} // namespace

WeaponUpgradeViwe::WeaponUpgradeViwe() {
    addChild(ButtonFactory::shade(0.6f));
    DialogFrame::addClose(*addChild(DialogFrame::create(UpgradePanelSize, "枪械升级")), [this] {
        _Close();
    })->setName("closeUpgrade");
    _AddLevels();
    _props = addChild(WeaponPropList::CreateUpgrade(), Vec2{-236, 156});
    _buffs = addChild(WeaponUpgradeBuffBox::Create(), Vec2{14, -132});
    _power = addChild(WeaponPowerBar::Create(), {.at = Vec2{8, -166}, .scale = 0.8f});
    _buy = addChild(ButtonFactory::createGreenBuyButton({212, 82}, 0, "#main_gold.png", [this] { _OnClickBuy(); }),
                    {.at = Vec2{0, -230}, .name = "upgradeBuy"});
    GuideManager::CacheWeaponNode(_buy.get(), BuyGuideStep);
    onBackKey(*this, [this] { _Close(); });
}

void WeaponUpgradeViwe::_AddLevels() {
    const auto number = [](Color color) {
        return UIBMLabel::Create({.text = "", .font = NumberFont, .size = 36, .color = color});
    };
    addChild(label("weapon_level", DialogFrame::Heading, 160), {.at = Vec2{-90, LevelRowY}, .anchor = Anchor::Right});
    _nowLevel = addChild(number(Colors::White), Vec2{-50, LevelRowY});
    addChild(Sprite::create("#weapon_up_arrow.png"), {.at = Vec2{10, LevelRowY}, .scale = 0.8f});
    _nextLevel = addChild(number(NextLevelColor), Vec2{70, LevelRowY});
}

void WeaponUpgradeViwe::SetVM(std::shared_ptr<WeaponUpgradeVM> vm) {
    _vm = std::move(vm);
    _link = _vm->level.bind([this](int) { OnUpgrade(); });
    _Fill();
}

void WeaponUpgradeViwe::onExit() { _link.disconnect(); }

void WeaponUpgradeViwe::_Fill() {
    const WeaponUpgradeInfo& info = _vm->Info();
    if (info.isMax) return _Close();
    _nowLevel->Set(info.nowLv.lv);
    _nextLevel->Set(info.nextLv->lv);
    _props->SetLevelUpgradeInfo(info.nowLv, *info.nextLv);
    _power->SetPower(info.nowPower, info.upgradePower);
    _buffs->SetInfo(info);
    _buy->SetNumber(info.price);
}

void WeaponUpgradeViwe::OnUpgrade() {
    AdvanceWeaponGuide();
    _Close();
}

void WeaponUpgradeViwe::_OnClickBuy() {
    const WeaponUpgradeInfo& info = _vm->Info();
    if (info.upgradePower > info.nowPower) return Toast::show("能量不足,请从宝箱或商城中获取");
    if (info.price > UserInfo::getUserGold()) return DialogManager::showDialog(ShopTipDialog::CreateOpenCoins());
    GetWeaponModuleInstance().SendUpgrade(_buy.get());
}

void WeaponUpgradeViwe::_Close() {
    removeFromParent();
    GetWeaponModuleInstance().RemoveUpgrafeVM();
}

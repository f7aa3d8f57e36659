#include "app/dialog/BuyWeaponDialog.h"

#include "app/i18n/i18n.h"
#include "app/layer/guide/GuideManager.h"
#include "app/layer/weapon/data/WeaponManager.h"
#include "game/tables/WeaponRows.h"
#include "varogame/UIButton.h"

BuyWeaponDialog::BuyWeaponDialog(const Data& weapon) {
    const ItemTextInfo info = i18n::getWeaponInfo(weapon->id);
    const WeaponPrice price = weapon->price();
    addGoods({ReadyText(info.name), ReadyText(info.description), Colors::Black},
             {price.currency, price.amount, [weapon] { WeaponManager::buyWeapon(*weapon); }});
}

void BuyWeaponDialog::onEnterTransitionFinish() {
    GuideManager& guide = GetGuideInstance();
    if (!guide.IsGuideing()) return;
    GuideManager::NextStep();
    guide.addTriggerNode(_buyBtn.get());
    GuideManager::Play();
}

void BuyWeaponDialog::closeCallback() {
    GuideManager::NextStep();
    GuideManager::Play();
    ConfirmBuyDialog::closeCallback();
}

#include "app/layer/shop/model/ShopWeaponPower.h"

#include "app/layer/weapon/WeaponModule.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/vm/WeaponCellVM.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "engine/text/BitmapLabel.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"

namespace {
constexpr Size PowerFrame{183, 171};
constexpr Size PowerBar{183, 20};
constexpr Color PowerGrows = Color::hex(0xe23dc1), PowerSuffices = Color::hex(0x7bf74c);
} // namespace

ShopWeaponPower::ShopWeaponPower(int weaponId, int count) : _weapon(GetWeaponModuleInstance().GetWeaponVM(weaponId)) {
    const int rarity = _weapon ? _weapon->Info().rarity : 1;
    addChild(NineSlice::create(fmt::format("#shop_rarity_{}.png", rarity), PowerFrame),
             {.at = Vec2{0, 35}, .anchor = Anchor::Center});
    addChild(Sprite::create(WeaponPicture(weaponId)), {.at = Vec2{0, 15}, .scale = 0.7f})->setFlippedX(true);
    addChild(NineSlice::create("#shop_power_bg.png", {177, 54}), {.at = Vec2{0, 90}, .anchor = Anchor::Center});
    addChild(label("枪械能量", {18, Colors::White, 2, Colors::Black}, 170), Vec2{0, 104});
    const auto amount = BitmapLabel::create({.text = fmt::format("+{}", count), .font = NumberFont});
    const Nodes energy{fit(Sprite::create("#weapon_energy.png"), {24, 24}), fit(amount, {130, 24})};
    addChild(row(energy, 4), Vec2{0, 80});
    if (!_weapon) {
        logError("[ShopWeaponPower] no weapon {}", weaponId);
        return;
    }
    addBar();
    keep(_weapon->nowPower.bind([this](int) { updatePower(); }));
}

void ShopWeaponPower::addBar() {
    const auto bar =
        addChild(NineSlice::create("#shop_progress_bg.png", PowerBar), {.at = Vec2{0, -39}, .anchor = Anchor::Center});
    _fill = bar->addChild(NineSlice::create("#shop_progress.png", PowerBar),
                          {.at = Vec2{0, PowerBar.height / 2}, .anchor = Anchor::Left});
    _numbers = bar->addChild(label("", {17, Colors::White, 2, Colors::Black}, PowerBar.width - 10), PowerBar.center());
    updatePower();
}

void ShopWeaponPower::updatePower() {
    const WeaponCellInfo& info = _weapon->Info();
    const float ratio =
        info.upgradePower > 0 ? std::min(1.f, static_cast<float>(info.nowPower) / info.upgradePower) : 1;
    _fill->setScaleX(ratio);
    _fill->setColor(ratio < 1 ? PowerGrows : PowerSuffices);
    _numbers->setString(info.upgradePower > 0 ? fmt::format("{}/{}", info.nowPower, info.upgradePower) : "");
    _fill->parent()->setVisible(info.level > 0); // hidden for a gun that the player doesn't own
}

#include "app/dialog/BuyWeaponPaint.h"

#include "app/i18n/i18n.h"
#include "app/layer/weapon/WeaponModule.h"
#include "game/Enums.h"
#include "game/tables/WeaponRows.h"
#include "varogame/Look.h"

BuyWeaponPaint::BuyWeaponPaint(const Data& weapon) {
    const WeaponSkinRow* paint = weapon->getNowBuyPaint();
    if (!paint) return;
    const ItemTextInfo info = i18n::getWeaponInfo(paint->id);
    addGoods({ReadyText(info.name), ReadyText(info.description), Palette::Slate},
             {ItemType::GEM, paint->cost,
              [weapon = weapon->id, skin = paint->id] { GetWeaponModuleInstance().SendBuySkin(weapon, skin); }});
}

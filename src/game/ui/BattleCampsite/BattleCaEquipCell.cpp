#include "game/ui/BattleCampsite/BattleCaEquipCell.h"

#include "engine/Sprite.h"
#include "game/ui/PropsIconCache.h"

BattleCaEquipCell::BattleCaEquipCell() : BattleCaCell({.frames = "battleCa_cell_s_", .nameSize = 18, .nameY = 21}) {
    _icon = face().addChild(Sprite::create(), {.at = Vec2{71, 32}, .anchor = Anchor::Bottom});
}

void BattleCaEquipCell::showItem() {
    constexpr int StarsFromLevel = 4;
    PropsIconCache::SetParachuteTexture(*_icon, item()->goodsId);
    removeStars();
    if (item()->level == StarsFromLevel) AddStarAni({{{25, 70}, {110, 110}, {110, 50}}}, {15, 36, 105, 94});
}

void BattleCaEquipCell::choose() {
    const BattleCaItem chosen = item();
    camp().setSelectItemData(chosen);
    camp().Wear(*chosen);
}

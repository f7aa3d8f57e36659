#include "game/ui/BattleCampsite/BattleCaGoodsCell.h"

#include <fmt/format.h>

#include "engine/Sprite.h"
#include "game/Enums.h"
#include "game/ui/PropsIconCache.h"
#include "varogame/Look.h"

BattleCaGoodsCell::BattleCaGoodsCell() : BattleCaCell({.frames = "battleCa_cell_s_", .nameSize = 18, .nameY = 21}) {
    _icon = face().addChild(Sprite::create(), {.anchor = Anchor::Bottom});
    _number = face().addChild(label("", {18}), {.at = Vec2{128, 45}, .anchor = Anchor::Right, .z = 1});
}

void BattleCaGoodsCell::showItem() {
    if (item()->goodsType == ItemType::FLAG) {
        PropsIconCache::SetFlagTexture(*_icon, item()->goodsId);
        _icon->setPosition({71, 32});
    } else {
        PropsIconCache::SetItemTexture(*_icon, item()->goodsId);
        _icon->setPosition({71, 40});
    }
    follow(item()->number.watch([this](int number) { _number->setMyString(ReadyText(fmt::format("x {}", number))); }));
}

void BattleCaGoodsCell::choose() {
    const BattleCaItem chosen = item();
    camp().setSelectItemData(chosen);
    if (chosen->goodsType == ItemType::FLAG) camp().Wear(*chosen);
}

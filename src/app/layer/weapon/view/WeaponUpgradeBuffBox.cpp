#include "app/layer/weapon/view/WeaponUpgradeBuffBox.h"

#include "app/layer/weapon/WeaponDefined.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/vm/WeaponUpgradeVM.h"
#include "varogame/Plate.h"
#include "varogame/RichLabel.h"

namespace {
constexpr float BuffBoxWidth = WeaponUpgradeBuffBox::BoxSize.width;
constexpr float BuffIconLine = 114;
constexpr float BuffIconInset = 95;
constexpr float BuffRowGap = 21;
} // namespace

WeaponUpgradeBuffBox::WeaponUpgradeBuffBox() : UIScrollView(BoxSize, plate(BoxSize, {1, 52, 156})) {
    _unchanged =
        addChild(paragraph("特性已达最大等级", {28, Palette::Silver, 1}, {BoxSize.width - 60, 0}, Align::Center),
                 BoxSize.center());
    _unchanged->setVisible(false);
}

void WeaponUpgradeBuffBox::SetInfo(const WeaponUpgradeInfo& info) {
    Nodes rows;
    for (const WeaponBuffInfo& now : info.nowLv.buffs) {
        for (const WeaponBuffInfo& next : info.nextLv ? info.nextLv->buffs : std::vector<WeaponBuffInfo>()) {
            if (now.type == next.type) rows.push_back(_CreateRow(now, next));
        }
    }
    _unchanged->setVisible(rows.empty());
    addContent(column(rows));
}

std::shared_ptr<Node> WeaponUpgradeBuffBox::_CreateRow(const WeaponBuffInfo& now, const WeaponBuffInfo& next) {
    using namespace WeaponDefined;
    const auto text = RichLabel::create({.text = CreateRichDescribe(now) + CreateRichDescribe(next, true),
                                         .fontSize = 24,
                                         .maxWidth = BuffBoxWidth - 40});
    const float textHeight = text->getSize().height;
    auto row = Node::create({BuffBoxWidth, BuffIconLine + textHeight + BuffRowGap});
    const float iconY = row->height() - BuffIconLine / 2;
    row->addChild(Sprite::create(BuffIcon(now.type)), Vec2{BuffIconInset, iconY});
    row->addChild(Sprite::create("#weapon_up_arrow.png"), Vec2{BuffBoxWidth / 2, iconY});
    row->addChild(Sprite::create(BuffIcon(next.type)), Vec2{BuffBoxWidth - BuffIconInset, iconY});
    row->addChild(text, Vec2{BuffBoxWidth / 2, BuffRowGap + textHeight / 2});
    return row;
}

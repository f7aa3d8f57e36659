#include "app/layer/skin/SkinItem.h"

#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "engine/Sprite.h"
#include "varogame/ButtonFactory.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Size CellSize{140, 140};
constexpr Size TouchSize{110, 110};
constexpr float IconSide = 92;
constexpr float NameWidth = 133;

std::string_view lockMark(const SkinItemData& hero) {
    if (hero.GetType() == HeroGetType::Currency && hero.GetParam() == 1) return "#skin_icon_3.png";
    if (hero.GetType() != HeroGetType::Wheel) return {};
    return hero.GetParam() == 3 ? "#skin_icon_2.png" : "#skin_icon_1.png";
}
} // namespace

SkinItem::SkinItem() {
    setSize(CellSize);
    setAnchor(Anchor::Center);
    const Vec2 centre = CellSize.center();
    const Vec2 corner = CellSize.at(Anchor::TopRight) - Vec2{14, 14};
    addChild(ButtonFactory::touchButton(TouchSize, [this] { onClickPanel(); }), centre);
    addChild(Sprite::create("#skin_cell_bg.png"), centre);
    _icon = addChild(Sprite::create(), centre + Vec2{0, 12});
    _selection = addChild(Sprite::create("#skin_select.png"), centre);
    _lock = addChild(Sprite::create(), corner);
    _using = addChild(Sprite::create(i18n::getSpriteName("#skin_using.png")), {.at = corner, .scale = 0.8f});
    _name = addChild(UIBMLabel::Create({.font = "fonts/pb_outline_1.fnt"}), {.at = Vec2{centre.x, 28}, .scale = 0.67f});
}

void SkinItem::setData(const Hero& hero) {
    _data = hero;
    _links.clear();
    _icon->setPicture(fmt::format("#skin_icon_{}.png", hero->RoleId()));
    _icon->setScale(IconSide / _icon->width());
    _name->setScale(0.67f);
    _name->Set(ReadyText(hero->name));
    if (_name->RootWidth() > NameWidth) _name->setScale(NameWidth / _name->width());
    _links += hero->isUsing.watch([this](bool isUsing) { _using->setVisible(isUsing); });
    _links += hero->isSelect.watch([this](bool isSelect) { _selection->setVisible(isSelect); });
    _links += hero->owned.watch([this](bool owned) { updateOwned(owned); });
}

void SkinItem::updateOwned(bool owned) {
    _icon->setGrey(!owned);
    _lock->setVisible(!owned);
    _lock->setPicture(lockMark(*_data));
}

void SkinItem::onClickPanel() {
    if (_data->RoleId() == SkinItemData::ComingSoon) return Toast::show("Coming Soon");
    if (_panelHandler) _panelHandler(_data);
}

#include "app/layer/weapon/view/WeaponDescCell.h"

#include "app/i18n/i18n.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/tables/WeaponRows.h"
#include "varogame/Look.h"

namespace {
constexpr Size DescPicture{164, 140};
constexpr Size DescPlate{144, 29};
constexpr Vec2 DescPicturePlace{90, 114};
constexpr Vec2 DescPlatePlace{90, 22};
constexpr Color NotOwned = Color::hex(0x818181);
} // namespace

WeaponDescCell::WeaponDescCell(const WeaponRow& weapon, TapHandler onTap) : _weaponId(weapon.id) {
    const bool isOpen = weapon.openLevel <= UserInfo::getLevel();
    const bool isOwned = isOpen && weapon.level > 0;
    const auto face = Node::create(CellSize);
    const int skin = weapon.equipSkinId ? weapon.equipSkinId : weapon.id;
    face->addChild(fit(Sprite::create(fmt::format("#weaponIcon_{}.png", skin)), DescPicture), DescPicturePlace);
    addMark(*face);
    addLock(*face, isOpen);
    _lock->setVisible(!isOwned);

    _level = face->addChild(label({}, {18, Colors::White, 1, Colors::Black}), pinTo(*face, Anchor::TopLeft, {20, 18}));
    const auto plate = face->addChild(NineSlice::create("#pb_bg_03.png", DescPlate), DescPlatePlace);
    _name = plate->addChild(label({}, {20, isOwned ? Colors::White : NotOwned, 0}, DescPlate.width - 12),
                            plate->size().center());
    setLevel(isOpen ? weapon.level : 0);
    if (!isOpen) _name->setStringByKey({"{1}级解锁", {weapon.openLevel}});

    initNode(face);
    setName(fmt::format("weapon{}", weapon.id));
    registerControlEventHandler(std::move(onTap));
}

void WeaponDescCell::addMark(Node& face) {
    _mark = face.addChild(Sprite::create("#weapon_selected.png"), DescPicturePlace);
    _mark->addChild(Sprite::create("#weapon_equiped.png"), _mark->size().at(Anchor::TopRight) - Vec2{18, 18});
    _mark->setVisible(false);
}

void WeaponDescCell::addLock(Node& face, bool isOpen) {
    _lock = face.addChild(NineSlice::create("#pb_bg_03.png", DescPicture), DescPicturePlace);
    _lock->setOpacity(180);
    if (!isOpen) _lock->addChild(Sprite::create("#weapon_block.png"), _lock->size().center());
}

void WeaponDescCell::setLevel(int level) {
    _level->setMyString(level > 0 ? ReadyText(fmt::format("Lv {}", level)) : ReadyText(""));
    _name->setMyString(ReadyText(i18n::getWeaponInfo(_weaponId).name));
    if (level == 1) _lock->setVisible(false);
}

#include "app/layer/weapon/view/WeaponCell.h"

#include "app/events/WeaponEvents.h"
#include "app/layer/weapon/WeaponDefined.h"
#include "app/layer/weapon/view/RankEmblem.h"
#include "app/layer/weapon/view/WeaponCupsBar.h"
#include "app/layer/weapon/view/WeaponLevel.h"
#include "app/layer/weapon/view/WeaponLook.h"
#include "app/layer/weapon/view/WeaponPowerBar.h"
#include "app/layer/weapon/vm/WeaponCellVM.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr float CellWidth = WeaponCell::CellSize.width;
constexpr float CellHeight = WeaponCell::CellSize.height;
constexpr float CellMiddle = CellWidth / 2;
constexpr float GunY = 196;
constexpr Size NewTagSize{77, 73};
} // namespace

WeaponCell::WeaponCell() {
    setSize(CellSize);
    _face = Node::create(CellSize);
    _AddPicture();
    _AddOwnedLayer();
    _AddLockedLayer();
    _AddNewTag();
    _button = addChild(ButtonFactory::faceButton(_face, [this] { _OnClick(); }), CellSize.center());
    _button->setEnableScroll(true);
}

void WeaponCell::_AddPicture() {
    _face->addChild(NineSlice::create("#weapon_cell.png", CellSize), CellSize.center());
    _glow = _face->addChild(Sprite::create("#weapon_glow.png"), Vec2{CellMiddle, GunY});
    _picture = _face->addChild(Sprite::create(), {.at = Vec2{CellMiddle, GunY}, .scale = 1.1f});
    _picture->setFlippedX(true);
    _plate = _face->addChild(Sprite::create("#weapon_level_bg.png"), Vec2{80, CellHeight - 30});
    _plate->setRotation(180);
    _name = _face->addChild(label("", WeaponPlateText, 176),
                            {.at = Vec2{22, CellHeight - 30}, .anchor = Anchor::Left, .name = "name"});
}

void WeaponCell::_AddOwnedLayer() {
    _owned = _face->addChild(Node::create());
    _cups = _owned->addChild(WeaponCupsBar::Create(), Vec2{CellMiddle - 147, 86});
    _cups->HideMax();
    _emblem = _owned->addChild(RankEmblem::Create(), Vec2{52, 90});
    _level = _owned->addChild(WeaponLevel::Create(), Vec2{CellWidth - 80, CellHeight - 30});
    _power = _owned->addChild(WeaponPowerBar::Create(), Vec2{CellMiddle + 11, 36});
    _topLevel = _owned->addChild(label("已满级", WeaponPlateText.in(Palette::Gold), 260), Vec2{CellMiddle, 36});
}

void WeaponCell::_AddLockedLayer() {
    _locked = _face->addChild(Node::create());
    _locked->addChild(plate(CellSize, Palette::shade(0.4f)), CellSize.center());
    _locked->addChild(Sprite::create("#pb_lock.png"), Vec2{CellMiddle, 108});
    _hint = _locked->addChild(paragraph("", {20, Colors::Gray, 1, Colors::Black}, {300, 62}, Align::Center),
                              Vec2{CellMiddle, 44});
}

void WeaponCell::_AddNewTag() {
    using namespace Actions;
    _new = _face->addChild(Node::create(), {.at = Vec2{CellWidth - 56, CellHeight - 52}, .name = "new"});
    const auto plate = _new->addChild(Sprite::create("#weapon_new.png"), {.anchor = Anchor::Top});
    const auto text = _new->addChild(UIBMLabel::Create({.text = "NEW", .font = NumberFont, .size = 23}), Vec2{0, -35});
    const auto stretch = [](float from, float to) {
        return tween(0.08f, [from, to](Node& node, float progress) {
            node.setSize({NewTagSize.width, NewTagSize.height + from + (to - from) * progress});
        });
    };
    plate->runAction(forever(sequence({delay(0.1f), stretch(0, 10), stretch(10, 0), delay(0.2f)})));
    text->runAction(forever(sequence({delay(0.1f), moveBy(0.08f, {0, -10}), moveBy(0.08f, {0, 10}), delay(0.2f)})));
}

void WeaponCell::SetVM(std::shared_ptr<WeaponCellVM> vm) {
    _vm = std::move(vm);
    UpdateInfo(_vm->Info());
    _Follow();
}

void WeaponCell::setTouchParent(Weak<Node> list) { _button->setTouchParent(list); }

void WeaponCell::onEnter() { _Follow(); }
void WeaponCell::onExit() { _links.clear(); }

void WeaponCell::_Follow() {
    _links.clear();
    if (!_vm || !isOnStage()) return;
    _links += _vm->level.bind([this](int) { UpdateInfo(_vm->Info()); });
    _links += _vm->skin.bind([this](int skinId) { OnUseSkin(skinId); });
}

void WeaponCell::UpdateInfo(const WeaponCellInfo& info) {
    const Color color = WeaponDefined::RarityInfo(info.rarity).bg;
    const bool isOwned = info.level > 0;
    _plate->setColor(color);
    _glow->setColor(color);
    _name->setMyString(info.name);
    OnUseSkin(info.skinId);
    _locked->setVisible(!isOwned);
    _owned->setVisible(isOwned);
    _new->setVisible(info.isNew);
    if (isOwned) {
        _ShowOwned(info);
    } else {
        _hint->setStringByKey(WeaponUnlockHint(_vm->Source()));
    }
}

void WeaponCell::_ShowOwned(const WeaponCellInfo& info) {
    _cups->SetCups(info.cups, info.cupsMin, info.cupsMax);
    _emblem->SetRank(info.rank);
    _level->SetLevel(info.level);
    _topLevel->setVisible(info.isMax);
    _power->setVisible(!info.isMax);
    if (!info.isMax) _power->SetPower(info.nowPower, info.upgradePower);
}

void WeaponCell::OnUseSkin(int skinId) { _picture->setPicture(WeaponPicture(skinId)); }

void WeaponCell::_OnClick() {
    _new->setVisible(false);
    EventManager::dispatchEvent(EventKeys::OpenDetails{_vm->Id()});
}

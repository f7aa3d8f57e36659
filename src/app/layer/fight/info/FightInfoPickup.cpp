#include "app/layer/fight/info/FightInfoPickup.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/fight/controls/ControlColumn.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/prop/ItemNode.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {
using namespace Actions;
constexpr Size PickupArea{250, 130};
constexpr float PickupHeight = 430, PickupFromColumn = 190;
constexpr Vec2 PickupIcon{60, 65}, PickupTip{160, 65};
} // namespace

FightInfoPickup::FightInfoPickup() {
    const auto face = Node::create(PickupArea);
    _tip = face->addChild(Sprite::create(i18n::getSpriteName("#pickup_tip.png")), PickupTip);
    _name = _tip->addChild(label({}, {20}, _tip->width() - 70), _tip->size().center() + Vec2{14, 0});
    face->addChild(Sprite::create("#pickup_bg.png"), PickupIcon);
    face->addChild(Sprite::create("#pickup_sign.png"), PickupIcon)->runAction(forever(rotateBy(0.8F, -360)));
    _icon = face->addChild(Sprite::create("#slot_10002.png"), {.at = PickupIcon, .scale = 0.8F});

    const Vec2 place = controlColumn(PickupHeight) - Vec2{PickupFromColumn, 0};
    _pickup_btn =
        addChild(ButtonFactory::faceButton(face, [this] { pickupCallback(); }), {.at = place, .name = "pickup"});
    _pickup_btn->setVisible(false);
    DesktopKeys::AddShortcut(*_pickup_btn, Key::E, {28, 32}, [this] { pickupCallback(); });

    listen<SHOW_PICKUP_BTN>(
        this, [this](const SHOW_PICKUP_BTN& offer) { receiveShowPickupBtn(static_cast<ItemNode&>(*offer.item)); });
    listen<HIDE_PICKUP_BTN>(this, [this] { receiveHidePickupBtn(); });
    // The list of props and the emotes open at the same place.
    listen<GRENADE_LIST>(this, [this](const GRENADE_LIST& list) {
        _areGrenadesListed = list.isOpen;
        setVisible(!_areGrenadesListed && !_areEmotesShown);
    });
    listen<EMOTE_PANEL>(this, [this](const EMOTE_PANEL& panel) {
        _areEmotesShown = panel.isOpen;
        setVisible(!_areGrenadesListed && !_areEmotesShown);
    });
}

void FightInfoPickup::enterPhase(Phase phase) {
    if (phase != Phase::Prepare) receiveHidePickupBtn();
}

void FightInfoPickup::receiveShowPickupBtn(ItemNode& item) {
    const bool isSame = _item && _item->Id() == item.Id();
    _item = Weak<ItemNode>(&item);
    if (isSame) return;
    const std::string weapon = i18n::getWeaponInfo(item.Id()).name;
    _icon->setPicture(fmt::format("#slot_{}.png", item.Id()));
    _name->setMyString(ReadyText(weapon.empty() ? i18n::getBattleItemName(item.Id()) : weapon));
    _tip->stopAllActions();
    _tip->setPosition(PickupTip);
    _tip->runAction(ease(Ease::BackOut, moveTo(0.2F, PickupTip + Vec2{10, 0})));
    _pickup_btn->setVisible(true);
}

void FightInfoPickup::receiveHidePickupBtn() {
    _item = {};
    _pickup_btn->setVisible(false);
}

void FightInfoPickup::pickupCallback() {
    if (!_item) return;
    SendCG_PICK_UP_ITEM({.key = _item->Key()});
    _item->markRequested();
    receiveHidePickupBtn();
}

} // namespace classic

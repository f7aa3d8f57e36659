#include "app/model/player/PlayerBoxes.h"

#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/model/player/PlayerSounds.h"
#include "app/prop/ItemNode.h"
#include "engine/Sprite.h"

namespace classic {
namespace {
constexpr int Airdrop = 4004;
constexpr float AtTheBox = 150;
constexpr float ArrowDistance = 135;
constexpr float PictureDistance = 105;
} // namespace

PlayerBoxes::PlayerBoxes(Player& player) : _player(player) {
    if (!player.IsSelf()) return;
    _boxArrowSign = player.addChild(Sprite::create("#ui_tips_box_d.png"), Player::WeaponPos);
    _boxArrowItem = player.addChild(Sprite::create("#ui_tips_box_p.png"), Player::WeaponPos);
    updateArrowSign();
    _events += EventManager::addEventListener<ADD_AIRDROP_TIP>([this](const ADD_AIRDROP_TIP& tip) {
        if (tip.id == Airdrop) _airdrops[tip.key] = {tip.x, tip.y};
    });
    _events += EventManager::addEventListener<REMOVE_AIRDROP_TIP>(
        [this](const REMOVE_AIRDROP_TIP& tip) { _airdrops.erase(tip.key); });
    // For a box that was opened while the link was down.
    _events += EventManager::addEventListener<GC_REMOVE_ITEM>(
        [this](const GC_REMOVE_ITEM& item) { _airdrops.erase(item.key); });
}

void PlayerBoxes::openBox(ItemNode& box) {
    _box = &box;
    SendCG_OPEN_BOX_START({.key = box.Key()});
    EventManager::dispatchEvent(SHOW_OPENBOX_NOTICE{.box = &box});
}

void PlayerBoxes::cancelOpenBox() {
    if (!_box || !_player.Sight().isBeObserving()) return;
    EventManager::dispatchEvent(HIDE_OPENBOX_NOTICE{.key = _box->Key()});
    _box->StopOpen();
    _box.reset();
}

void PlayerBoxes::successOpenBox(bool success) {
    _box.reset();
    if (success) playMatchEffect(_player, "effect_box_opened");
}

void PlayerBoxes::updateArrowSign() {
    const Vec2 from = _player.Movement().CurrPos() + Player::WeaponPos;
    std::optional<Vec2> nearest;
    for (const auto& [key, box] : _airdrops) {
        const float distance = from.distanceTo(box);
        if (distance > AtTheBox && (!nearest || distance < from.distanceTo(*nearest))) nearest = box;
    }
    const bool isShown = nearest && _player.IsAlive();
    _boxArrowSign->setVisible(isShown);
    _boxArrowItem->setVisible(isShown);
    if (!nearest) return;
    const Vec2 direction = (*nearest - from).normalized();
    _boxArrowSign->setPosition(Player::WeaponPos + direction * ArrowDistance);
    _boxArrowSign->setRotation(-toDegrees(direction.angle()));
    _boxArrowItem->setPosition(Player::WeaponPos + Vec2{5, 0} + direction * PictureDistance);
}

} // namespace classic

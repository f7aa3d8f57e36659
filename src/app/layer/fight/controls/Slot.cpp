#include "app/layer/fight/controls/Slot.h"

#include "app/events/ClassicMapEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/fight/controls/AimZoom.h"
#include "app/layer/fight/controls/CancelZone.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerMovement.h"
#include "app/ui/JoystickCDTimer.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/ui/Progress.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/Look.h"

namespace classic {
namespace {

using namespace Actions;

constexpr float PressedScale = 0.85F, DeadZone = 20;

Player* livingSelf() {
    Player* player = GameManager::getControlPlayer();
    return player && player->IsAlive() ? player : nullptr;
}

} // namespace

Slot::Slot(std::string_view shape, SlotLocation location)
    : _location(location),
      _bg(addChild(Sprite::create(fmt::format("#slot_bg_{}.png", shape)))),
      _prop(addChild(Sprite::create())),
      _stickBg(addChild(Sprite::create("#joystick_grenade_bg.png"))),
      _stick(addChild(Sprite::create("#joystick_grenade_btn1.png"))),
      _cdTimer(addChild(
          JoystickCDTimer::CreateBySprite({.bg = fmt::format("#slot_shadow_{}.png", shape),
                                           .time = fmt::format("#slot_shadow_{}.png", shape),
                                           .label = Label::Params{.size = 30, .outline = {Colors::Black, 1}}}))) {
    DesktopKeys::StepBack(*_bg);
    DesktopKeys::StepBack(*_prop, DesktopKeys::BehindIcon);
    _cdTimer->setShowDecimal(1);
    _stickBg->setVisible(false);
    _stick->setVisible(false);
    setTouchHandler({.began = [this](const Touch& touch) { return onTouchBegan(touch); },
                     .moved = [this](const Touch& touch) { onTouchMoved(touch); },
                     .ended = [this](const Touch& touch) { onTouchEnded(touch); },
                     .cancelled = [this](const Touch&) { hideCancel(); }});
}

void Slot::setData(const SlotContent& content) {
    _data = content;
    _prop->setPicture(fmt::format("#slot_{}.png", content.weapon ? content.weapon->gunId : content.id));
    _cdTimer->SetCD(content.shootCD);
    const auto row = DataManager::getItemData(content.id);
    if (!row || row->stackNumber <= 1 || _numberLabel) return;
    _max = row->stackNumber;
    _numberLabel = addChild(label(ReadyText(""), {20, Colors::White, 1}), Vec2{0, -50});
    refreshNumber(0);
}

void Slot::clearData() {
    hideCancel();
    _data.reset();
}

void Slot::setBlocked(bool blocked) {
    _isBlocked = blocked;
    if (blocked) hideCancel();
}

void Slot::Hold(bool held) {
    const Touch middle{.location = toWorld(Vec2{})};
    if (held) {
        _isKeyHeld = onTouchBegan(middle);
    } else if (std::exchange(_isKeyHeld, false)) {
        onTouchEnded(middle);
    }
}

void Slot::hideCancel() {
    if (!_startPosition) return;
    if (Player* player = livingSelf(); player && _data && _touchType == SlotTouchType::drag && !_isNoPower) {
        player->Attack().cancelAttack(weaponId());
        player->Attack().setAttackState(0);
        SendCG_ATTACK_STATE({.id = weaponId(), .state = 0});
    }
    release();
}

void Slot::release() {
    _startPosition.reset();
    _isNoPower = false;
    _isMoved = false;
    _prop->setScale(1);
    _stickBg->setVisible(false);
    _stick->setVisible(false);
    _stick->setPosition({});
    setZ(0);
    stopAction(_stateHandler);
    stopAction(_zoom);
    if (_cancel && _touchType == SlotTouchType::drag) _cancel->Hide();
}

bool Slot::onTouchBegan(const Touch& touch) {
    if (!_data || _isDisabled || _isBlocked || _startPosition || _cdTimer->Runing() || !_bg->hit(touch.location)) {
        return false;
    }
    _startPosition = toLocal(touch.location);
    _prop->setScale(PressedScale);
    Player* player = livingSelf();
    if (player && _touchType == SlotTouchType::drag) beginDrag(*player);
    return true;
}

void Slot::beginDrag(Player& player) {
    const int id = weaponId();
    const ShootType type = _data->weapon ? _data->weapon->shootType : ShootType::touchUp;
    if (type != ShootType::throw_) {
        _isNoPower = !player.Attack().isCanAttack(id);
        if (_isNoPower) return;
    }
    if (type == ShootType::touchUp) {
        if (_cancel) _cancel->Show();
        player.Attack().prepareAttack(id);
        player.Attack().setAttackState(1);
    } else if (type == ShootType::touchDown) {
        player.Attack().prepareAttack(id);
        _stateHandler = after(_data->weapon->weapon ? _data->weapon->weapon->startDelay : 0, [] {
            if (Player* self = livingSelf()) {
                self->Attack().setAttackState(1);
                self->Attack().setAutoAimState(1);
            }
        });
    }
    _stickBg->setVisible(true);
    _stick->setVisible(true);
    _sceneState = GameManager::getSceneState();
    setZ(1);
    if (_data->weapon && _data->weapon->weapon)
        _zoom = zoomForAim(*this, _data->weapon->weapon->viewScale, _sceneState);
    SendCG_ATTACK_STATE({.id = id, .state = static_cast<int16_t>(id)});
}

void Slot::aim(Vec2 local) {
    if (!_isMoved && local.distanceTo(*_startPosition) <= DeadZone) return;
    _isMoved = true;
    const Vec2 direction = local.normalized();
    _stick->setPosition(direction * std::min(local.length(), _bg->width() / 2));
    if (Player* player = livingSelf()) {
        player->Attack().setAttackRadian(std::atan2(direction.y, direction.x), weaponId());
        player->Attack().setAutoAimState(0);
    }
}

void Slot::onTouchMoved(const Touch& touch) {
    if (!_startPosition || _isNoPower || _touchType != SlotTouchType::drag) return;
    if (_cancel) _cancel->Handle(touch.location);
    aim(toLocal(touch.location));
}

void Slot::endDrag(Player& player, bool isCancelled) {
    const int id = weaponId();
    if (_data->weapon && _data->weapon->shootType != ShootType::touchUp) return;
    if (isCancelled) return player.Attack().cancelAttack(id);
    float radian = player.Attack().getWeaponRadian(id);
    if (const auto& row = _data->weapon; !_isMoved && row && row->weapon) {
        if (const auto target = GameManager::getAutoAimPoint(row->weapon->autoAimRange)) {
            const Vec2 direction = *target - player.Movement().CurrPos() - Player::WeaponPos;
            radian = std::atan2(direction.y, direction.x);
        }
    }
    player.Attack().attack(radian, id);
    SendCG_PLAYER_SHOOT({.radian = radian, .id = id});
    showCD();
}

void Slot::onTouchEnded(const Touch& touch) {
    if (!_startPosition || !_data) return;
    if (_isNoPower) {
        playEffect(localSound("effect_noPower"));
        return release();
    }
    const bool isDrag = _touchType == SlotTouchType::drag;
    if (Player* player = livingSelf()) {
        if (isDrag) {
            endDrag(*player, _cancel && _cancel->Handle(touch.location));
        } else if (_bg->hit(touch.location) && _data->callback) {
            _data->callback();
        }
        player->Attack().setAttackState(0);
        SendCG_ATTACK_STATE({.id = weaponId(), .state = 0});
    }
    release();
    if (isDrag) _zoom = zoomForAim(*this, GameManager::getMapMaxScale(), _sceneState);
}

void Slot::showCD() {
    if (_secondCDNode) _secondCDNode->removeFromParent();
    if (_data) _cdTimer->Run();
}

void Slot::showSecondCD(float time) {
    constexpr float Grace = 0.5F;
    if (_secondCDNode) _secondCDNode->removeFromParent();
    const auto node = addChild(Sprite::create("#flashback_2.png"));
    const auto ring = node->addChild(ProgressRing::create("#flashback_1.png", true), node->size().center());
    node->addChild(Sprite::create("#flashback_3.png"), node->size().center());
    ring->runAction(progressFromTo(time + Grace, 100, 0));
    node->runAction(sequence({delay(time + Grace), removeSelf()}));
    _secondCDNode = node;
}

void Slot::refreshCD() {
    _cdTimer->Clean();
    addChild(Sprite::create("#cd_finish.png"), {.scale = 0})
        ->runAction(sequence({ease(Ease::SineOut, scaleTo(0.2F, 1)), rotateBy(0.5F, 180), removeSelf()}));
}

void Slot::refreshNumber(int number) {
    if (_numberLabel) _numberLabel->setMyString(ReadyText(fmt::format("{}/{}", number, _max)));
}

void Slot::setDisabled() {
    _isDisabled = true;
    if (!_disabledSprite) _disabledSprite = addChild(Sprite::create("#slot_disabled.png"), 100);
    _disabledSprite->setVisible(true);
}

void Slot::setEnabled() {
    _isDisabled = false;
    if (_disabledSprite) _disabledSprite->setVisible(false);
}

} // namespace classic

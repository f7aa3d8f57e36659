#include "app/layer/fight/controls/JoystickButton.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/layer/fight/controls/CancelZone.h"
#include "app/layer/fight/controls/PointerAim.h"
#include "app/manager/EventManager.h"
#include "app/manager/GameManager.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerEffects.h"
#include "app/ui/JoystickCDTimer.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/ui/battle/controls/SlotCaption.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr int TapKinds[] = {5023, 5025, 5026, 5027, 5028};
constexpr int UsesMine = 1;
constexpr float DragDeadZone = 20, DragScale = 1.7F;
constexpr float MineCD = 1, CDScale = 0.6F;

} // namespace

JoystickButton::JoystickButton(Key key)
    : _prop(addChild(Sprite::create("#slot_bg_big.png"))),
      _icon(addChild(Sprite::create())),
      _mineBtn(addChild(Sprite::create("#item_icon_5030_s.png"))),
      _cdTimer(addChild(JoystickCDTimer::CreateBySprite(
          {.bg = "#slot_shadow_big.png", .time = "#slot_shadow_big.png", .label = Label::Params{.size = 34}}))),
      _numberLabel(addChild(label(ReadyText(""), {20, Colors::White, 1}), Vec2{0, -65})),
      _btn(addChild(ButtonFactory::pictureButton("#joystick_btn.png"), Vec2{-55, 55})),
      _bg(addChild(Sprite::create("#joystick_grenade_bg.png"), {.scale = DragScale, .z = 2})),
      _knob(addChild(Sprite::create("#joystick_grenade_btn1.png"), 10)),
      _caption(addChild(std::make_shared<SlotCaption>("BattleSlotItem", key, Vec2{46, 46}))) {
    _cdTimer->Bg()->setScale(CDScale);
    _cdTimer->ScaleTimer(CDScale);
    _cdTimer->setShowDecimal(1);
    _cdTimer->RegisterFinishCallBack([this] { showCDEffect(); });
    _btn->setVisible(false);
    _mineBtn->setVisible(false);
    DesktopKeys::StepBack(*_prop);
    DesktopKeys::Bind(*this, {key}, [this](bool pressed) { Hold(pressed); });
    hideDrag();
    keep(EventManager::addEventListener<MINE_WARN>([this] { onMineWarn(); }));
    setTouchHandler({.began = [this](const Touch& touch) { return activeTouch(touch); },
                     .moved = [this](const Touch& touch) { moveTouch(touch); },
                     .ended = [this](const Touch& touch) { deactiveTouch(touch); },
                     .cancelled = [this](const Touch&) { cancel(); }});
    scheduleUpdate([this](float) { followPointer(); });
}

void JoystickButton::setBtnCallback(std::function<void()> callback, Key key) {
    _btn->registerControlEventHandler(callback);
    DesktopKeys::AddCap(*_btn, key, {-8, 14});
    DesktopKeys::AddShortcut(*this, key, callback);
}

void JoystickButton::setBtnVisible(bool visible) { _btn->setVisible(visible && !_isMine); }
bool JoystickButton::isTapKind() const { return std::ranges::find(TapKinds, _propData->id) != std::end(TapKinds); }

void JoystickButton::setProp(const GearItem* prop) {
    _propData = prop && prop->number > 0 ? std::optional(*prop) : std::nullopt;
    _icon->setVisible(_propData && !_isMine);
    _caption->setEmpty(!_propData && !_isMine);
    _numberLabel->setMyString(
        ReadyText(_propData ? fmt::format("{}/{}", _propData->number, _propData->stackNumber) : ""));
    _cdTimer->setVisible(_propData.has_value());
    const int useType = _propData ? _propData->useType : 0;
    if (_isMine != (useType == UsesMine)) mineUser(useType);
    if (!_propData) return cancel();
    _icon->setPicture(fmt::format("#item_icon_{}.png", _propData->id));
}

void JoystickButton::showCD(int id) {
    const Player* player = GameManager::getControlPlayer();
    if (!player || (_propData && _propData->id != id) || _cdTimer->Runing()) return;
    _cdTimer->Run(_isMine ? MineCD : static_cast<float>(player->data.grenadeCD));
    GameManager::changeEquipState();
}

void JoystickButton::showCDEffect() {
    using namespace Actions;
    const Player* player = GameManager::getDisplayPlayer();
    if (!_propData || !player || !player->IsAlive()) return;
    addChild(Sprite::create("#cd_finish.png"), {.scale = 0, .z = 11})
        ->runAction(sequence({ease(Ease::SineOut, scaleTo(0.2F, 1)), rotateBy(0.5F, 180), removeSelf()}));
}

void JoystickButton::mineUser(int useType) {
    _isMine = useType == UsesMine;
    _mineBtn->setVisible(_isMine);
    _icon->setVisible(_propData && !_isMine);
    _caption->setEmpty(!_propData && !_isMine);
    if (_isMine) _btn->setVisible(false);
    if (!_isMine && _effectWarn) _effectWarn->setVisible(false);
}

void JoystickButton::onMineWarn() {
    const Player* player = GameManager::getControlPlayer();
    if (!_isMine || !player) return;
    if (!_effectWarn) {
        _effectWarn =
            addChild(Sprite::create("#mine_warning.png"), {.at = Vec2{0, 60}, .anchor = Anchor::Bottom, .z = 10});
    }
    _effectWarn->setVisible(player->Effects().getMineWarnNumber() > 0);
}

void JoystickButton::setBlocked(bool blocked) {
    _isBlocked = blocked;
    if (blocked) cancel();
}

void JoystickButton::explain(int id) { EventManager::dispatchEvent(FIGHT_PROP_EXPLAIN{.id = id}); }

void JoystickButton::hideDrag() {
    _bg->setVisible(false);
    _knob->setVisible(false);
    if (_cancel) _cancel->Hide();
    setZ(0);
}

void JoystickButton::cancel() {
    if (!_beginPos) return;
    _beginPos.reset();
    hideDrag();
    explain(0);
    const Player* player = GameManager::getControlPlayer();
    if (player && _propData) player->Attack().sendGrenade(false, *_propData);
}

void JoystickButton::Hold(bool held) {
    const Touch middle{.location = toWorld(Vec2{})};
    if (held) {
        _isKeyHeld = activeTouch(middle);
        followPointer();
    } else if (_isKeyHeld) {
        followPointer();
        _isKeyHeld = false;
        deactiveTouch({.location = Input::pointer().value_or(middle.location)});
    }
}

// While the key is held, the prop is aimed at the pointer.
void JoystickButton::followPointer() {
    const Player* player = GameManager::getControlPlayer();
    if (!_isKeyHeld || !_beginPos || _isMine || !_propData || isTapKind() || !player) return;
    if (_cdTimer->Runing()) return cancel();
    if (const auto aim = PointerAim(*player)) {
        const auto range = static_cast<float>(std::max<int>(_propData->throwRange, 1));
        drag(aim->normalized(), std::min(aim->length() / range, 1.F), *Input::pointer());
    }
}

bool JoystickButton::activeTouch(const Touch& touch) {
    const Player* player = GameManager::getControlPlayer();
    if (_isBlocked || _beginPos || !_prop->hit(touch.location) || !player || player->Effects().IsFrozen()) return false;
    if (!_propData && !_isMine) return false;
    // A tap during the cooldown is accepted, but does nothing.
    if (_cdTimer->Runing()) return true;
    _beginPos = toLocal(touch.location);
    if (_isMine) return true;
    setZ(1);
    for (Node* part : {_bg.get(), _knob.get()}) {
        part->setPosition(*_beginPos);
        part->setVisible(true);
    }
    if (_cancel) _cancel->Show();
    _isMinMove = false;
    _isAutoAim = player->Gear().setGrenadeAim({}, 0, true, *_propData);
    explain(_propData->id);
    return true;
}

void JoystickButton::moveTouch(const Touch& touch) {
    if (!_beginPos || _isMine) return;
    if (_cdTimer->Runing()) return cancel();
    const Vec2 way = toLocal(touch.location) - *_beginPos;
    if (!_isMinMove && way.length() <= DragDeadZone) return;
    drag(way.normalized(), std::min(way.length() / dragRadius(), 1.F), touch.location);
}

float JoystickButton::dragRadius() const { return _bg->width() / 2 * DragScale; }

void JoystickButton::drag(Vec2 direction, float ratio, Vec2 location) {
    _isMinMove = true;
    _knob->setPosition(*_beginPos + direction * (ratio * dragRadius()));
    const bool isSent = !(_cancel && _cancel->Handle(location));
    if (const Player* player = GameManager::getControlPlayer()) {
        player->Gear().setGrenadeAim(direction, ratio, isSent, *_propData);
    }
}

void JoystickButton::deactiveTouch(const Touch& touch) {
    if (!_beginPos) return;
    const Player* player = GameManager::getControlPlayer();
    if (_isMine) {
        _beginPos.reset();
        GearItem trigger;
        trigger.itemType = "grenade_11";
        if (player) player->Attack().sendGrenade(true, trigger);
        return;
    }
    const bool isThrown = !(_cancel && _cancel->Handle(touch.location)) && !_cdTimer->Runing() &&
                          (_isMinMove || _isAutoAim || isTapKind());
    if (!isThrown) return cancel();
    _beginPos.reset();
    hideDrag();
    explain(0);
    if (player) player->Attack().sendGrenade(true, *_propData);
}

} // namespace classic

#include "app/layer/fight/controls/RockerLayer.h"

#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/events/LinkEvents.h"
#include "app/layer/fight/controls/CancelZone.h"
#include "app/layer/fight/controls/ControlColumn.h"
#include "app/layer/fight/controls/GrenadeList.h"
#include "app/layer/fight/controls/JoystickAttack.h"
#include "app/layer/fight/controls/JoystickButton.h"
#include "app/layer/fight/controls/MoveStick.h"
#include "app/layer/fight/controls/Slot.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerGear.h"
#include "app/ui/Layout.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/ui/ControlButton.h"
#include "game/ui/fight/DesktopKeys.h"
#include "game/ui/fight/FightMouse.h"

namespace classic {
namespace {

constexpr int RemoteMine = 5030;
// One for each prop button.
constexpr Key PropKeys[] = {Key::One, Key::Two};
constexpr Key ListKeys[] = {Key::Right, Key::Left};

// A key does what a tap does.
template <class Control>
void bindKeys(Control& control, std::initializer_list<Key> keys, Vec2 cap) {
    DesktopKeys::AddCap(control, *keys.begin(), cap);
    DesktopKeys::Bind(control, keys, [&control](bool pressed) { control.Hold(pressed); });
}

Player* livingDisplay() {
    Player* player = GameManager::getDisplayPlayer();
    return player && player->IsAlive() ? player : nullptr;
}

} // namespace

RockerLayer::RockerLayer(Node* scene) : BaseLayer(scene) {
    const float width = Director::size().width;
    const float margin = safeMargin().left;
    const float right = 0.88F * width;
    _moveStick = addChild(std::make_shared<MoveStick>(), Vec2{0.14F * width + margin, 158});
    _cancel = addChild(std::make_shared<CancelZone>(), Vec2{width - 165, 525});

    const auto eyes = ControlButton::create({.normal = "#ui_view.png"}, {84, 88});
    eyes->setHandler(ControlButton::Event::TouchDown, [this] { eyesBtnTouchDown(); });
    eyes->setHandler(ControlButton::Event::TouchUpInside, [this] { eyesBtnTouchUp(); });
    eyes->setHandler(ControlButton::Event::TouchUpOutside, [this] { eyesBtnTouchUp(); });
    _eyesBtn = addChild(eyes, controlColumn(525));
    DesktopKeys::AddCap(*eyes, Key::Up, {12, 12});
    DesktopKeys::Bind(*eyes, {Key::Up}, [this](bool pressed) { pressed ? eyesBtnTouchDown() : eyesBtnTouchUp(); });

    _joystickAttack = addChild(JoystickAttack::Create(), Vec2{right + 11, 136});
    _joystickAttack->SetCancel(_cancel.get());
    _slotWeapon =
        addChild(std::make_shared<Slot>(SlotShapeType::small, SlotLocation::weapon_0), Vec2{right - 145, 135});
    _slotWeapon->setCancel(_cancel.get());
    _slotWeapon->setTouchType(SlotTouchType::drag);
    _slotSkill = addChild(std::make_shared<Slot>(SlotShapeType::small, SlotLocation::skill_1), Vec2{right - 280, 125});
    _slotTreat = addChild(std::make_shared<Slot>(SlotShapeType::small, SlotLocation::treat), Vec2{right - 390, 125});
    const Vec2 places[] = {{right + 11, 300}, {right - 121, 262}};
    for (size_t i = 0; i < _grenades.size(); ++i) {
        _grenades[i] = addChild(std::make_shared<JoystickButton>(PropKeys[i]), places[i]);
        _grenades[i]->setJoystickCencel(_cancel.get());
        _grenades[i]->setBtnCallback([this, i] { switchGrenadeList(i); }, ListKeys[i]);
    }
    // The key caps are above the controls, where the tutorial's hand doesn't cover them.
    bindKeys(*_slotWeapon, {Key::Q}, {-36, 34});
    bindKeys(*_slotSkill, {Key::Space, Key::MouseRight}, {0, 44});
    bindKeys(*_slotTreat, {Key::F}, {36, 34});
    DesktopKeys::AddLeftButtonCap(*_joystickAttack, {58, 52});
    addChild(std::make_shared<FightMouse>(*_joystickAttack, [this](bool held) { _joystickAttack->Hold(held); }));
    listen();
}

RockerLayer::~RockerLayer() = default;

void RockerLayer::listen() {
    pushEventListener<CHANGE_SLOT>(this, &RockerLayer::receiveChangeSlot);
    pushEventListener<SHOW_SLOT_CD>([this](const SHOW_SLOT_CD& event) {
        if (Slot* slot = slotAt(event.location)) slot->showCD();
    });
    pushEventListener<SHOW_SLOT_CD_SECOND>([this](const SHOW_SLOT_CD_SECOND& event) {
        if (Slot* slot = slotAt(event.location)) slot->showSecondCD(event.time);
    });
    pushEventListener<RESET_SLOT_CD>([this](const RESET_SLOT_CD& event) {
        if (Slot* slot = slotAt(event.location)) slot->refreshCD();
    });
    pushEventListener<REFRESH_SLOT_NUMBER>([this](const REFRESH_SLOT_NUMBER& event) {
        if (event.location == SlotLocation::treat) _slotTreat->refreshNumber(event.number);
    });
    pushEventListener<ENABLED_SLOT>([this](const ENABLED_SLOT& event) {
        if (event.location == SlotLocation::treat) _slotTreat->setEnabled();
    });
    pushEventListener<DISABLED_SLOT>([this](const DISABLED_SLOT& event) {
        if (event.location == SlotLocation::treat) _slotTreat->setDisabled();
    });
    pushEventListener<EMOTE_PANEL>([this](const EMOTE_PANEL& panel) {
        if (panel.isOpen) closeGrenadeList();
    });
    pushEventListener<CHANGE_GRENADE>([this] { receiveChangeGrenade(); });
    pushEventListener<GRENADE_CD>(this, &RockerLayer::receiveShowGrenadeCD);
    pushEventListener<CHANGE_GLASS_NORMAL>([this] { eyesBtnTouchUp(); });
    pushEventListener<BACKGROUND_EVENT>([this] {
        cancelAims();
        if (_isEying) eyesBtnTouchUp();
    });
    pushEventListener<FOREGROUND_EVENT>([] { logInfo("[RockerLayer] back in the foreground"); });
}

// --- Phases.

void RockerLayer::showControls(bool shown) {
    for (const auto& control : std::initializer_list<std::shared_ptr<Node>>{
             _slotWeapon, _slotSkill, _slotTreat, _joystickAttack, _eyesBtn, _grenades[0], _grenades[1]}) {
        control->setVisible(shown);
    }
}

void RockerLayer::leavePhase() {
    for (const auto& button : _grenades) button->mineUser(0);
    _isEying = false;
    blockAims(false);
    closeGrenadeList();
}

void RockerLayer::setPrepare() { _eyesBtn->setVisible(false); }

void RockerLayer::setJump() {
    showControls(false);
    leavePhase();
    for (const auto& slot : {_slotWeapon, _slotSkill, _slotTreat}) slot->clearData();
    _joystickAttack->CleanWeapon();
}

void RockerLayer::setFight() {
    for (const auto& button : _grenades) button->setProp(nullptr);
    Syn();
}

void RockerLayer::Syn() {
    leavePhase();
    showControls(true);
    receiveChangeGrenade(); // a mine that has been laid can still be set off
}

void RockerLayer::EnableAttack(bool enabled) { _joystickAttack->Enable(enabled); }
void RockerLayer::EnableMove(bool enabled) { _moveStick->setEnabled(enabled); }

void RockerLayer::cancelAims() {
    for (const auto& slot : {_slotWeapon, _slotSkill, _slotTreat}) slot->hideCancel();
    _joystickAttack->Cancel();
    for (const auto& button : _grenades) button->cancel();
}

void RockerLayer::Stop() {
    cancelAims();
    blockAims(true);
    _joystickAttack->Enable(false);
    _moveStick->setEnabled(false);
    BaseLayer::onExit();
}

// --- The telescope. While it is held, nothing but the stick and the gun is touched.

void RockerLayer::blockAims(bool blocked) {
    for (const auto& slot : {_slotWeapon, _slotSkill, _slotTreat}) slot->setBlocked(blocked);
    for (const auto& button : _grenades) button->setBlocked(blocked);
}

void RockerLayer::eyesBtnTouchDown() {
    if (_isEying || !livingDisplay()) return;
    _isEying = true;
    _joystickAttack->Cancel();
    blockAims(true);
    SendCG_USE_GLASS({.state = 1});
}

void RockerLayer::eyesBtnTouchUp() {
    _isEying = false;
    blockAims(false);
    if (livingDisplay()) SendCG_USE_GLASS({.state = 0});
}

// --- What the local player carries.

Slot* RockerLayer::slotAt(SlotLocation location) const {
    switch (location) {
        case SlotLocation::skill_1:
            return _slotSkill.get();
        case SlotLocation::treat:
            return _slotTreat.get();
        default:
            return nullptr;
    }
}

void RockerLayer::receiveChangeSlot(const CHANGE_SLOT& change) {
    if (change.location == SlotLocation::weapon_0) {
        _slotWeapon->setData(*change.data);
    } else if (change.location == SlotLocation::weapon_1) {
        if (change.data->weapon) _joystickAttack->SetWeapon(*change.data->weapon);
    } else if (Slot* slot = slotAt(change.location)) {
        slot->setData(*change.data);
    }
}

void RockerLayer::receiveChangeGrenade() {
    const Player* player = livingDisplay();
    if (!player) return;
    _grenades[0]->setProp(player->Gear().FistGrenade());
    _grenades[1]->setProp(player->Gear().SecondGrenade());
    if (_listedFor) {
        const size_t button = *_listedFor;
        closeGrenadeList();
        if (!ListedGrenades(*player).empty()) return showGrenadeListByBtn(button);
    }
    const bool hasMore = !ListedGrenades(*player).empty();
    for (const auto& button : _grenades) button->setBtnVisible(hasMore);
}

void RockerLayer::receiveShowGrenadeCD(const GRENADE_CD& thrown) {
    if (!GameManager::getDisplayPlayer()) return;
    if (thrown.location == 1 || thrown.location == 2) {
        JoystickButton& button = *_grenades[static_cast<size_t>(thrown.location) - 1];
        if (thrown.id == RemoteMine) button.mineUser(thrown.useType);
        button.showCD(thrown.id);
    }
    GameManager::changeEquipState();
}

void RockerLayer::switchGrenadeList(size_t button) {
    const Player* player = livingDisplay();
    if (_listedFor == button) return closeGrenadeList();
    if (player && !_grenades[button]->isMine() && !ListedGrenades(*player).empty()) showGrenadeListByBtn(button);
}

void RockerLayer::showGrenadeListByBtn(size_t button) {
    const Player* player = livingDisplay();
    if (!player) return;
    closeGrenadeList();
    _listedFor = button;
    _grenades[button]->setBtnVisible(false);
    const auto choose = [this, button](int id) {
        closeGrenadeList();
        const Player* self = livingDisplay();
        if (!self) return;
        if (button == 0) {
            self->Gear().setFistGrenadeById(id);
        } else {
            self->Gear().setSecondGrenadeById(id);
        }
    };
    _grenadeListNode = addChild(std::make_shared<GrenadeList>(*player, choose, [this] { closeGrenadeList(); }),
                                _grenades[button]->position() + Vec2{-74, 34});
    EventManager::dispatchEvent(GRENADE_LIST{true});
}

void RockerLayer::closeGrenadeList() {
    if (_grenadeListNode) std::exchange(_grenadeListNode, nullptr)->removeFromParent();
    if (_listedFor) _grenades[*_listedFor]->setBtnVisible(true);
    _listedFor.reset();
    EventManager::dispatchEvent(GRENADE_LIST{false});
}

} // namespace classic

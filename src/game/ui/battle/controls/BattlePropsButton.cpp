#include "game/ui/battle/controls/BattlePropsButton.h"

#include <fmt/format.h>

#include "engine/Sprite.h"
#include "game/ui/battle/controls/BattlePropsCD.h"
#include "game/ui/battle/controls/BattlePropsSight.h"
#include "game/ui/battle/controls/SlotCaption.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/ButtonFactory.h"
#include "varogame/UIBMLabel.h"

std::shared_ptr<BattlePropsButton> BattlePropsButton::Create(Key key, Key changeKey) {
    return std::make_shared<BattlePropsButton>(key, changeKey);
}

BattlePropsButton::BattlePropsButton(Key key, Key changeKey) {
    DesktopKeys::StepBack(*addChild(Sprite::create("#slot_bg_big.png")));
    // An empty slot still answers a touch, with a hint.
    _sight = addChild(BattlePropsSight::Create(key), 1);
    _content = addChild(Node::create());
    _icon = _content->addChild(Sprite::create(), {.at = Vec2{0, 5}, .scale = 0.75f});
    _cd = _content->addChild(BattlePropsCD::Create());
    const auto numbers = _content->addChild(Node::create(), {.at = Vec2{15, -40}, .scale = 0.8f});
    _count = numbers->addChild(UIBMLabel::Create({.anchor = Anchor::Right}), Vec2{-10, 0});
    numbers->addChild(UIBMLabel::Create({.text = "/"}));
    _capacity = numbers->addChild(UIBMLabel::Create({.anchor = Anchor::Left}), Vec2{10, 0});

    const auto onChange = [this] {
        if (_onChange) _onChange(_prop);
    };
    const auto change = addChild(ButtonFactory::pictureButton("#prop_change.png", onChange),
                                 {.at = Vec2{-37, 46}, .z = 2, .name = "changeProp"});
    DesktopKeys::AddShortcut(*change, changeKey, {-12, 22}, onChange);
    _change = change;
    _caption = addChild(std::make_shared<SlotCaption>("BattleSlotItem", key, Vec2{46, 42}));
    SetData(nullptr);
}

void BattlePropsButton::SetData(const BattlePropsModule::Prop& prop) {
    _prop = prop && !prop->Empty() ? prop : nullptr;
    _countWatch = {};
    _sight->SetData(_prop);
    _cd->SetData(_prop);
    _content->setVisible(_prop != nullptr);
    _caption->setEmpty(!_prop);
    _ShowChange();
    if (!_prop) return _UpdateStick();
    _icon->setPicture(fmt::format("#slot_{}.png", _prop->Id()));
    _capacity->Set(_prop->Capacity());
    _countWatch = _prop->count.watch([this](int count) {
        _count->Set(count);
        _UpdateStick();
    });
}

void BattlePropsButton::Enable() {
    _enabled = true;
    _UpdateStick();
}

void BattlePropsButton::Disable() {
    _enabled = false;
    _UpdateStick();
}

void BattlePropsButton::_UpdateStick() {
    const bool isUsable = _enabled && (!_prop || !_prop->Empty());
    if (isUsable != _sight->IsEnable()) isUsable ? _sight->Enable() : _sight->Disable();
}

void BattlePropsButton::SetCancelPos(float x, float y) { _sight->SetCancelPos(x, y); }

void BattlePropsButton::EnableChange() {
    _canChange = true;
    _ShowChange();
}

void BattlePropsButton::DisableChange() {
    _canChange = false;
    _ShowChange();
}

void BattlePropsButton::_ShowChange() { _change->setVisible(_canChange && _prop); }

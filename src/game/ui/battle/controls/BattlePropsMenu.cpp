#include "game/ui/battle/controls/BattlePropsMenu.h"

#include "game/ClientConfig.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/items/BattlePropsModule.h"
#include "game/esc/Entity.h"
#include "game/esc/components/StateSender.h"
#include "game/ui/battle/BattleGameControllerView.h"
#include "game/ui/battle/controls/BattlePropsButton.h"
#include "game/ui/fight/ControllerMove.h"

namespace {

constexpr Vec2 SlotAPlace{0.761f, 200}, SlotBPlace{0.826f, 309};
// From each slot to the cancel mark that they share.
constexpr Vec2 SlotACancel{-85, 147}, SlotBCancel{-172, 38};
constexpr int SlotCount = 2;

} // namespace

std::shared_ptr<BattlePropMenu> BattlePropMenu::Create() { return std::make_shared<BattlePropMenu>(); }

BattlePropMenu::BattlePropMenu() {
    setName("props");
    BattlePropsModule& props = BattleGameModule::Current()->Props();
    _slotA = _AddSlot(SlotAPlace, SlotACancel, Key::One, Key::Left);
    _slotB = _AddSlot(SlotBPlace, SlotBCancel, Key::Two, Key::Right);
    keep(props.slotA.watch([this, &props](int id) { _slotA->SetData(props.GetProp(id)); }));
    keep(props.slotB.watch([this, &props](int id) { _slotB->SetData(props.GetProp(id)); }));
    keep(props.typeNum.watch([this](int types) { _UpdateChange(types); }));
    Hide();
}

std::shared_ptr<BattlePropsButton> BattlePropMenu::_AddSlot(Vec2 at, Vec2 cancel, Key key, Key changeKey) {
    const auto slot = addChild(BattlePropsButton::Create(key, changeKey), BattleGameControllerView::At(at));
    slot->SetCancelPos(cancel.x, cancel.y);
    slot->RegisterChangeEventHandler(
        [](const BattlePropsModule::Prop& prop) { BattleGameModule::Current()->Props().Change(prop); });
    return slot;
}

// A slot can change only if there are more kinds of props than slots.
void BattlePropMenu::_UpdateChange(int types) {
    for (const auto& slot : {_slotA, _slotB}) types > SlotCount ? slot->EnableChange() : slot->DisableChange();
}

void BattlePropMenu::Show() {
    if (!G_ClientConfig::IsCanPay()) return;
    setVisible(true);
    _slotA->Enable();
    _slotB->Enable();
}

void BattlePropMenu::Hide() {
    setVisible(false);
    _slotA->Disable();
    _slotB->Disable();
    if (auto* stateC = ControllerMove::Controlled<component::StateSender>()) stateC->CleanState(AllStateIndex::DragAim);
}

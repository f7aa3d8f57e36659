#include "game/ui/battle/controls/BattleDragRangeSight.h"

#include "game/esc/Entity.h"
#include "game/esc/components/Movement.h"
#include "game/ui/battle/controls/BattlDragRangeView.h"
#include "game/ui/battle/controls/SlotParts.h"
#include "game/ui/fight/ControllerMove.h"

std::shared_ptr<BattleDragRangeSight> BattleDragRangeSight::Create() {
    return std::make_shared<BattleDragRangeSight>();
}

BattleDragRangeSight::BattleDragRangeSight() : BattleAimStick({Key::MouseRight, Key::Space}) { setName("flashStick"); }

// Without a drag the blink goes where the brawler walks.
void BattleDragRangeSight::OnBegin() {
    _events.SetVisible(true);
    _events.SetCancelColor(Colors::White);
    if (const auto* moveC = ControllerMove::Controlled<component::Move>()) _rad = moveC->rad;
    _events.SetRotation(_rad);
}

void BattleDragRangeSight::OnAim(Vec2 offset) {
    _rad = offset.angle();
    _events.SetRotation(_rad);
}

void BattleDragRangeSight::OnCancelChange(bool onCancel) {
    _events.SetCancelColor(onCancel ? Colors::Red : Colors::White);
}

void BattleDragRangeSight::OnEnd() { _events.SetVisible(false); }

void BattleDragRangeSight::OnRelease() { _events.OnClick(_rad); }

float BattleDragRangeSight::Reach() const { return BattlDragRangeView::FlashDistance; }

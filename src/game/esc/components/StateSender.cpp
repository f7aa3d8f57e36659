#include "game/esc/components/StateSender.h"

#include "game/esc/Entity.h"
#include "game/esc/G_SlotUtility.h"

namespace component {

void StateSender::Push(AllStateIndex state, bool force) { Change(state, true, force); }

void StateSender::CleanState(AllStateIndex state, bool force) { Change(state, false, force); }

bool StateSender::HasState(AllStateIndex state) const { return _state.at(static_cast<size_t>(state)) == Value::Set; }

void StateSender::SetState(AllStateIndex state, bool value) {
    _state.at(static_cast<size_t>(state)) = value ? Value::Set : Value::Cleared;
}

void StateSender::CleanAllState() { _state.fill(Value::Untouched); }

void StateSender::Change(AllStateIndex state, bool enable, bool force) {
    if (!force && _state.at(static_cast<size_t>(state)) == (enable ? Value::Set : Value::Cleared)) return;
    SetState(state, enable);
    if (!_isDispatch) return;
    RunCallback(_callFunc, state, enable);
    if (auto* slotC = Entity() ? Entity()->Get<Slot>() : nullptr) G_SlotUtility::EachPrefabState(*slotC, state, enable);
}

} // namespace component

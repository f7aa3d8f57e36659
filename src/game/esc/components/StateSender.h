// An entity's set of states. It tells every change to the owner's handler, and then to the elements of the entity's
// slot that asked for states.
#pragma once

#include <array>
#include <string>

#include "game/esc/Component.h"
#include "game/prefab/brawler/BrawlerDefined.h"

namespace component {

struct StateSender : ComponentOf<G_COMPONENT_TYPES::STATE_SENDER> {
    using Handler = std::function<void(AllStateIndex state, bool enable)>;

    explicit StateSender(std::string name = {}) : name(std::move(name)) {}

    // Both do nothing if the state already has that value, unless forced. A state that was never touched has neither
    // value. The handlers may push and clear further states.
    void Push(AllStateIndex state, bool force = false);
    void CleanState(AllStateIndex state, bool force = false);
    bool HasState(AllStateIndex state) const;

    // These two tell nobody.
    void SetState(AllStateIndex state, bool value);
    void CleanAllState();

    void SetCallFunc(Handler handler) { _callFunc = std::move(handler); }
    // Ends the notifications for good; changes are still recorded.
    void StopDispatch() { _isDispatch = false; }

    std::string name; // the owner's, for logs

protected:
    void OnOrphaned() override { _callFunc = nullptr; }

private:
    enum class Value : uint8_t { Untouched, Set, Cleared };
    static constexpr size_t StateLimit = 64;

    void Change(AllStateIndex state, bool enable, bool force);

    std::array<Value, StateLimit> _state{};
    Handler _callFunc;
    bool _isDispatch = true;
};

} // namespace component

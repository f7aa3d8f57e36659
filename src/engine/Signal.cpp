#include "engine/Signal.h"

#include <algorithm>

#include "engine/Sweep.h"

Connection& Connection::operator=(Connection&& other) noexcept {
    if (this == &other) return *this;
    disconnect();
    _link = std::move(other._link);
    return *this;
}

Connection::~Connection() { disconnect(); }

void Connection::disconnect() {
    if (const auto link = std::exchange(_link, {}).lock()) link->connected = false;
}

bool Connection::connected() const {
    const auto link = _link.lock();
    return link && link->connected;
}

Connections::Connections() = default;
Connections::Connections(Connections&&) noexcept = default;
Connections& Connections::operator=(Connections&&) noexcept = default;
Connections::~Connections() = default;

void Connections::operator+=(Connection connection) {
    if (_held.size() == _held.capacity()) std::erase_if(_held, [](const Connection& c) { return !c.connected(); });
    _held.push_back(std::move(connection));
}

void Connections::clear() { _held.clear(); }

struct SignalBase::Slots {
    std::vector<std::shared_ptr<Connection::Link>> list;
    int emitting = 0;

    void sweep() {
        if (emitting == 0) sweepEnded(list, [](const Connection::Link& slot) { return !slot.connected; });
    }
};

SignalBase::SignalBase() = default;
SignalBase::SignalBase(SignalBase&&) noexcept = default;
SignalBase& SignalBase::operator=(SignalBase&&) noexcept = default;

SignalBase::~SignalBase() {
    if (!_slots) return;
    for (const auto& slot : _slots->list) slot->connected = false;
}

size_t SignalBase::size() const {
    if (!_slots) return 0;
    return std::count_if(_slots->list.begin(), _slots->list.end(), [](const auto& slot) { return slot->connected; });
}

Connection SignalBase::add(std::shared_ptr<Connection::Link> slot) {
    if (!_slots) _slots = std::make_shared<Slots>();
    if (_slots->list.size() == _slots->list.capacity()) _slots->sweep();
    _slots->list.push_back(slot);
    return Connection(slot);
}

void SignalBase::each(Invoke invoke, void* call) const {
    if (!_slots) return;
    const std::shared_ptr<Slots> slots = _slots;
    bool metEnded = false;
    ++slots->emitting;
    for (size_t i = 0, count = slots->list.size(); i < count; ++i) {
        Connection::Link& slot = *slots->list[i];
        if (slot.connected) invoke(slot, call);
        metEnded |= !slot.connected;
    }
    --slots->emitting;
    if (metEnded) slots->sweep();
}

// A list of listeners, and the handle that ends one. Events, timers and observable values are all built on these.
#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

// Ends its listener or timer when dropped. Give it to an owner: `node->keep(...)`, a member, or `Connections`.
class [[nodiscard]] Connection {
public:
    // The part that the signal or timer holds; it stops calling once `connected` is false.
    struct Link {
        bool connected = true;
    };

    Connection() = default;
    explicit Connection(std::weak_ptr<Link> link) : _link(std::move(link)) {}
    Connection(Connection&&) noexcept = default;
    Connection& operator=(Connection&& other) noexcept;
    ~Connection();

    // Safe at any time, also from inside the listener itself.
    void disconnect();
    // False once ended, and once a one-shot timer has fired.
    bool connected() const;

private:
    std::weak_ptr<Link> _link;
};

// Holds any number of connections and ends them together.
class Connections {
public:
    Connections();
    Connections(Connections&&) noexcept;
    Connections& operator=(Connections&&) noexcept;
    ~Connections();

    void operator+=(Connection connection);
    void clear();

private:
    std::vector<Connection> _held;
};

// The part of `Signal` that doesn't depend on the arguments.
class SignalBase {
public:
    // How many listeners are connected.
    size_t size() const;

protected:
    using Invoke = void (*)(Connection::Link& slot, void* call);

    SignalBase();
    SignalBase(SignalBase&&) noexcept;
    SignalBase& operator=(SignalBase&&) noexcept;
    ~SignalBase();

    Connection add(std::shared_ptr<Connection::Link> slot);
    void each(Invoke invoke, void* call) const;

private:
    struct Slots;
    std::shared_ptr<Slots> _slots;
};

// Calls its listeners in the order they came. While it does, a listener may connect (heard from the next time on),
// disconnect (not called any more), emit again or destroy the signal.
template <class... Args>
class Signal : public SignalBase {
public:
    Connection connect(std::function<void(Args...)> listener) {
        return add(std::make_shared<Slot>(Slot{{}, std::move(listener)}));
    }

    void emit(Args... args) const {
        auto call = [&](Connection::Link& slot) { static_cast<Slot&>(slot).listener(args...); };
        each([](Connection::Link& slot, void* bound) { (*static_cast<decltype(call)*>(bound))(slot); }, &call);
    }

private:
    struct Slot : Connection::Link {
        std::function<void(Args...)> listener;
    };
};

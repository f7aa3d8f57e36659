#include "engine/Scheduler.h"

#include <mutex>

#include "engine/Modules.h"
#include "engine/Sweep.h"

namespace {
// Frame times are floats: sixty of 1/60 must make a second.
constexpr double Rounding = 1e-5;

struct State {
    Signal<float> frame;
};

class Timer : public Connection::Link {
public:
    Timer(float interval, bool repeats, std::function<void()> callback)
        : _interval(interval), _left(interval), _repeats(repeats), _callback(std::move(callback)) {}

    void advance(float dt) {
        _left -= dt;
        if (!connected || _left > Rounding) return;
        _left = std::max(_left + _interval, 0.0);
        connected = _repeats;
        _callback();
    }

private:
    double _interval;
    double _left;
    bool _repeats;
    std::function<void()> _callback;
};

struct Timers {
    size_t running() const {
        return std::count_if(list.begin(), list.end(), [](const auto& timer) { return timer->connected; });
    }

    std::vector<std::shared_ptr<Timer>> list;
};

Connection start(float interval, bool repeats, std::function<void()> callback) {
    auto& timers = Modules::lasting<Timers>().list;
    timers.push_back(std::make_shared<Timer>(interval, repeats, std::move(callback)));
    return Connection(timers.back());
}

void advanceTimers(float dt, size_t count) {
    auto& timers = Modules::lasting<Timers>().list;
    for (size_t i = 0; i < count; ++i) timers[i]->advance(dt);
    sweepEnded(timers, [](const Timer& timer) { return !timer.connected; });
}

class Mailbox {
public:
    void put(std::function<void()> job) {
        const std::lock_guard lock(_mutex);
        _jobs.push_back(std::move(job));
    }

    std::vector<std::function<void()>> take() {
        const std::lock_guard lock(_mutex);
        return std::exchange(_jobs, {});
    }

private:
    std::mutex _mutex;
    std::vector<std::function<void()>> _jobs;
};

Mailbox& mailbox() {
    // Never destroyed: a worker may post while the process ends.
    static auto* const mailbox = new Mailbox;
    return *mailbox;
}
} // namespace

Connection Scheduler::once(float delay, std::function<void()> callback) {
    return start(delay, false, std::move(callback));
}

Connection Scheduler::every(float interval, std::function<void()> callback) {
    return start(interval, true, std::move(callback));
}

Connection Scheduler::everyFrame(std::function<void(float)> callback) {
    return Modules::lasting<State>().frame.connect(std::move(callback));
}

void Scheduler::post(std::function<void()> job) { mailbox().put(std::move(job)); }

void Scheduler::update(float dt) {
    const size_t startedEarlier = Modules::lasting<Timers>().list.size();
    for (const auto& job : mailbox().take()) job();
    advanceTimers(dt, startedEarlier);
    Modules::lasting<State>().frame.emit(dt);
}

void Scheduler::dropPosted() { mailbox().take(); }

size_t Scheduler::timerCount() { return Modules::lasting<Timers>().running() + Modules::lasting<State>().frame.size(); }

// Keeps the purse's counters still until a wheel stops, so that they don't reveal the prize. The balances themselves
// are always up to date.
#pragma once

class CounterHold {
public:
    CounterHold() = default;
    CounterHold(const CounterHold&) = delete;
    ~CounterHold() { release(); }

    // Does nothing while it is held already.
    void take();
    // After the last hold, the counters catch up.
    void release();

    static bool isAny();

private:
    bool _isHeld = false;
};

// Lets the purse's counters wait for a wheel to stop, so that they don't tell the prize beforehand. The balances
// themselves are true all the while.
#pragma once

class CounterHold {
public:
    CounterHold() = default;
    CounterHold(const CounterHold&) = delete;
    ~CounterHold() { release(); }

    // Does nothing while it is held already.
    void take();
    // The counters catch up with the last one.
    void release();

    static bool isAny();

private:
    bool _isHeld = false;
};

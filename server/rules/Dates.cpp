#include "server/rules/Dates.h"

#include <chrono>
#include <utility>

#include "app/messages_cn/FieldVisitor.h"

namespace server {
namespace {

int numberOf(const char* format, int64_t second) { return std::stoi(Clock::format(format, second)); }

// May move the moment. Answers by how much the end of what began then moves. Of `Terms`, the one before ends at
// `formerEnd`.
using Move = std::function<int64_t(int64_t& second, int64_t formerEnd)>;

int64_t endAfter(int64_t formerEnd, int64_t since, int64_t until) {
    return until + std::max<int64_t>(0, formerEnd - since);
}

class Moments final : public FieldVisitor {
public:
    explicit Moments(Move move) : _move(std::move(move)) {}

    void moment(const char*, int64_t& value, int second) override {
        _since = value / second;
        int64_t moved = _since;
        _shift = _move(moved, _end);
        if (moved != _since) value = moved * second;
    }
    void until(const char*, int64_t& value) override {
        _end = endAfter(_end, _since, value);
        value += _shift;
    }
    void beginRecord(const char* name) override {
        if (name) _end = 0;
    }
    size_t beginList(const char*, size_t size, size_t) override {
        _end = 0;
        return size;
    }

    void integer(const char*, int&, int) override {}
    void number(const char*, int64_t&) override {}
    void number(const char*, float&) override {}
    void number(const char*, double&) override {}
    void text(const char*, std::string&, bool) override {}

private:
    Move _move;
    int64_t _since = 0;
    int64_t _end = 0;
    int64_t _shift = 0;
};

void moveMoments(Account& account, Move move) {
    Moments moments(std::move(move));
    FieldVisitor::walk<Account>(&account, moments);
}

} // namespace

int dateOf(int64_t second) { return numberOf("%Y%m%d", second); }

int dayNumber(int64_t second) {
    const Clock::Calendar at = Clock::calendar(second);
    const std::chrono::sys_days date = std::chrono::year(at.year) / at.month / at.day;
    return static_cast<int>(date.time_since_epoch().count());
}

int weekOf(int64_t second) { return numberOf("%G%V", second); }

int weekdayNow() { return numberOf("%u", Clock::nowSeconds()); }

int dateFromFive(int64_t second) {
    const Clock::Calendar at = Clock::calendar(second);
    const int day = at.hour < 5 ? at.day - 1 : at.day;
    return dateOf(Clock::toSeconds({.year = at.year, .month = at.month, .day = day, .hour = 12}));
}

int daysBegun() { return dateOf() + dateFromFive(); }

int64_t secondsToMidnight() {
    const Clock::Calendar now = Clock::calendar(Clock::nowSeconds());
    return Clock::toSeconds({.year = now.year, .month = now.month, .day = now.day + 1}) - Clock::nowSeconds();
}

int64_t daysLater(int64_t second, int days) {
    Clock::Calendar at = Clock::calendar(second);
    at.day += days;
    return Clock::toSeconds(at);
}

int periodOf(const Account& account, int stored, const Numbering& numberOf) {
    return stored <= numberOf(Clock::nowSeconds()) ? stored : numberOf(account.clock.back);
}

bool isOver(const Account& account, int stored, const Numbering& numberOf) {
    return periodOf(account, stored, numberOf) != numberOf(Clock::nowSeconds());
}

bool beginsAnew(const Account& account, int& stored, const Numbering& numberOf) {
    if (!isOver(account, stored, numberOf)) return false;
    stored = numberOf(Clock::nowSeconds());
    return true;
}

int64_t endOf(const Terms& terms) {
    int64_t end = 0;
    for (const auto& [since, until] : terms) end = endAfter(end, since, until);
    return end;
}

int64_t nextStart(const Terms& terms) { return std::max(Clock::nowSeconds(), endOf(terms)); }

void prolong(Terms& terms, int64_t end) {
    const int64_t now = Clock::nowSeconds(), start = nextStart(terms);
    if (start == now) {
        // What is over is kept until the next time that all is.
        int64_t former = 0;
        auto lastPause = terms.begin();
        for (auto term = terms.begin(); term != terms.end(); ++term) {
            if (term->since >= former) lastPause = term;
            former = endAfter(former, term->since, term->until);
        }
        terms.erase(terms.begin(), lastPause);
    }
    terms.push_back({now, now + end - start});
}

void followClock(Account& account, int64_t before, int64_t now) {
    record::StoredClock& clock = account.clock;
    const int64_t gone = now - before;
    clock.seen = now;
    // All that time, the one before still ran.
    const auto waited = [before](int64_t since, int64_t formerEnd) {
        return std::max<int64_t>(0, std::min(formerEnd, before) - since);
    };
    if (gone >= 0 && clock.ahead > 0 && gone > clock.ahead / 2) {
        // Most of the way back at once: it was right before.
        const int64_t undone = std::min(clock.ahead, gone);
        moveMoments(account, [&](int64_t& second, int64_t formerEnd) {
            if (second < clock.back) return int64_t{0};
            const int64_t shift = undone + waited(second, formerEnd);
            second += shift;
            return shift;
        });
        clock.ahead -= undone;
    }
    bool isBack = gone < 0;
    moveMoments(account, [&](int64_t& second, int64_t formerEnd) {
        if (second <= now) return int64_t{0};
        isBack = true;
        const int64_t since = std::exchange(second, now);
        return now - std::max(since, before) + waited(since, formerEnd);
    });
    if (!isBack) return;
    clock.back = now;
    clock.ahead += std::max<int64_t>(0, -gone);
}

} // namespace server

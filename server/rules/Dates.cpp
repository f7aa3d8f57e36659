#include "server/rules/Dates.h"

#include <chrono>
#include <utility>

#include "app/messages_cn/FieldVisitor.h"

namespace server {
namespace {

int numberOf(const char* format, int64_t second) { return std::stoi(Clock::format(format, second)); }

// May move the moment. Answers by how much the end of what began then moves.
using Move = std::function<int64_t(int64_t& second)>;

class Moments final : public FieldVisitor {
public:
    explicit Moments(Move move) : _move(std::move(move)) {}

    void moment(const char*, int64_t& value, int second) override {
        int64_t moved = value / second;
        _shift = _move(moved);
        if (moved != value / second) value = moved * second;
    }
    void until(const char*, int64_t& value) override { value += _shift; }

    void integer(const char*, int&, int) override {}
    void number(const char*, int64_t&) override {}
    void number(const char*, float&) override {}
    void number(const char*, double&) override {}
    void text(const char*, std::string&, bool) override {}
    size_t beginList(const char*, size_t size, size_t) override { return size; }

private:
    Move _move;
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

int64_t startOf(int64_t& since, int64_t until) {
    const int64_t now = Clock::nowSeconds();
    return until > now ? until : since = now;
}

void followClock(Account& account, int64_t before, int64_t now) {
    record::StoredClock& clock = account.clock;
    const int64_t gone = now - before;
    clock.seen = now;
    if (gone >= 0 && clock.ahead > 0 && gone > clock.ahead / 2) {
        // Most of the way back at once: it was right before.
        const int64_t undone = std::min(clock.ahead, gone);
        moveMoments(account, [&](int64_t& second) {
            if (second < clock.back) return int64_t{0};
            second += undone;
            return undone;
        });
        clock.ahead -= undone;
    }
    bool isBack = gone < 0;
    moveMoments(account, [&](int64_t& second) {
        if (second <= now) return int64_t{0};
        isBack = true;
        return now - std::max(std::exchange(second, now), before);
    });
    if (!isBack) return;
    clock.back = now;
    clock.ahead += std::max<int64_t>(0, -gone);
}

} // namespace server

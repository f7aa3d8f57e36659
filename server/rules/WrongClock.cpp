#include "server/rules/WrongClock.h"

#include <utility>

#include "app/messages_cn/FieldVisitor.h"
#include "server/rules/Terms.h"

namespace server {
namespace {

constexpr int64_t GreatJump = 86400; // in seconds; an absence mostly lasts less

// Called for each moment of an account, and may change `second`. The result is added to the `Until` that follows the
// moment, if there is one. In a list of `Terms`, `formerEnd` is the end of those before; elsewhere it is 0.
using Move = std::function<int64_t(int64_t& second, int64_t formerEnd)>;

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

// For how much of the time from `since` to `now` the former term still ran: none of this one was used up then.
int64_t waitBehind(int64_t formerEnd, int64_t since, int64_t now) {
    return std::max<int64_t>(0, std::min(formerEnd, now) - since);
}

// Moves forward all moments that were noted since the clock was set back.
void moveOn(Account& account, int64_t before, int64_t seconds) {
    moveMoments(account, [&](int64_t& second, int64_t formerEnd) {
        if (second < account.clock.back) return int64_t{0};
        const int64_t shift = seconds + waitBehind(formerEnd, second, before);
        second += shift;
        return shift;
    });
}

// Sets future moments to now. Returns whether there were any.
bool bringBackFuture(Account& account, int64_t before, int64_t now) {
    bool isFound = false;
    moveMoments(account, [&](int64_t& second, int64_t formerEnd) {
        if (second <= now) return int64_t{0};
        isFound = true;
        const int64_t since = std::exchange(second, now);
        return now - std::max(since, before) + waitBehind(formerEnd, since, before);
    });
    return isFound;
}

} // namespace

void followClock(Account& account, int64_t before, int64_t now) {
    record::StoredClock& clock = account.clock;
    const int64_t gone = now - before;
    clock.seen = now;
    const bool isRightAgain = clock.ahead > 0 && gone > std::max(GreatJump, clock.ahead / 2);
    if (isRightAgain) {
        const int64_t undone = std::min(clock.ahead, gone);
        moveOn(account, before, undone);
        clock.ahead -= undone;
    }
    const bool hadFuture = bringBackFuture(account, before, now);
    if (gone >= 0 && !hadFuture) return;
    clock.back = now;
    if (-gone > GreatJump) clock.ahead -= gone;
}

} // namespace server

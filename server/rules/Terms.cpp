#include "server/rules/Terms.h"

#include "engine/Clock.h"

namespace server {

int64_t endAfter(int64_t formerEnd, int64_t since, int64_t until) {
    return until + std::max<int64_t>(0, formerEnd - since);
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
        // All have expired. Those since the last gap are kept, in case the clock is ahead; older ones are removed.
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

} // namespace server

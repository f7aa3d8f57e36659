// What an account holds, as numbers of things, so that a test can tell what a purchase or a gift has brought.
#pragma once

#include <iosfwd>
#include <map>

#include "server/rules/World.h"

// Counts by item type and id. Some things are known by several numbers, which `add` unites: use it for expected things.
class Holdings {
public:
    Holdings() = default;
    explicit Holdings(server::Player& player);

    // Takes the numbers that cards, lists and rewards use.
    void add(int itemType, int id, int64_t count);
    void add(const auto& rewards) {
        for (const auto& reward : rewards) add(reward.itemType, reward.id, reward.count);
    }
    Holdings operator-(const Holdings& before) const;
    bool operator==(const Holdings&) const = default;

private:
    friend void PrintTo(const Holdings& holdings, std::ostream* out);

    std::map<std::pair<int, int>, int64_t> _counts;
};

// The developers' count of what the gem wheel gives: each run turns it a hundred times.
#pragma once

#include <map>
#include <optional>
#include <string>

struct GC_NEWROTARYING_TABLE;

class LuckTest {
public:
    static constexpr int LuckTestCount = 10; // requests of one run
    static constexpr int TurnsEach = 10;

    // Late replies of an earlier run count into the new one.
    void Start();
    // The wheel's prizes, from a fixture.
    void ReadRewards();
    // The run's result, with the last of its replies.
    std::optional<std::string> Count(const GC_NEWROTARYING_TABLE& reply);
    // Of all runs.
    std::string Average() const;

private:
    struct Prize {
        int itemType = 0;
        int itemNum = 0;
    };

    std::map<int, Prize> _rewards; // by the reward ids of the replies
    int _s1 = 0;                   // prizes of 30 gems in this run
    int _s2 = 0;                   // those with more
    int _testCount = 0;            // replies that are awaited
    int _testClickCount = 0;
    int _allS1 = 0;
};

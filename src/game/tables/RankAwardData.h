// The rewards for the places on the leaderboards, from the table "rankaward".
#pragma once

#include <cstdint>
#include <vector>

struct RankPrize {
    int type = 0; // of `ItemType`
    int id = 0;
    int amount = 0;
};

class RankAwardData {
public:
    using Prizes = std::vector<RankPrize>;

    // Reads the table at the first use after a reset.
    static const RankAwardData& getInstance();
    RankAwardData();

    // The prizes for a place, in the reward group that the server names with a board's rows. Empty if there are none.
    const Prizes& Of(int rankType, int rewardGroup, int64_t rank) const;

private:
    struct Band {
        int rankType;
        int group;
        int begin; // both places included
        int ending;
        Prizes award;
    };
    std::vector<Band> _bands;
};

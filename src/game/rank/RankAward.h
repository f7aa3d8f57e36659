// The reward for a place on a leaderboard: icons in a row, each with its amount.
#pragma once

#include "engine/Node.h"
#include "game/tables/RankAwardData.h"

class RankAward : public Node {
public:
    static std::shared_ptr<RankAward> Create() { return std::make_shared<RankAward>(); }

    RankAward();

    // An empty list hides the panel. Nothing here shows it again.
    void UpdataRankAward(RankAwardData::Prizes awards);

private:
    void AddAwardItem(const RankPrize& prize, float x);

    std::shared_ptr<Node> _awardNode;
};

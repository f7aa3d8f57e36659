// A row for a pair. A tap asks whose card to open.
#pragma once

#include "game/rank/RankCell.h"

class RankCellTwo : public RankCell {
public:
    static constexpr float Height = 100;

    static std::shared_ptr<RankCellTwo> Create() { return std::make_shared<RankCellTwo>(); }

    RankCellTwo();
    void SetData(const RankCellDataTwo& record);

private:
    void _OnTap(Vec2 point) override;

    std::vector<record::RankUser> _users;
    std::array<std::shared_ptr<RankPlayerLine>, 2> _players;
};

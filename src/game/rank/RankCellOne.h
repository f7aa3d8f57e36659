// A row for one player. A tap opens that player's card.
#pragma once

#include "game/rank/RankCell.h"

class RankCellOne : public RankCell {
public:
    static constexpr float Height = 54;

    static std::shared_ptr<RankCellOne> Create() { return std::make_shared<RankCellOne>(); }

    RankCellOne();
    void SetData(const RankCellDataOne& record);

private:
    void _OnTap(Vec2 point) override;

    int64_t _userId = 0;
    std::shared_ptr<RankPlayerLine> _player;
    std::shared_ptr<Sprite> _title;
};

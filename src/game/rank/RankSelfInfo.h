// The player's own entry at the foot of the leaderboards, even if the list hasn't reached it yet: one line, or two on a
// board of pairs.
#pragma once

#include "game/rank/RankCell.h"

class RankSelfInfo : public Node {
public:
    RankSelfInfo();

    // Shows the current data of the leaderboards.
    void SetSelfInfo();
    bool IsPair() const { return _isPair; }

private:
    struct Line {
        std::shared_ptr<RankPlayerLine> player;
        std::shared_ptr<UIBMLabel> value;
    };

    void _Layout(bool isPair);

    bool _isPair = false;
    std::shared_ptr<class UIButton> _mask;
    std::shared_ptr<NineSlice> _panel;
    std::shared_ptr<RankBadge> _place;
    std::array<Line, 2> _lines;
    std::shared_ptr<RankAward> _award;
    std::shared_ptr<UILanguageLabel> _mailTip;
    std::shared_ptr<Sprite> _title;
};

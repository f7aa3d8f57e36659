// The base of a leaderboard's rows: the place on its medal, the value that the board counts, the place's reward, and
// the frame that marks the player's own entry. Columns are measured from the row's left edge; the screen's titles and
// the player's own row use the same columns.
#pragma once

#include "game/rank/RankAward.h"
#include "game/rank/RankBadge.h"
#include "game/rank/data/RankCellData.h"

struct Touch;
class PhotoHead;
class Sprite;
class UIBMLabel;

namespace RankColumns {
constexpr float Width = 986;
constexpr float Place = 56, Head = 138, Name = 172, Value = 530, Award = 730;
constexpr float NameRoom = 250;
} // namespace RankColumns

// One player of an entry: the head, then the name.
class RankPlayerLine : public Node {
public:
    RankPlayerLine();
    void SetUser(const std::string& photo, const std::string& nickName);

private:
    std::shared_ptr<PhotoHead> _head;
    std::shared_ptr<UILanguageLabel> _name;
};

std::shared_ptr<UIBMLabel> createRankValue();
// Shows the title that a place earns, next to the reward or instead of it. A `titleId` of 0 hides it.
void showRankTitle(Sprite& logo, int titleId, bool besideAward);

class RankCell : public Node {
protected:
    RankCell(float height, std::string_view ownFrame);

    void _ShowEntry(const RankCellData& record, bool isOwn);
    virtual void _OnTap(Vec2 point) = 0;

    std::shared_ptr<RankAward> _award;

private:
    bool _OnTouch(const Touch& touch);

    std::shared_ptr<NineSlice> _panel;
    std::shared_ptr<NineSlice> _panelEnd;
    std::shared_ptr<RankBadge> _place;
    std::shared_ptr<UIBMLabel> _value;
    std::shared_ptr<NineSlice> _own;
    Connection _finger;
};

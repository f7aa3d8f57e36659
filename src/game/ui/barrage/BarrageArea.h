// The lanes in which bullet comments scroll from right to left over the upper part of the main screen, beside the menu.
// `BarrageArea` takes the comments and can be switched off; `BarrageAreaAward` takes what players have won, in the
// upper two lanes, and goes onto the scene itself, so that it stays over every page. Over a page it uses only one lane,
// which leaves title, purse and buttons free.
#pragma once

#include <map>
#include <vector>

#include "engine/ui/ClipRect.h"

struct GC_SEND_BARRAGE;

class BarrageLanes : public ClipRect {
public:
    void CleanBarrages();

protected:
    // Numbered from 1, the lowest.
    BarrageLanes(int lowest, int highest);

    void _OnPushBarrage(const GC_SEND_BARRAGE& comment);
    // Hides the lanes below, which get no new comments.
    void _SetLowest(int lane);

private:
    float _StartX(int lane, float width);

    int _lowest, _highest;
    std::map<int, std::vector<Weak<Node>>> _lanes; // comments on their way, oldest first
};

class BarrageArea : public BarrageLanes {
public:
    static std::shared_ptr<BarrageArea> Create() { return std::make_shared<BarrageArea>(); }
    BarrageArea();
};

class BarrageAreaAward : public BarrageLanes {
public:
    static std::shared_ptr<BarrageAreaAward> Create() { return std::make_shared<BarrageAreaAward>(); }
    BarrageAreaAward();

    // For pages on which the area would cover something important.
    static void Show(bool shown);

private:
    void _MakeRoom();
};

// The lanes in which bullet comments scroll from right to left over the upper part of the main screen. `BarrageArea`
// takes the comments and can be switched off; `BarrageAreaAward` takes what players have won, in the upper two lanes,
// and goes onto the scene itself, so that it stays over every page.
#pragma once

#include <map>
#include <vector>

#include "engine/Node.h"

struct GC_SEND_BARRAGE;

class BarrageLanes : public Node {
public:
    void CleanBarrages();

protected:
    // Numbered from 1, the lowest.
    BarrageLanes(int lowest, int highest);

    void _OnPushBarrage(const GC_SEND_BARRAGE& comment);

private:
    float _StartX(int lane, float width);

    int _lowest, _highest;
    std::map<int, std::vector<Weak<Node>>> _lanes; // on their way, in the order in which they came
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

    // For a page where it would hide what one has to see.
    static void Show(bool shown);
};

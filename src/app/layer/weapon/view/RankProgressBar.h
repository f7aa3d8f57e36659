// A weapon's rank emblem with its cups bar, which run together when a match has changed the cups. Its origin is the
// emblem's center.
#pragma once

#include "engine/Node.h"

class RankEmblem;
class WeaponCupsBar;

class RankProgressBar : public Node {
public:
    static std::shared_ptr<RankProgressBar> Create();
    static std::shared_ptr<RankProgressBar> CreateByWidth(float width);

    RankProgressBar(float width, float barX);

    void HideMax();
    // In these two, `max` is -1 at the top grade.
    void SetData(int rank, int cups, int min, int max);
    void RunCupsTo(int rank, int cups, int min, int max);

private:
    std::shared_ptr<WeaponCupsBar> _bar;
    std::shared_ptr<RankEmblem> _emblem;
};

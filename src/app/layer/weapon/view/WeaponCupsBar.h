// How far a weapon's cups have come between the bounds of its grade. Its origin is the middle of its left end.
#pragma once

#include "engine/Node.h"

class NineSlice;
class UINumbericalLabel;

class WeaponCupsBar : public Node {
public:
    static constexpr float UsualWidth = 300;
    static constexpr float Height = 46;

    static std::shared_ptr<WeaponCupsBar> Create() { return CreateByWidth(UsualWidth); }
    static std::shared_ptr<WeaponCupsBar> CreateByWidth(float width) { return std::make_shared<WeaponCupsBar>(width); }

    explicit WeaponCupsBar(float width);

    // From now on the number stands alone, without the upper bound.
    void HideMax();
    // Later fills use the new width.
    void SetWidth(float width);
    // With `run` the number counts up or down to `cups`.
    void SetCups(int cups, int min, int max, bool run = false);
    // Runs from the number that is shown to `cups`. If `cups` lies in another grade, the bar first runs to its end,
    // calls `rise` or `fall`, and after `delay` seconds continues between `min` and `max`.
    void RunCupsTo(int cups, int min, int max, float delay = 0, std::function<void()> rise = {},
                   std::function<void()> fall = {});

private:
    float _WidthOf(int cups) const;
    void _SetFill(float width);
    void _RunFill(float width, std::function<void()> done = {});
    void _SetBounds(int min, int max);

    float _width;
    int _min = 0;
    int _max = 0;
    bool _hideMax = false;
    std::shared_ptr<NineSlice> _track;
    std::shared_ptr<NineSlice> _fill;
    std::shared_ptr<UINumbericalLabel> _number;
};

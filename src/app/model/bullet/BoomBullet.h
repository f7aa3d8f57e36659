// An explosion that is used again and again: hidden until it is shown somewhere, and again after its one run.
// Nothing that runs makes one.
#pragma once

#include "engine/Sprite.h"

namespace classic {

class BoomBullet : public Sprite {
public:
    // The run's name in the match manager's cache, such as "shot_10013_end".
    explicit BoomBullet(std::string_view animation);

    void showByPoint(Vec2 point, int zorder);
    bool isAction() const { return isVisible(); }

private:
    std::string _animation;
};

} // namespace classic

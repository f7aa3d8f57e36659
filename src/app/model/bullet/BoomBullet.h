// A reusable explosion: hidden until it is shown somewhere, and hidden again after playing once.
// Nothing that runs makes one.
#pragma once

#include "engine/Sprite.h"

namespace classic {

class BoomBullet : public Sprite {
public:
    // `animation` is its name in the match manager's cache, such as "shot_10013_end".
    explicit BoomBullet(std::string_view animation);

    void showByPoint(Vec2 point, int zorder);
    bool isAction() const { return isVisible(); }

private:
    std::string _animation;
};

} // namespace classic

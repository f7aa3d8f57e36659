// Snow over a lobby, as wide as the screen. Its origin is the middle of the sky from which it falls.
#pragma once

#include "engine/Node.h"

class Particles;

class MainSnowEffect : public Node {
public:
    // 1 is a light snowfall, the only kind so far.
    explicit MainSnowEffect(int kind);

    void playAnimate();

private:
    std::shared_ptr<Particles> _flakes;
};

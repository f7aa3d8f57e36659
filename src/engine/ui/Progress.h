// Sprites that show only a share of their picture: a bar that fills, and a ring that sweeps. Both start at 0 percent.
#pragma once

#include "engine/Sprite.h"

class Progress : public Sprite {
public:
    using Sprite::Sprite;

    // Kept between 0 and 100.
    void setPercent(float percent);
    float percent() const { return _percent; }

private:
    float _percent = 0;
};

class ProgressBar : public Progress {
public:
    enum class From { Left, Right, Bottom, Top };

    static std::shared_ptr<ProgressBar> create(std::string_view picture, From from = From::Left);

    ProgressBar(std::string_view picture, From from);

protected:
    void draw(const DrawState& state) override;

private:
    From _from;
};

// Sweeps about the center from twelve o'clock: clockwise, or the other way when reversed.
class ProgressRing : public Progress {
public:
    static std::shared_ptr<ProgressRing> create(std::string_view picture, bool reversed = false);

    ProgressRing(std::string_view picture, bool reversed);

    void setReversed(bool reversed) { _reversed = reversed; }

protected:
    void draw(const DrawState& state) override;

private:
    bool _reversed;
};

// To be run on a `Progress`.
namespace Actions {
Action progressFromTo(float duration, float from, float to);
// From wherever the node stands when the action begins.
Action progressTo(float duration, float to);
} // namespace Actions

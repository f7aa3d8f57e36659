// The tables that say how each bullet id is drawn: in flight (show), where it ends (explosion), and behind it (tail).
// BulletAnim builds its pictures from them; tools/art/works/bullets draws the frames.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/Geometry.h"

struct BulletLook {
    enum class Kind { None, Static, Frame, Spine, Func };

    Kind type = Kind::None;
    // Static: the frame. Frame: what its frames begin with. Spine: the animation.
    std::string name;
    // The sheets to load; for Spine the skeleton's path.
    std::vector<std::string> from;
    int count = 0;
    float interval = 0; // seconds a frame
    bool repeatForever = false;
    float scale = 1;
    std::optional<Vec2> offset;
    int zorder = 1000;
    float opacity = 1;
    // The two digits in the frame "bullet_100%d_1.png".
    int id = 0;
    // One of the frames in this range is picked at random.
    int randomMin = 0;
    int randomMax = 0;

    // Null for an id without a row.
    static const BulletLook* Show(int id);
    static const BulletLook* Exposion(int id);
    static const BulletLook* Tail(int id);
};

// What a BulletAnim shows. A picture runs no actions: its pose depends only on the time since its play began. Playing
// it therefore allocates nothing, and a picture from the pool needs no reset.
#pragma once

#include <functional>
#include <memory>
#include <optional>

class Node;
struct BulletLook;

struct BulletPicture {
    // Only `node` is always set.
    std::shared_ptr<Node> node;
    std::function<void()> begin; // at the start of each play
    std::function<void(float time)> pose;
    std::function<void(float time, bool bare)> grow; // a beam's length and tip
    std::function<void(bool flipped)> flip;
    std::optional<float> length; // seconds; none: it never ends by itself

    // The pictures of a row, by kind.
    static BulletPicture Still(const BulletLook& look);
    static BulletPicture Run(const BulletLook& look);
    static BulletPicture CreateShowByFunc(int id, const BulletLook& look);
    static BulletPicture CreateExposionByFunc(int id);
    static std::optional<BulletPicture> CreateTailByFunc(int id);
    static BulletPicture Empty();
};

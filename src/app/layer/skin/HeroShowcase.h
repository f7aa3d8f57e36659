// A dungeon hero in full: the player's figure with the hero's gun in hand, in front of a picture of the hero's
// specialty. Its origin is where the figure stands.
#pragma once

#include <set>
#include <string>

#include "engine/Node.h"

class Skeleton;
class Sprite;

class HeroShowcase : public Node {
public:
    HeroShowcase();

    // The figure jumps into place.
    void show(int heroId);

protected:
    // The large pictures are freed with the node.
    void onExit() override;

private:
    void gunRunAction();

    std::shared_ptr<Sprite> _shadow;
    std::shared_ptr<Sprite> _poster;
    std::shared_ptr<Skeleton> _figure;
    std::set<std::string> _pictures;
};

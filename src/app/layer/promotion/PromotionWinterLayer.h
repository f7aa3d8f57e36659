// The winter festival's greeting: over a lobby once a day for each player, and as a page of the events.
#pragma once

#include <functional>

#include "engine/Node.h"

class Shapes;

class PromotionWinterLayer : public Node {
public:
    // Flies out of the screen's corner, and back at a tap. `complete` is called when it has gone, or at once if the
    // player has seen it today.
    static std::shared_ptr<PromotionWinterLayer> create(std::function<void()> complete = {});
    // The page, which fits into `room`.
    static std::shared_ptr<Node> createSmall(Size room);

private:
    bool init(std::function<void()> complete);
    void popup();
    void close();

    std::function<void()> _complete;
    std::shared_ptr<Node> _root;
    bool _playing = false;
};

// `border` lies half inside and half outside of `rect`.
void drawRoundedRect(Shapes& shapes, const Rect& rect, float border, float radius, Color borderColor,
                     Color fillColor = Colors::White.withAlpha(0));

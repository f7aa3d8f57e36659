// A slot's key cap, and the name of what the player may find for it while it is empty. The mouse makes the slots'
// ground step back, and then an empty one shows nothing at all. On a phone this is empty itself.
#pragma once

#include "engine/Node.h"
#include "varogame/LocalText.h"

class SlotCaption : public Node {
public:
    SlotCaption(const LocalText& emptyName, Key key, Vec2 cap);

    void setEmpty(bool isEmpty);

private:
    std::shared_ptr<Node> _onEmpty;
    std::shared_ptr<Node> _onFilled;
};

// A slot's key cap and, while the slot is empty, the name of what the player may find for it. Both disappear from an
// empty slot while the player uses the mouse. On a phone there is no caption.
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

// The five pieces of gear that a player of the first generation's match wears, each with its effect. Used both in the
// player's own match and while watching another.
#pragma once

#include <map>
#include <string_view>

#include "engine/Node.h"

namespace classic {

class EquipBar : public Node {
public:
    // `pitch` is the distance from one slot's middle to the next.
    explicit EquipBar(float pitch);

    // Puts the item into the slot of its kind; ignores an item that can't be worn.
    void show(int itemId);
    // Takes everything off.
    void clean();

private:
    class Slot;

    std::map<std::string_view, std::shared_ptr<Slot>> _slots;
};

} // namespace classic

// The five pieces of gear that a player of the first generation's match wears, each with what it does. The display of
// the own match and that of a watched one have it.
#pragma once

#include <map>
#include <string_view>

#include "engine/Node.h"

namespace classic {

class EquipBar : public Node {
public:
    // The distance from one slot's middle to the next.
    explicit EquipBar(float pitch);

    // Into the slot of its kind; what isn't worn is passed over.
    void show(int itemId);
    // Takes everything off.
    void clean();

private:
    class Slot;

    std::map<std::string_view, std::shared_ptr<Slot>> _slots;
};

} // namespace classic

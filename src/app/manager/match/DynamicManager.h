// The scenery that stands among the players of the first generation's match: the map layer takes a node for each piece
// that comes into view, and gives it back when it leaves.
#pragma once

#include "app/mapinfo/MapRecords.h"
#include "engine/Sprite.h"

namespace classic {

class DynamicNode : public Sprite {
public:
    using Id = std::string;
    using Record = DynamicRecord;

    explicit DynamicNode(const Id& id);

    void reuse(const DynamicRecord& record);
    void unuse() { setVisible(false); }

    const Id id; // the picture it shows
};

namespace DynamicManager {

void preloadDynamic();
void unloadDynamic();
// A node that has a parent is already on the map, and is only shown again.
std::shared_ptr<DynamicNode> getDynamic(const DynamicRecord& record);
void recycleDynamic(const std::shared_ptr<DynamicNode>& node);

} // namespace DynamicManager

} // namespace classic

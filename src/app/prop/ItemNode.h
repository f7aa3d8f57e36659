// A thing that lies on the map of the first generation's match: a gun, gear, a prop, gold, or a box to open.
#pragma once

#include <optional>

#include "app/messages_cn/MatchRecords.h"
#include "engine/Node.h"

struct GC_OPEN_BOX;

namespace classic {

class Player;

class ItemNode : public Node {
public:
    explicit ItemNode(const record::MapItem& item);

    int Id() const { return _data.id; }
    int Key() const { return _data.key; }
    const record::MapItem& Data() const { return _data; }
    // Its place on the map, whatever it does there.
    Vec2 MapPoint() const { return {static_cast<float>(_data.x), static_cast<float>(_data.y)}; }

    // A request for it is under way, or it has yet to land.
    bool isMarked = true;
    // Where it lies, so that only who is there sees it.
    std::optional<uint32_t> grass;
    std::optional<int> house;

    // --- A box.

    // In milliseconds.
    int OpenTime() const;
    void StopOpen();
    // Plays the opening and hands out what was in it.
    void opened(Player* player, const GC_OPEN_BOX& message);

private:
    record::MapItem _data;
};

} // namespace classic

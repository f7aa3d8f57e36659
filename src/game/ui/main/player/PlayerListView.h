// The players on the lobby's map, in a list: who they are, their cups and battles. The developers' tools open it and
// hand it the server's list.
#pragma once

#include "engine/Node.h"
#include "varogame/BindArray.h"

struct GC_GET_SCENEPLAYER_LIST;
namespace record {
struct ScenePlayerInfo;
}

class PlayerListView : public Node {
public:
    static std::shared_ptr<PlayerListView> Create() { return std::make_shared<PlayerListView>(); }

    PlayerListView();

private:
    void _OnReceiveList(const GC_GET_SCENEPLAYER_LIST& message);

    BindArray<record::ScenePlayerInfo> _players;
    std::shared_ptr<Node> _empty;
};

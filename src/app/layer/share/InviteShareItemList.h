// A row of gifts on the invitation page. Each shows the player's progress or, once the gift has been sent, a mark.
// Placed by its center.
#pragma once

#include "engine/Node.h"

struct InviteShareItemListData;

class InviteShareItemList : public Node {
public:
    explicit InviteShareItemList(const InviteShareItemListData& data);
};

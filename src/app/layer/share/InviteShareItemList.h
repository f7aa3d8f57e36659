// A ladder of gifts on the page for invitations: side by side, each with how far the player has got or, once it has
// been sent, the mark of that. Placed by its middle.
#pragma once

#include "engine/Node.h"

struct InviteShareItemListData;

class InviteShareItemList : public Node {
public:
    explicit InviteShareItemList(const InviteShareItemListData& data);
};

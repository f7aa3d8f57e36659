// Tells after how many more openings a lobby box gives something new at the latest. Placed by its middle; hidden while
// nothing is promised.
#pragma once

#include "engine/Node.h"

class MMainFragmentBox;

class BoxGetInfo : public Node {
public:
    static std::shared_ptr<BoxGetInfo> Create(MMainFragmentBox& box) { return std::make_shared<BoxGetInfo>(box); }
    explicit BoxGetInfo(MMainFragmentBox& box);

private:
    void _Update(const MMainFragmentBox& box);
};

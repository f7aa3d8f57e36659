// Tells within how many more openings a lobby box is sure to give something new. Positioned by its center; hidden while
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

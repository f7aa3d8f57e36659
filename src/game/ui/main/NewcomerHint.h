// The hub's first words to a newcomer, at the foot of the screen: how to walk, and where to. They go with the first
// search for a match, or when the comment bar needs their place.
#pragma once

#include "engine/Node.h"

class NewcomerHint : public Node {
public:
    NewcomerHint();
};

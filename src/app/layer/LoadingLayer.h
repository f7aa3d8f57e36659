// A cover for waiting: blocks touches on an area, and turns a spinner in its middle. The code that adds it removes it.
#pragma once

#include "engine/Node.h"

class LoadingLayer : public Node {
public:
    // Over the whole screen.
    LoadingLayer();
    explicit LoadingLayer(Size size);
};

// A waiting cover: keeps touches from an area, and turns a spinner in its middle. Whoever adds it removes it.
#pragma once

#include "engine/Node.h"

class LoadingLayer : public Node {
public:
    // Over the whole screen.
    LoadingLayer();
    explicit LoadingLayer(Size size);
};

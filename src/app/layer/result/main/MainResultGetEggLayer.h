// The page that shows the golden eggs a match has brought.
#pragma once

#include "app/layer/result/main/MainResultBaseLayer.h"

class MainResultGetEggLayer : public MainResultBaseLayer {
public:
    explicit MainResultGetEggLayer(int count);
};

// The older look of the page: a title and no code, host or light.
#pragma once

#include "app/layer/share/InviteShareLayer.h"

class InviteShareLayerDeprecated : public InviteShareLayer {
public:
    InviteShareLayerDeprecated();
};

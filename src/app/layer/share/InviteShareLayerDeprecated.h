// The older look of the invitation page: with a title, but without the code, the hero and the light.
#pragma once

#include "app/layer/share/InviteShareLayer.h"

class InviteShareLayerDeprecated : public InviteShareLayer {
public:
    InviteShareLayerDeprecated();
};

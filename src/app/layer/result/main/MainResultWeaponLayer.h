// The page that shows a weapon which a match has brought. The weapon is the player's from now on.
#pragma once

#include "app/layer/result/main/MainResultBaseLayer.h"

class MainResultWeaponLayer : public MainResultBaseLayer {
public:
    explicit MainResultWeaponLayer(int weaponId);
};

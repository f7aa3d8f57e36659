// The page that shows a weapon won in a match. The player owns the weapon from now on.
#pragma once

#include "app/layer/result/main/MainResultBaseLayer.h"

class MainResultWeaponLayer : public MainResultBaseLayer {
public:
    explicit MainResultWeaponLayer(int weaponId);
};

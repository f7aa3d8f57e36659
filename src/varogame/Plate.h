// The rounded background of texts, fields and tiles, in any color:
//
//     cell->addChild(plate({182, 40}, Palette::shade(0.3f)), at);
#pragma once

#include "engine/NineSlice.h"
#include "varogame/Look.h"

inline std::shared_ptr<NineSlice> plate(Size size, Color color) {
    const auto ground = NineSlice::create("#pb_white_rounded.png", size);
    ground->setColor(color);
    ground->setOpacity(color.a);
    return ground;
}

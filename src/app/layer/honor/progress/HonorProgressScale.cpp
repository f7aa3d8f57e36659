#include "app/layer/honor/progress/HonorProgressScale.h"

#include "engine/Sprite.h"
#include "varogame/Look.h"

HonorProgressScale::HonorProgressScale(int cups, bool showLabel) {
    addChild(Sprite::create("#honor_scale.png"));
    if (showLabel) addChild(label(cups, Style::Body), Vec2{0, -37});
}

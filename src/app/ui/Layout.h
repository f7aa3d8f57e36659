// Placing content on screens of any shape: design coordinates, the notch of wide iOS phones, and a few arrangements.
#pragma once

#include <memory>

#include "engine/Geometry.h"

class Node;

constexpr float iphonexBangHeight = 50;

struct SafeMargin {
    float left = 0;
    float right = 0;
    float top = 0;
    float down = 0;
};

// An iOS or Mac screen wider than 1.8 : 1.
bool isIphoneX();
// The distance that content keeps from the screen's edges.
SafeMargin safeMargin();
// The usable area and where it begins.
Size iPhoneXSafeArea();
float iPhoneXSafeX();

// From the 1334 x 750 layout to the screen, or to a given extent.
float getRealCorrdX(float x);
float getRealCorrdX(float x, float screen_w);
float getRealCorrdY(float y);
float getRealCorrdY(float y, float screen_h);

// Centers two center-anchored nodes on x = 0, twice `offset` apart; the first alone when the second is hidden.
void updateTwoNodePos(Node& label1, Node& label2, float offset = 4);
// To the center, or the upper-right corner, of the parent's scaled size.
void setSpriteCenterPos(Node& sprite, const Node& parent);
void setSpriteRightUpPos(Node& sprite, const Node& parent);

// The background of a second-level page's content.
std::shared_ptr<Node> getLayerInfoBg();

// The red "new" badge on a node, and the bubble that explains what the player has touched.
#pragma once

#include <functional>
#include <string>

#include "engine/Geometry.h"

class Node;

// The badge is the child "redTip", at these fractions of the node's size. A null node is ignored.
void showRedTip(Node* node, bool enableShow, float widthPos = 0.95f, float heightPos = 0.9f);

// Opens above the screen point `pos` (`direction` 1) or below it (-1), in a `target` that covers the screen.
// `content` is rich-label markup. A tap anywhere closes the bubble, and then `callFunc` runs.
void showIntroduction(Vec2 pos, const std::string& content, Node& target, int direction = 1,
                      std::function<void()> callFunc = {});

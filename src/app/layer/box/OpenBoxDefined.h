// The backgrounds that the reward screens and the private chat share.
#pragma once

#include <memory>
#include <string_view>

#include "engine/Color.h"

class Node;

namespace OpenBoxDefined {

// A full screen of one colour, over which a faint pattern of the icon drifts upwards. Placed at the centre of the
// screen; the child "bg" is the colour.
std::shared_ptr<Node> CreateBg(std::string_view icon = "#main_bg_sprite.png", Color bgColor = {43, 77, 177});

} // namespace OpenBoxDefined

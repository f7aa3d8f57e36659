// A player's name in a narrow place: a long name shrinks a little, and is cut off at the end if it is still too long.
#pragma once

#include "varogame/Look.h"

std::shared_ptr<UILanguageLabel> nameLabel(std::string name, const TextStyle& style, float width);

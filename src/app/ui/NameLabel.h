// A player's name in a narrow place: it shrinks a little, and what is still too long loses its end.
#pragma once

#include "varogame/Look.h"

std::shared_ptr<UILanguageLabel> nameLabel(std::string name, const TextStyle& style, float width);

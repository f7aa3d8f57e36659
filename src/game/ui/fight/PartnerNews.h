// One line about a partner, said beside the partner's head, where it hides nothing of the fight.
#pragma once

#include "engine/Node.h"
#include "varogame/LocalText.h"

namespace PartnerNews {

// `at` is the line's left end. The next line takes its place.
void Say(Node& head, const LocalText& text, Vec2 at);

} // namespace PartnerNews

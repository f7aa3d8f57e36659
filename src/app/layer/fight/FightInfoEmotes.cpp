#include "app/layer/fight/FightInfoEmotes.h"

namespace classic {

FightInfoEmotes::FightInfoEmotes(const FightInfoPartners&) {}

} // namespace classic

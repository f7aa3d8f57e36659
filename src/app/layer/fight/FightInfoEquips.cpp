#include "app/layer/fight/FightInfoEquips.h"

namespace classic {

FightInfoEquips::FightInfoEquips() {}

} // namespace classic

#include "app/layer/fight/FightInfoPickup.h"

namespace classic {

FightInfoPickup::FightInfoPickup() {}

} // namespace classic

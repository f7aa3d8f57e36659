#include "app/layer/fight/FightInfoBuffs.h"

namespace classic {

FightInfoBuffs::FightInfoBuffs() {}

} // namespace classic

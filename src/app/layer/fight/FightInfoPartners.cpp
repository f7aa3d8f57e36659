#include "app/layer/fight/FightInfoPartners.h"

namespace classic {

FightInfoPartners::FightInfoPartners() {}

} // namespace classic

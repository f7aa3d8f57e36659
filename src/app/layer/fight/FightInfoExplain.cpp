#include "app/layer/fight/FightInfoExplain.h"

namespace classic {

FightInfoExplain::FightInfoExplain() {}

} // namespace classic

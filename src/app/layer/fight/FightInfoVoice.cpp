#include "app/layer/fight/FightInfoVoice.h"

namespace classic {

FightInfoVoice::FightInfoVoice() {}

} // namespace classic

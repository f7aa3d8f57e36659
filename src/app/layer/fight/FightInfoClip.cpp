#include "app/layer/fight/FightInfoClip.h"

namespace classic {

FightInfoClip::FightInfoClip() {}
void FightInfoClip::UpdateArea(float) {}
void FightInfoClip::RemoveThrowArea() {}
Vec2 FightInfoClip::ClipPlace() const { return {}; }

} // namespace classic

// What each key point of `GuideModule` shows, and how it reacts to the player.
#pragma once

#include "game/guide/GuideModule.h"

namespace GuideFactory {

// Creates the card for the running point, or returns null. Points of the type Role are finished at the same time.
std::shared_ptr<GuideDialog> Get(GuideModule& guide);
// Called after the running point has advanced.
void Next(const GuideModule& guide, GuideModule::Now& now);
// Called before the running point of that type is finished.
void Finish(const GuideModule& guide, GuideDefined::Types type);
bool IsSkip(GuideDefined::Types type, const GuideModule::Now& now);

} // namespace GuideFactory

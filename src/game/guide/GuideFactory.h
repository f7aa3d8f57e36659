// What each key point of `GuideModule` shows, and how it reacts to the player.
#pragma once

#include "game/guide/GuideModule.h"

namespace GuideFactory {

// The card for the running point, or null. The camp's points are finished with it.
std::shared_ptr<GuideDialog> Get(GuideModule& guide);
// After an advance of the running point.
void Next(const GuideModule& guide, GuideModule::Now& now);
// Before the running point of that type is finished.
void Finish(const GuideModule& guide, GuideDefined::Types type);
bool IsSkip(GuideDefined::Types type, const GuideModule::Now& now);

} // namespace GuideFactory

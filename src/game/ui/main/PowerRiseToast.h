// Tells over the main screen that the player's combat power has risen: the number counts up from the old to the new.
#pragma once

struct ForceShowUp;

void showPowerRise(const ForceShowUp& rise);

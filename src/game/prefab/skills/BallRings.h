// The rings of balls that circle a brawler. They share one launcher.
#pragma once

#include "game/esc/components/Launchers.h"

namespace BallRings {

// The bullet id of a ball type of GrowTypes.
int LookOf(int ballType);
// The same for the ring of a monster, which has to be told from a hero's own.
int HostileLookOf(int ballType);

// Requests one more. The rings share half a turn evenly, so those that are out make room for it.
void Add(component::Launcher& launcherC, component::AnnularLauncher& ringsC, float rad);
// `end` is what each ball is told.
void Clear(component::Launcher& launcherC, component::AnnularLauncher& ringsC, void (BaseBulletPrefab::*end)());

} // namespace BallRings

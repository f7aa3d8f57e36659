// The rings of balls that circle a brawler. They share one launcher.
#pragma once

#include "game/esc/components/Launchers.h"

namespace BallRings {

// The bullet id of a ball type of GrowTypes.
int LookOf(int ballType);
// The same for a monster's ring, which has to look different from a hero's own.
int HostileLookOf(int ballType);

// Requests one more ring. The rings are spread evenly over half a turn, so the existing ones move to make room for it.
void Add(component::Launcher& launcherC, component::AnnularLauncher& ringsC, float rad);
// Calls `end` on every ball.
void Clear(component::Launcher& launcherC, component::AnnularLauncher& ringsC, void (BaseBulletPrefab::*end)());

} // namespace BallRings

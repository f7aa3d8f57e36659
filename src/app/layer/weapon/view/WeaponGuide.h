// The weapon screens' part in the guide that leads a player through them.
#pragma once

// The player has done what the guide's step asked for; without that guide it does nothing.
void AdvanceWeaponGuide();

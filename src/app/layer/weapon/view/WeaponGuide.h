// The weapon screens' part of the guide that leads a new player through them.
#pragma once

// Call when the player has done what the guide's step asks for. Does nothing while that guide isn't running.
void AdvanceWeaponGuide();

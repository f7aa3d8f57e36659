// What all weapon screens draw alike.
#pragma once

#include <string>

#include "varogame/Look.h"

class Skeleton;
struct WeaponRow;

inline constexpr Size WeaponRowSize{293, 40};
// For text on a plate in a rarity's color.
inline constexpr TextStyle WeaponPlateText{24, Colors::White, 2, Colors::Black};

// The frame of a weapon or skin. Its sheet is loaded if need be.
std::string WeaponPicture(int skinId);
// Puts the weapon or skin into the hero's hand.
void GiveWeapon(Skeleton& hero, int skinId);

// Tells how to get a weapon that the player lacks.
LocalText WeaponUnlockHint(const WeaponRow& weapon);
// The background of a row in the property box, with a caption at its left end. Placed by its lower-left corner.
std::shared_ptr<Node> CreateWeaponRow(const LocalText& caption, float captionWidth);

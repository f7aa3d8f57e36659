// What all weapon screens draw alike.
#pragma once

#include <string>

#include "varogame/Look.h"

class Skeleton;
struct WeaponRow;

inline constexpr Size WeaponRowSize{293, 40};
// On a plate in a rarity's colour.
inline constexpr TextStyle WeaponPlateText{24, Colors::White, 2, Colors::Black};

// The frame of a weapon or skin. Its sheet is loaded if need be.
std::string WeaponPicture(int skinId);
// Puts it into the hero's hand.
void GiveWeapon(Skeleton& hero, int skinId);

// How a weapon that the player lacks can be had.
LocalText WeaponUnlockHint(const WeaponRow& weapon);
// The ground of a row in the property box, by its lower-left corner, with a caption at its left end.
std::shared_ptr<Node> CreateWeaponRow(const LocalText& caption, float captionWidth);

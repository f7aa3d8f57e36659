// Makes the bullets of the first generation's weapons, and knows how those of each weapon behave.
#pragma once

#include <memory>

#include "engine/Geometry.h"

namespace classic {

class MatchBullet;

// A flame burns all that it passes; a thrown bullet flies over everything and hurts where it lands.
enum class AttackType { Line = 1, Throw = 2, Fire = 3 };

struct BulletParams {
    int id = 0;
    int exposionFramesCount = 0;
    AttackType attackType = AttackType::Line;
    Size box{50, 30};
    bool through = false;      // flies on through players
    bool throughAll = false;   // and through walls
    bool outExplosion = false; // explodes also where its range ends
    int bounce = 0;            // how many walls turn it aside
};

namespace BulletFactory {

// Null for a weapon that fires no bullets. `skin` is the weapon with its look, which a thrown bullet shows.
std::shared_ptr<MatchBullet> Create(int id, int skin);
// Forgets which weapons' pictures this match has asked for; the scene's exit releases them.
void CleanPlist();

} // namespace BulletFactory

} // namespace classic

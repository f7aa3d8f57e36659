// The contents of the catalogue. Ask G_GameDebugData, which builds each table once.
#pragma once

#include "game/catalogue/GameDebugData.h"

namespace CatalogueTables {

// The `id` of a monster's element::Skills.
enum SkillKind {
    SelfDestruct = 5,
    SpinningStorm = 6,
    ReturningAxe = 7,
    Missile = 9,
    MissileRain = 10,
    Claw = 11,
    ChasingSlime = 12,
    Summon = 13,
    Laser = 15,
    Sickle = 16,
    Meteors = 17,
    PullingStorm = 18,
    BlackHole = 19,
    LockedBeam = 20,
    Burrow = 21,
    Strikes = 22,
    GroundSpikes = 23,
    YoYo = 24,
    Charge = 25,
    Healing = 26,
    Blink = 27,
    IceOrbs = 28,
};

std::vector<ModelEntry> battleHeroes();
std::vector<ModelEntry> dungeonHeroes();
std::vector<ModelEntry> monsters();
std::map<int, element::Gun> battleGuns();
std::map<int, ElementArray> dungeonGuns();
} // namespace CatalogueTables

// The enumerations shared by everything that looks at a brawler. None of them travels to the server.
#pragma once

namespace BrawlerDefined {

// A brawler holds any set of these at once, in its state sender.
enum class AllStateIndex : int {
    None = 0,
    Await = 1,
    Move = 2,
    Dead = 3,
    Dance = 4,
    Attack = 5,       // pushed with force on every shot
    AttackFinish = 6, // the attack button was released (battle)
    Injured = 7,
    ReleaseAbilities = 8, // a monster's special attack
    ReleaseSkill = 9,     // the hero's skill
    Shooting = 10,
    Aim = 11,
    FadeIn = 12,
    FadeOut = 13,
    ExitGame = 14,
    Respawn = 15, // the revive protection shows
    RespawnEnd = 16,
    Fixed = 17, // rooted in place
    SuicideStart = 18,
    SuicideEnd = 19,
    DelayShow = 20, // a monster being born
    DelayShowEnd = 21,
    Hide = 22,
    InView = 23, // in the local brawler's view
    OutView = 24,
    Dying = 25, // down, waiting for rescue
    Help = 26,
    ShowHand = 27, // the treatment prompt over a downed teammate
    InTreatment = 28,
    TakePlane = 29,
    Jump = 30,
    InGrass = 31,
    GrassAction = 34, // hurt inside grass
    ViewShow = 35,    // on screen and in the same room as the local brawler
    ViewHide = 36,
    Visible = 37,
    ShowExpression = 39,
    PickupGun = 40,
    Reloading = 41,
    Throw = 42,
    Transform = 43,
    DragAim = 44,
    InFollow = 45,
    Invisibility = 46,
};

// The older, mutually exclusive skin states of a monster.
enum class StateTypesB : int { Await = 1, Move = 2, Dead = 3, Attack = 4, ReleaseAbilities = 5 };

// What a teammate's portrait shows.
enum class ShowState : int { None = 0, OutLine = 1, OnLine = 2, Dead = 3, Dying = 4, ExitGame = 5 };

enum class BuffTypes : int { None = 0, AttackSpeed = 1, MoveSpeed = 2 };
enum class BuffValueTypes : int { Percentage = 1, Base = 2 };
enum class BuffStackTypes : int { None = 0, Replace = 1, Stack = 2, StackCount = 3 };
enum class BuffSign : int { Add = 1, Sub = -1 };
// Buff values are applied in descending order, from this one.
constexpr int BuffMaxOrder = 100;

enum class Category : int { Hero = 1, Enemy = 2 };
// The categories that a hero, or an enemy, may attack.
enum class AttackBitMask : int { Hero = 2, Enemy = 1 };

} // namespace BrawlerDefined

using BrawlerDefined::AllStateIndex;

// The element records of what a brawler wears and carries. Times are in seconds, lengths in map points; `pos` is the
// height of the head. An element type without a record here (Touch, Expression ...) is added to a slot by its type
// alone.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/Color.h"
#include "engine/Geometry.h"
#include "game/GameDefined.h"
#include "game/esc/ElementData.h"

class BrawlerBuff;

namespace element {

// The `mode` of the elements that differ between the two kinds of match.
constexpr int DungeonMode = 1;
constexpr int BattleMode = 2;

// Names of a skin's animations around an attack.
struct AttackAnim {
    std::string start;
    std::string loop;
    std::string finish;
};

// The skin.
struct Brawler {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Brawler;
    static constexpr int HeroModel = 1, MonsterModel = 2, ParachuteModel = 3, BattleModel = 4;
    static constexpr int HeroPath = 1, MonsterPath = 2;

    int modelId = 0;
    int path = HeroPath; // the folder of the skeleton
    int modelType = HeroModel;
    Size bodySize{};
    float scale = 1;
    float shadow = 0;
    std::vector<G_GameDefined::ResRef> resArray;
    int brawlerType = 0; // for a parachute: the player's side

    int64_t Id() const { return modelId; }
    int SubKind() const { return modelType; }
};

struct Gun {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Gun;
    static constexpr int Ordinary = 1, Thrown = 2, Witch = 3, Battle = 4;

    int id = 0;
    int skin = 0;
    int gunType = Ordinary;
    Vec2 muzzleOffset{};
    int launcherId = 0;
    std::vector<G_GameDefined::ResRef> resArray;
    // Battle guns only.
    int clip = 0;      // 0: no magazine, never reloads
    float loading = 0; // reload time
    float speed = 0;   // shortest time between two shots
    float weight = 0;
    int consume = 1; // rounds per shot
    bool loopAttack = false;
    AttackAnim attackAnim;

    int SubKind() const { return gunType; }
};

// A weapon that is only carried, on the hub map.
struct MainGun {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::MainGun;

    int id = 0;
    int skin = 0;
};

// A monster's attack.
struct Abilities {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Abilities;

    int id = 0;
    int launcherId = 0;
    float r = 0;   // arm length
    Vec2 offset{}; // release point of a monster facing right
    float delay = 0;
    bool updateAim = false;
    bool launchAim = false;
    bool isAnim = true;
    int dirType = 1; // 1 any direction, 2 left or right
    bool audio = true;
};

// A special attack. Each kind reads a few of the fields.
struct Skills {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Skills;
    enum Kind {
        HeavyGrenade = 2,
        SelfDestruct = 5,
        SpinningStorm = 6,
        ReturningAxe = 7,
        Missile = 9,
        MissileRain = 10,
        Claw = 11,
        ChasingSlime = 12,
        Summon = 13,
        Rings = 14,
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

    int id = 0; // its kind
    int launcherId = 0;
    Vec2 offset{};
    float r = 0;
    float radius = 0;
    float callRadius = 0;
    float speed = 0;
    int times = 0;
    float spaceTime = 0;
    float spaceDistance = 0;
    float duration = 0;
    float delay = 0;
    float startDelay = 0;
    float spaceDelay = 0;
    float explodeDelay = 0;
    float inDelay = 0;
    float outDelay = 0;
    float delayTime = 0;
    std::optional<int> tail;
    std::optional<int> nextSkill;
    float nextDelay = 0;
    int ball = 0;
    std::string animate;
    AttackAnim anim; // a skill with one animation names it in `start`

    int SubKind() const { return id; }
};

// The name plate on the hub map.
struct BrawlerInfo {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::BrawlerInfo;
    std::optional<int> sex;
};

struct HpBar {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::HpBar;
    static constexpr int StaminaMode = 3;

    int mode = DungeonMode;
    int brawlerType = 0; // a force type in a dungeon, a battle brawler type in battle
    float pos = 0;

    int SubKind() const { return mode; }
};

struct NickName {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::NickName;

    int mode = DungeonMode;
    int brawlerType = 0;
    float pos = 0;
    std::string name; // battle only

    int SubKind() const { return mode == DungeonMode ? DungeonMode : BattleMode; }
};

// The factory moves `pos` of these three from the head to the element's own height.
template <G_ELEMENT_TYPES T>
struct Overhead {
    static constexpr G_ELEMENT_TYPES Type = T;
    float pos = 0;
};
using Clip = Overhead<G_ELEMENT_TYPES::Clip>;
using LoadingBullet = Overhead<G_ELEMENT_TYPES::LoadingBullet>;
using EquipProperty = Overhead<G_ELEMENT_TYPES::EquipProperty>;

template <G_ELEMENT_TYPES T>
struct ByMode {
    static constexpr G_ELEMENT_TYPES Type = T;
    int mode = DungeonMode;
    int SubKind() const { return mode; }
};
using BrawlerMessage = ByMode<G_ELEMENT_TYPES::BrawlerMessage>;
using BrawlerHelpArea = ByMode<G_ELEMENT_TYPES::BrawlerHelpArea>;

template <G_ELEMENT_TYPES T>
struct ById {
    static constexpr G_ELEMENT_TYPES Type = T;
    int id = 0;
    int SubKind() const { return id; }
};
// `id` is 1 on the viewing brawler, 2 on any other.
using GrassEffect = ById<G_ELEMENT_TYPES::GrassEffect>;
// `id` is 1 on a brawler other than the viewing one, 2 on a map item or prop.
using RoomEffect = ById<G_ELEMENT_TYPES::RoomEffect>;

// The teleport flash.
struct SendEffect {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::SendEffect;
    float duration = 0.15f;
};

struct TriggerBody {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::TriggerBody;
    int64_t id = 0; // the owner's user id
};

struct BrawlerDead {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::BrawlerDead;
    int id = 1; // which death effect
};

struct BuffEffect {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::BuffEffect;
    static constexpr int Root = 1;

    int id = Root; // or a buff id
    std::shared_ptr<BrawlerBuff> buff;
    G_ELEMENT_STACKS stack = G_ELEMENT_STACKS::NONE;

    int SubKind() const { return id; }
};

struct BuffBar {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::BuffBar;
    static constexpr int Buffs = 1, SkillBuffs = 2, BattleBuffs = 3;

    int id = Buffs;
    float pos = 0;

    int SubKind() const { return id; }
};

struct InjuredEffect {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::InjuredEffect;
    static constexpr int Admonition = 2, OnePunchKill = 3, OnePunchCri = 4;
    static constexpr int Cyclone = 9, Burn = 10, Frozen = 11, Electric = 12;
    static constexpr int Lightning = 15; // from a brawler's blink

    int id = 0;
    int brawlerType = 0;
    bool isCrit = false;
    int hp = 0;
    std::optional<Color> color;

    int SubKind() const { return id; }
};

struct GainEffect {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::GainEffect;

    int id = 0; // one of GAINS
    int hp = 0;
    int mode = DungeonMode; // only for GAINS::Respawn

    int SubKind() const { return id; }
};

// The effect of a hero's blink.
struct Flash {
    static constexpr G_ELEMENT_TYPES Type = G_ELEMENT_TYPES::Flash;
    int heroId = 0;
    int SubKind() const { return heroId; }
};

} // namespace element

// The element type ids and stacking modes. The launcher data file stores them as plain numbers, so they never change.
#pragma once

#include <optional>
#include <string_view>

// Bullet, Chop, FixedBullet, Explode, Laser and SectorBullet also name the kinds of shot.
enum class G_ELEMENT_TYPES : int {
    None = 0,
    Gun = 1,
    Abilities = 2,
    Brawler = 3,
    Bullet = 4,
    FixedBullet = 5,
    Warn = 6,
    Chop = 7,
    Skills = 8,
    InjuredEffect = 9,
    GainEffect = 10,
    Tail = 11,
    BulletB = 12,
    BuffEffect = 13,
    Explode = 14,
    Laser = 15,
    Locking = 16,
    HpBar = 17,
    NickName = 18,
    LoadingBullet = 19,
    EquipProperty = 20,
    BuffIcon = 22,
    MonsterCreate = 23,
    TriggerBody = 24,
    BuffBar = 25,
    Touch = 26,
    BrawlerInfo = 27,
    SendEffect = 29,
    BrawlerStateEvent = 30,
    BrawlerMessage = 31,
    BrawlerHelpArea = 32,
    BrawlerDead = 33,
    BrawlerSkillRange = 34,
    SectorBullet = 35,
    BrawlerGuideArrow = 36,
    Box = 37,
    Clip = 38,
    Expression = 39,
    GuideIcon = 40,
    BrawlerBattleInfo = 41,
    BrawlerPropRange = 42,
    GrassEffect = 50,
    RoomEffect = 51,
    PersonalBarrage = 52,
    PropsThrow = 53,
    Flash = 54,
    MainGun = 55,
};

// The ids of a GainEffect.
namespace GAINS {
constexpr int AddBlood = 1;
constexpr int BloodSucking = 2;
constexpr int Respawn = 6;
} // namespace GAINS

// Only STACK changes anything: it reuses a listed element of the same type and id.
enum class G_ELEMENT_STACKS : int { NONE = 0, REPLACE = 1, STACK = 2 };

// The label in the developer's editor; most types have none.
std::optional<std::string_view> getElementByType(G_ELEMENT_TYPES type);

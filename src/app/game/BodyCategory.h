// An older set of bits for the kinds of bodies. Bodies take theirs from GameDefined.h.
// Nothing that runs uses them.
#pragma once

#include <array>
#include <cstdint>

namespace classic::BodyCategory {

namespace Types {
constexpr uint32_t Wall_A = 0x1;
constexpr uint32_t Hero_A = 0x10;
constexpr uint32_t Enemy_A = 0x100;
constexpr uint32_t Monster_A = 0x1000;
constexpr uint32_t Bullet_A = 0x10000;
constexpr uint32_t Bullet_B = 0x18000;
constexpr uint32_t Equipent_A = 0x100000;
} // namespace Types

constexpr std::array Walls{Types::Wall_A};
constexpr std::array Heros{Types::Hero_A};
constexpr std::array Enemys{Types::Enemy_A};
constexpr std::array Bullets{Types::Bullet_A};
constexpr std::array Equipents{Types::Equipent_A};

} // namespace classic::BodyCategory

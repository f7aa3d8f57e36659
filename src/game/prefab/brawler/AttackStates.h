// The `state` of CG_ATTACK_STATE and GC_ATTACK_STATE: what a player does with the attack button.
#pragma once

namespace AttackStates {
constexpr int Released = 1, Held = 2, CallForHelp = 3;
}

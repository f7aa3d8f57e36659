// What bars, frames and bubbles show of a battle player. The roster and the team chat write these components; the
// screens watch their properties.
#pragma once

#include "game/esc/Component.h"
#include "varogame/Property.h"

struct BattleHp : ComponentOf<G_COMPONENT_TYPES::BATTLE_HP> {
    int Hp() const { return hp.get(); }
    void SetHp(int v) { hp.set(v); }
    int Max() const { return max.get(); }
    void SetMax(int v) { max.set(v); }

    Property<int> hp;
    Property<int> max;
};

// What a downed player spends before dying.
struct BattleStamina : ComponentOf<G_COMPONENT_TYPES::BATTLE_STAMINA> {
    int Stamina() const { return stamina.get(); }
    void SetStamina(int v) { stamina.set(v); }
    int Max() const { return maxStamina.get(); }
    void SetMax(int v) { maxStamina.set(v); }

    Property<int> stamina;
    Property<int> maxStamina;
};

struct BattleEmoji : ComponentOf<G_COMPONENT_TYPES::BATTLE_EMOJI> {
    // Notifies even if the emote is the same as before.
    void SetEmoji(int v) { emoji.set(v, true); }

    Property<int> emoji;
};

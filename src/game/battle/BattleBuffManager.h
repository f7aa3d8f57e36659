// The buffs of one battle player, as the server grants them. It counts their durations itself, gives each its effect
// element and icon, and applies those that change the move speed.
#pragma once

#include <memory>
#include <vector>

#include "game/esc/Component.h"
#include "game/prefab/brawler/BrawlerDefined.h"
#include "game/prefab/brawler/data/BuffList.h"

class BattleBuffManager : public ComponentOf<G_COMPONENT_TYPES::BATTLE_BUFF_MANAGER> {
public:
    using Buffs = BuffList;

    struct Entry {
        int buffId = 0; // the client's, not the server's
        int value = 0;
        int stack = 0;
    };

    BattleBuffManager() { _bar.eventEnabled(); }

    // Null for an unknown buff, and when a held one was renewed instead.
    std::shared_ptr<BrawlerBuff> Push(const Entry& entry);
    void Remove(const BrawlerBuff& buff);
    // The first with that definition.
    void RemoveById(int buffId);
    // Drops what the list lacks and adds what is new; a buff that stays keeps its time and stack.
    void SynBuff(const std::vector<Entry>& list);
    // Only the move speed has an effect in battle.
    void UpdateBuffValue(BrawlerDefined::BuffTypes type);

    // Both are in the order added. Only the second, the icons over the head, notifies of changes.
    const Buffs& Array() const { return _buffs; }
    const Buffs& BarArray() const { return _bar; }

    void OnUpdate(float tick);

private:
    void AddEffect(const std::shared_ptr<BrawlerBuff>& buff);
    void UpdateValuesOf(const BrawlerBuff& buff);

    Buffs _buffs;
    Buffs _bar;
    int _counter = 0;
};

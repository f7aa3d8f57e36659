// The buffs of one brawler. Their combined values set the owner's move speed and attack speed.
#pragma once

#include <memory>
#include <optional>
#include <set>
#include <vector>

#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "game/prefab/brawler/data/BuffList.h"

class BrawlerData;
namespace record {
struct HotBuffInfo;
}

class BrawlerBuffArray {
public:
    using Buffs = BuffList;

    explicit BrawlerBuffArray(BrawlerData& owner);

    // `serverStack` is the count that the server has sent with the buff; buffs that the client pushes have none.
    // Returns null if there is no definition, or if the buff was already in the list and was only refreshed.
    std::shared_ptr<BrawlerBuff> Push(const BuffDefinition* definition, std::optional<int> serverStack = std::nullopt);
    void Remove(const BrawlerBuff& buff);
    // Removes the first buff with that definition.
    void RemoveById(int buffId);
    // Matches the list to the server's. Buffs that only the client has pushed stay, unless the server ends them.
    void SynBuff(const std::vector<record::HotBuffInfo>& list);

    void UpdateBuffValue(BrawlerDefined::BuffTypes type);
    // In push order.
    const Buffs& Array() const { return _buffs; }
    // Counts the durations down.
    void OnUpdate(float tick);

private:
    void _UpdateValuesOf(const BrawlerBuff& buff);

    BrawlerData& _owner;
    Buffs _buffs;
    std::set<BrawlerDefined::BuffTypes> _heldTypes; // of every value that the list ever had
    std::set<int> _serverBuffs;                     // by running number
    int _counter = 0;
};

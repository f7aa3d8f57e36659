// The buffs of one brawler. It folds their values into the owner's move speed and attack speed.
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

    // `serverStack` is the count that the server has sent with the buff; the client's own pushes have none.
    // Null when there is no definition, and when a listed buff was refreshed instead.
    std::shared_ptr<BrawlerBuff> Push(const BuffDefinition* definition, std::optional<int> serverStack = std::nullopt);
    void Remove(const BrawlerBuff& buff);
    // The first with that definition.
    void RemoveById(int buffId);
    // Brings the list in line with the server's. What the client alone has pushed stays, unless the server ends it.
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

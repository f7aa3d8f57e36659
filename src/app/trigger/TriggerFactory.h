// Builds the traps of the first generation's maps, and what else can befall a player there.
#pragma once

#include "app/mapinfo/MapRecords.h"
#include "app/trigger/Rockfall.h"
#include "app/trigger/Traps.h"

namespace classic::TriggerFactory {

// Takes the rectangle that the map gives, and answers the trap with its place and the area around it, by which it is
// found.
TrapRecord createRectByData(TrapRecord trap);

// The node of such a trap, in its place; null for a kind that there isn't.
std::shared_ptr<BaseTrigger> createByName(const TrapRecord& trap);

// Which layer of the map the node belongs to: under everybody, among them, over them.
enum class TrapLayer { Floor, Dynamic, High };
TrapLayer layerOf(const TrapRecord& trap);

inline std::shared_ptr<Flame> createFlame(const std::string& direction) { return std::make_shared<Flame>(direction); }
inline std::shared_ptr<Lava> createLava() { return std::make_shared<Lava>(); }
inline std::shared_ptr<MapTrap> createMapTrap() { return std::make_shared<MapTrap>(); }
inline std::shared_ptr<Spikeweed> createSpikeweed() { return std::make_shared<Spikeweed>(); }
inline std::shared_ptr<Venom> createVenom() { return std::make_shared<Venom>(); }
// `direction`: "v", or any other for one that lies across.
std::shared_ptr<Saw> createSaw(const TrapRecord& trap, const std::string& direction);
inline std::shared_ptr<Rockfall> createRockfall() { return std::make_shared<Rockfall>(); }

// Effects that go on until their node is removed.
std::shared_ptr<Node> creatCyclone();
std::shared_ptr<Node> createNet();
std::shared_ptr<Node> createSnowball();

} // namespace classic::TriggerFactory

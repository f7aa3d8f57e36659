// Builds the traps of the first generation's maps, and other effects that can hit a player there.
#pragma once

#include "app/mapinfo/MapRecords.h"
#include "app/trigger/Rockfall.h"
#include "app/trigger/Traps.h"

namespace classic::TriggerFactory {

// Takes a trap with the map's rectangle; returns it with its position and with the area around it by which it is found.
TrapRecord createRectByData(TrapRecord trap);

// The trap's node, at its position; null for an unknown kind.
std::shared_ptr<BaseTrigger> createByName(const TrapRecord& trap);

// Which layer of the map the node belongs to: under everybody, among them, over them.
enum class TrapLayer { Floor, Dynamic, High };
TrapLayer layerOf(const TrapRecord& trap);

inline std::shared_ptr<Flame> createFlame(const std::string& direction) { return std::make_shared<Flame>(direction); }
inline std::shared_ptr<Lava> createLava() { return std::make_shared<Lava>(); }
inline std::shared_ptr<MapTrap> createMapTrap() { return std::make_shared<MapTrap>(); }
inline std::shared_ptr<Spikeweed> createSpikeweed() { return std::make_shared<Spikeweed>(); }
inline std::shared_ptr<Venom> createVenom() { return std::make_shared<Venom>(); }
// `direction`: "v" for a vertical saw; any other text for a horizontal one.
std::shared_ptr<Saw> createSaw(const TrapRecord& trap, const std::string& direction);
inline std::shared_ptr<Rockfall> createRockfall() { return std::make_shared<Rockfall>(); }

// Effects that go on until their node is removed.
std::shared_ptr<Node> creatCyclone();
std::shared_ptr<Node> createNet();
std::shared_ptr<Node> createSnowball();

} // namespace classic::TriggerFactory

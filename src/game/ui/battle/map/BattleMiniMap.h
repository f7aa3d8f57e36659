// The minimap of the battle field: gas and safe circle, planes, air boxes, bombings and players. It hears everything
// itself and takes no touches. Make it once the field is built, for it needs the map's size.
#pragma once

#include <map>
#include <vector>

#include "engine/Node.h"
#include "game/esc/Ref.h"

class GasPicture;
class Sprite;
class Entity;
struct BattleGasUpdate;
struct GC_BOMB_AREA_READY;
struct GC_START_AIRBOX;
namespace component {
struct GasCircle;
struct Point;
} // namespace component

class BattleMiniMap : public Node {
public:
    static constexpr float Size = 200;

    static std::shared_ptr<BattleMiniMap> Create();
    BattleMiniMap();
};

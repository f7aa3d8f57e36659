// The minimap of the battle field: gas and safe circle, planes, air boxes, bombings and players. It listens to
// everything itself and takes no touches. Create it after the field, whose size it needs.
#pragma once

#include <map>
#include <vector>

#include "engine/Node.h"
#include "game/esc/Ref.h"

class ClipRect;
class Entity;
class GasPicture;
class Sprite;
struct BattleGasUpdate;
struct GC_BOMB_AREA_READY;
struct GC_START_BATTLE;
namespace component {
struct GasCircle;
struct Point;
} // namespace component

class BattleMiniMap : public Node {
public:
    // Of each side, in points.
    static constexpr float Size = 200;

    static std::shared_ptr<BattleMiniMap> Create();
    BattleMiniMap();

private:
    // The sign of the local player, or the one that the partner and a watched enemy share.
    struct Sign {
        std::string_view picture;
        std::shared_ptr<Sprite> sprite;
        Ref<Entity> shown; // in this frame
        bool isDead = false;
        bool isWarned = false; // a short while ago
    };

    void _Listen();
    void _UpdateBrawlers();
    void _UpdateSign(Sign& sign);
    void _WarnOfFire(Sign& sign);
    void _UpdateGas();
    void _OnGasUpdate(const BattleGasUpdate& event);
    void _UpdateSafeArea(Vec2 center, float radius, bool isNews);
    void _OnBombArea(const GC_BOMB_AREA_READY& message);
    void _AddAirplane(const GC_START_BATTLE& route);
    void _AddAirBox(int key, Vec2 point);
    void _AddResourcefulAreas(const std::vector<int>& areas);

    float _ratio; // minimap points for each map unit
    std::shared_ptr<Node> _root;
    std::shared_ptr<Node> _signals;
    Sign _other;
    Sign _self;
    std::shared_ptr<GasPicture> _gas;
    std::shared_ptr<Node> _safe;
    std::shared_ptr<Sprite> _safeCircle;
    std::shared_ptr<Sprite> _bombArea;
    std::shared_ptr<Node> _noSafeArea;
    bool _hasAirplane = false;
    std::map<int, std::shared_ptr<Node>> _boxes; // by item key
    std::vector<std::shared_ptr<Node>> _letters;
    Ref<component::GasCircle> _gasC;
    Ref<component::Point> _gasPointC;
};

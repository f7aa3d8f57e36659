// The components of the battle mode's world and guns. Its six class components (GunManager, BattleHp ...) derive from
// ComponentOf in files of their own.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/Audio.h"
#include "engine/Geometry.h"
#include "engine/Weak.h"
#include "game/esc/Component.h"
#include "game/tables/BattleBombs.h"

class BasePrefab;
class MapGreenPrefab;
class RoomPrefab;

// An item that lies on the map, or is about to.
struct GroundItem {
    int id = 0;
    int64_t key = 0;
    int type = 0;
    int level = 0;
    int stack = 0;
    float time = 0; // seconds to open it
    float x = 0;
    float y = 0;
};

namespace component {

struct AirHeight : ComponentOf<G_COMPONENT_TYPES::AIR_HEIGHT> {
    explicit AirHeight(float height) : height(height) {}
    float height;
    float speed = 172; // of the fall
};

struct GasCircle : ComponentOf<G_COMPONENT_TYPES::GAS_CIRCLE> {
    float radius = 0;
    float toRadius = 0;
    std::optional<Vec2> toPoint;
    float speed = 0; // of the radius
};

struct BombArea : ComponentOf<G_COMPONENT_TYPES::BOMB_AREA> {
    float countDown = 0; // seconds before the bombs fall
    bool start = false;
    float continueTime = BattleBombs::Spread; // seconds over which they fall
    float x = 0;
    float y = 0;
    float radius = 0;
    int number = 0; // bombs left
    bool isSended = false;
};

// The map's grass, by tile key.
struct MapGreen : ComponentOf<G_COMPONENT_TYPES::MAP_GREEN> {
    std::map<int, Weak<MapGreenPrefab>> kv;
    std::vector<int> open; // the tiles that are seen through, in rising order
};

// The map's houses, by house index.
struct MapRoom : ComponentOf<G_COMPONENT_TYPES::MAP_ROOM> {
    std::map<int, Weak<RoomPrefab>> map;
    std::map<int, Rect> inRoomBoxMap; // the floors that the followed brawler sees into, by box key
};

// The map's ground items, by key.
struct MapItems : ComponentOf<G_COMPONENT_TYPES::MAP_ITEMS> {
    std::map<int64_t, Weak<BasePrefab>> prefabMap;
    std::map<int, std::map<int64_t, Weak<BasePrefab>>> prefabTypeMap;
    std::map<int64_t, GroundItem> itemsMap;
    std::vector<GroundItem> addArray;
    std::vector<int64_t> removeArray;
};

struct InViewCheck : ComponentOf<G_COMPONENT_TYPES::IN_VIEW_CHECK> {
    int id = 0;
    int name = 0;
};

// The player sees into grass and houses with this brawler's eyes.
struct InView : ComponentOf<G_COMPONENT_TYPES::IN_VIEW> {};

// Knows the house boxes that it is in.
struct RoomInductor : ComponentOf<G_COMPONENT_TYPES::ROOM_INDUCTOR> {
    bool dynamic = true; // false: stands still, and is located once
    bool judged = false; // it has been shown or hidden since it was located
    int boxCount = -1;   // -1: not located yet
    std::vector<int> boxs;
};

// A guide icon points at it.
struct GuideIconSend : ComponentOf<G_COMPONENT_TYPES::GUIDE_ICON_SEND> {
    int delay = 0; // updates since it was last seen
};

struct GuideIconReceiver : ComponentOf<G_COMPONENT_TYPES::GUIDE_ICON_RECEIVER> {
    struct Icon {
        int type = 0;
        Ref<GuideIconSend> c;
    };

    std::vector<Icon> addArray;
    std::vector<int> removeArray; // ids of senders
    Weak<BasePrefab> nearlyGun;
};

// Is shown only while a cell of the view grid that holds it is on screen.
struct GridTarget : ComponentOf<G_COMPONENT_TYPES::VIEW_GRID_TARGET> {
    GridTarget(float width, float height) : width(width), height(height) {}
    Rect AreaAt(Vec2 point) const { return {point.x + anchor.x * width, point.y + anchor.y * height, width, height}; }

    float width;
    float height;
    Vec2 anchor;
    int showCount = 0;
};

// Cells run row by row from the bottom left.
struct ViewGrid : ComponentOf<G_COMPONENT_TYPES::VIEW_GRID> {
    struct Shown {
        bool isShow = true;
        std::map<int, Ref<GridTarget>> map; // by component id
    };

    Rect CellRect(size_t cell) const { return {cell % col * width, cell / col * height, width, height}; }

    int row = 8;
    int col = 8;
    float width = 0; // of a cell
    float height = 0;
    std::vector<std::vector<Ref<GridTarget>>> array;
    std::vector<Shown> show;
};

// Is hidden while far from the followed brawler.
struct MoveVisible : ComponentOf<G_COMPONENT_TYPES::MOVE_VISIBLE> {};
// Is shown on the minimap.
struct MiniTag : ComponentOf<G_COMPONENT_TYPES::MINI_TAG> {};
struct GrassCheck : ComponentOf<G_COMPONENT_TYPES::GRASS_CHECK> {};
struct EmojiAni : ComponentOf<G_COMPONENT_TYPES::Expression> {};

// Footsteps.
struct FoodSound : ComponentOf<G_COMPONENT_TYPES::FOOD_SOUND> {
    bool IsPlaying = false;
    SoundHandle PlayId;
};

struct AutoAim : ComponentOf<G_COMPONENT_TYPES::GUN_AIM> {
    bool isAuto = true;    // false while the player aims by hand
    bool isCanAuto = true; // false while an effect forbids it
    std::optional<float> rad;
    std::optional<Vec2> recTarget;  // of another player's shot
    std::optional<Vec2> sendTarget; // to be sent with the local player's shot
    // The map point under the mouse. While it is set, the gun aims there and not at the nearest enemy.
    std::optional<Vec2> handTarget;
};

// Disabled during a reload.
struct Clip : ComponentOf<G_COMPONENT_TYPES::CLIP> {
    int max = 20;
    int now = 20;
    float loading = 2; // seconds to reload
    int step = 1;      // rounds per shot
};

struct GunWeight : ComponentOf<G_COMPONENT_TYPES::GUN_WEIGHT> {
    explicit GunWeight(float v) : v(v) {}
    float v;
};

// Widens the view while aiming; the speeds are per update.
struct ViewLookOut : ComponentOf<G_COMPONENT_TYPES::VIEW_LOOKOUT> {
    float height = 1000;
    float tempHeight = 0;
    float speed = 50;
    float tempSpeed = 0;
};

// Fires when the stick is let go.
struct ReleaseGun : ComponentOf<G_COMPONENT_TYPES::RELEASE_GUN> {};

struct DelayRotateGun : ComponentOf<G_COMPONENT_TYPES::DELAY_ROTATE_GUN> {
    float speed = 10;
};

} // namespace component

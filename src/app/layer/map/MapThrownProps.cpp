#include "app/layer/map/MapThrownProps.h"

#include <set>

#include "app/events/BattleEvents.h"
#include "app/events/ClassicMapEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/PlayerSight.h"
#include "app/sdk/EventDataStatistics.h"
#include "app/ui/FrameRuns.h"
#include "app/utility/Sound.h"
#include "engine/Actions.h"
#include "engine/Find.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"

namespace classic {
namespace {

using namespace Actions;

enum PropId {
    Grenade = 5019,
    FireBomb = 5020,
    FlashBomb = 5021,
    ClampTrap = 5022,
    Mine = 5029,
    RemoteMine = 5030,
    Venom = 5033
};
enum ZoneType { TrapZone = 3, MineZone = 10, RemoteMineZone = 11 };

constexpr int AimZ = 2000, FlyingMineZ = 200;
constexpr Vec2 ArcHeight{0, 200};
constexpr float MineFlight = 0.4F, TrapOpening = 0.4F;
constexpr float BlastShake = 16;

bool isMine(int itemId) { return itemId == Mine || itemId == RemoteMine; }

// Scales the ring so that its picture has this radius.
void setRadius(Node& ring, float radius) { ring.setScale(ring.width() > 0 ? radius / (ring.width() / 2) : 1); }

// The node seems to fly up toward the camera, and down again.
void tumble(Node& node, float time) {
    node.runAction(sequence({scaleTo(time / 3, 3), scaleTo(time * 2 / 3, 1)}));
    node.runAction(rotateBy(time, 220));
}

void addBlast(Node& layer, std::string_view name, float frameTime, Vec2 point) {
    addBurst(layer, name, frameTime, {.at = point, .scale = 2, .z = GameManager::getZorder(point.y)});
}

} // namespace

MapThrownProps::MapThrownProps(MapLayer& map)
    : MapPart(map), _grenadeRadius(map.addChild(Sprite::create("#grenade_bomb_radius.png"), AimZ)) {
    _grenadeRadius->setVisible(false);
}

void MapThrownProps::Listen() {
    hear(&MapThrownProps::receiveCreateGrenadeZone);
    hear(&MapThrownProps::receiveRemoveGrenadeZone);
    hear(&MapThrownProps::receiveGrenadeZoneTrigger);
    hear(&MapThrownProps::receiveSynBombZone);
}

void MapThrownProps::Clear() { _grenadeZoneTable.clear(); }

// --- The zones.

MapThrownProps::Zone* MapThrownProps::find(int64_t zoneId) { return findIn(_grenadeZoneTable, zoneId); }

MapThrownProps::Zone& MapThrownProps::make(int64_t zoneId, int itemId) {
    remove(zoneId);
    return _grenadeZoneTable[zoneId] = {.itemId = itemId};
}

void MapThrownProps::remove(int64_t zoneId) {
    const auto zone = _grenadeZoneTable.extract(zoneId);
    if (!zone) return;
    for (const auto& node : {zone.mapped().sprite, zone.mapped().bombSprite, zone.mapped().warnSprite}) {
        if (node) node->removeFromParent();
    }
}

void MapThrownProps::receiveCreateGrenadeZone(const GC_CREATE_GRENADE_ZONE& zone) {
    if (zone.keepTime == -1) GameManager::changeBombZoneState();
    if (zone.zoneId >= 0) make(zone.zoneId, zone.id);
    const Player* thrower = GameManager::getPlayer(zone.userId);
    if (!thrower) return;
    EventDataStatistics::event("useGrenade", Json::object({{"name", i18n::getBattleItemInfo(zone.id).name}}));
    if (thrower->Sight().isBeObserving()) {
        thrower->Gear().setGrenadeNumber(zone.id, zone.grenadeNumber, zone.useType);
    }

    const Vec2 target{zone.zoneX, zone.zoneY}, from = thrower->Movement().CurrPos();
    Throw flight{.zoneId = zone.zoneId,
                 .itemId = zone.id,
                 .from = from,
                 .to = zone.zoneId < 0 ? from : target,
                 .radius = zone.zoneR,
                 .triggerRadius = zone.zoneTriggerR,
                 .time = static_cast<float>(zone.bombDelay) / 1000,
                 .keepTime = static_cast<float>(zone.keepTime) / 1000};
    switch (zone.id) {
        case Grenade:
        case FireBomb:
        case FlashBomb:
            return ThowGrenade(flight);
        case ClampTrap:
            flight.time = std::max(flight.time - TrapOpening, 0.F);
            return ThowTrap(flight);
        case Mine:
            flight.time = MineFlight;
            return ThowGrenadeSpine(flight);
        case RemoteMine: // with a `useType` of 0 it has only been set off
            if (zone.useType != 0) ThowGrenadeSpine(flight);
            return;
        case Venom:
            return addVenom(zone.zoneId, target);
        default:
            return;
    }
}

void MapThrownProps::receiveRemoveGrenadeZone(const GC_REMOVE_GRENADE_ZONE& zone) {
    remove(zone.zoneID);
    if (zone.zoneType != MineZone && zone.zoneType != RemoteMineZone) return;
    showGrenadeBombEffect({zone.zoneX, zone.zoneY});
    const Player* self = GameManager::getControlPlayer();
    if (zone.zoneType == RemoteMineZone && self && self->UserId() == zone.ownUserId) {
        EventManager::dispatchEvent(MINE_USE{.id = RemoteMine, .isUse = false});
    }
}

void MapThrownProps::receiveGrenadeZoneTrigger(const GC_GRENADE_ZONE_TRIGGER& trigger) {
    if (!find(trigger.zoneId)) make(trigger.zoneId, trigger.bombId);
    const Player* victim = GameManager::getPlayer(trigger.userId);
    if (!victim) return;
    const Player* self = GameManager::getControlPlayer();
    const bool isOwn = self && self->UserId() == trigger.ownUserId;
    const Vec2 point{trigger.zoneX, trigger.zoneY};
    if (trigger.zoneType == TrapZone) {
        playEffect(localSound("effect_trapHit"));
        if (!isOwn) return;
        EventManager::dispatchEvent(
            SHOW_DEAD_MESSAGE{victim->data.nickname, " " + i18n::text("trampled_on") + " ", i18n::text("your_trap")});
    } else if (trigger.zoneType == MineZone) {
        Zone& zone = *find(trigger.zoneId);
        if (!zone.sprite) layMine(zone, point);
        if (zone.bombSprite) zone.bombSprite->removeFromParent();
        zone.bombSprite = addRing("#mine_tip_2.png", point, trigger.zoneR);
    } else if (trigger.zoneType == RemoteMineZone) {
        if (victim == self) self->Effects().setMineWarnState(trigger.inRange);
        if (isOwn) self->Effects().setMineWarnNumber(trigger.inRange == 1);
    }
}

void MapThrownProps::receiveSynBombZone(const GC_SYN_BOMB_ZONE& sync) {
    std::set<int64_t> named;
    for (const record::BombZoneClient& entry : sync.zoneList) {
        named.insert(entry.zoneId);
        if (find(entry.zoneId)) continue;
        Zone& zone = make(entry.zoneId, entry.id);
        const Vec2 point{entry.zoneX, entry.zoneY};
        if (entry.id == ClampTrap) layTrap(entry.zoneId, point);
        if (isMine(entry.id)) layMine(zone, point);
        if (entry.id == Mine) zone.warnSprite = addRing("#mine_tip_1.png", point, entry.zoneTriggerR);
    }
    // Removes props that went off while the link was down, without a blast. A flying one may be newer than the list.
    std::vector<int64_t> gone;
    for (const auto& [id, zone] : _grenadeZoneTable) {
        const bool isLanded = zone.sprite && (isMine(zone.itemId) || zone.itemId == ClampTrap);
        if (isLanded && !named.contains(id)) gone.push_back(id);
    }
    for (const int64_t id : gone) remove(id);
    GameManager::changeBombZoneState(sync.curState);
}

// --- The flights.

void MapThrownProps::fly(const std::shared_ptr<Node>& node, const Throw& flight, int z, Landed landed) {
    _map.addChild(node, flight.from, z);
    node->runAction(sequence({bezierTo(flight.time, flight.from + ArcHeight, flight.to + ArcHeight, flight.to),
                              call(std::move(landed)), removeSelf()}));
}

void MapThrownProps::ThowGrenade(const Throw& flight) {
    const auto ring = _map.addChild(Sprite::create("#grenade_bomb_radius.png"), flight.to, FlyingMineZ);
    setRadius(*ring, flight.radius);
    const auto icon = Sprite::create(flight.itemId == Grenade    ? "#prop1_icon.png"
                                     : flight.itemId == FireBomb ? "#firebomb_icon.png"
                                                                 : "#prop2_icon.png");
    fly(icon, flight, 0, [this, ring = ring.get(), flight] {
        ring->removeFromParent();
        if (flight.itemId == Grenade) {
            playEffect(localSound("effect_item_bomb"));
            showGrenadeBombEffect(flight.to);
        } else if (flight.itemId == FireBomb) {
            playEffect(localSound("effect_item_bomb"));
            showFireBombEffect(flight.to, flight.radius, flight.keepTime);
        } else {
            playEffect(localSound("effect_item_flashBomb"));
            showFlashBombEffect(flight.to);
        }
    });
    tumble(*icon, flight.time);
}

void MapThrownProps::ThowTrap(const Throw& flight) {
    const auto trap = Sprite::create("#effect_trap_1.png");
    fly(trap, flight, 0, [this, flight] {
        playEffect(localSound("effect_useTrap"));
        layTrap(flight.zoneId, flight.to);
    });
    tumble(*trap, flight.time);
}

void MapThrownProps::ThowGrenadeSpine(const Throw& flight) {
    const auto mine = Skeleton::create(fmt::format("spine/grenade/{}", flight.itemId));
    fly(mine, flight, FlyingMineZ, [this, flight] {
        Zone* zone = find(flight.zoneId);
        if (!zone) return; // it has gone off in the air
        layMine(*zone, flight.to);
        const auto landed = std::static_pointer_cast<Skeleton>(zone->sprite);
        landed->onComplete([this, flight, landed = landed.get()](const SkeletonEvent& event) {
            if (event.animation != "show") return;
            landed->play("await", true);
            Zone* lying = find(flight.zoneId);
            if (lying && flight.itemId == Mine && !lying->warnSprite) {
                lying->warnSprite = addRing("#mine_tip_1.png", flight.to, flight.triggerRadius);
            }
        });
        landed->play("show", false);
    });
}

// --- What lies there, and what it does in the end.

void MapThrownProps::layMine(Zone& zone, Vec2 point) {
    if (zone.sprite) zone.sprite->removeFromParent(); // set off while it still flew
    const auto mine = Skeleton::create(fmt::format("spine/grenade/{}", zone.itemId));
    zone.sprite = _map.DynamicLayer().addChild(mine, point, GameManager::getZorder(point.y));
    mine->play("await", true);
}

void MapThrownProps::layTrap(int64_t zoneId, Vec2 point) {
    Zone* zone = find(zoneId);
    if (!zone) return;
    const auto trap =
        _map.DynamicLayer().addChild(Sprite::create("#effect_trap_6.png"), point, GameManager::getZorder(point.y));
    zone->sprite = trap;
    trap->runAction(sequence({playRun("effect_trap", 0.05F), fadeOut(0.1F), call([trap = trap.get()] {
                                  playEffect(localSound("effect_trapDown"));
                                  trap->setOpacity(255);
                                  trap->setPicture("#effect_trap_6.png");
                              })}));
}

std::shared_ptr<Node> MapThrownProps::addRing(std::string_view picture, Vec2 point, float radius) {
    const auto ring = _map.FloorLayer().addChild(Sprite::create(picture), point, GameManager::getZorder(point.y));
    setRadius(*ring, radius);
    return ring;
}

void MapThrownProps::addVenom(int64_t zoneId, Vec2 point) {
    constexpr int PuddleZ = -1;
    const auto puddle = _map.DynamicLayer().addChild(createRun("venom", 0.05F), point, PuddleZ);
    make(zoneId, Venom).sprite = puddle;
}

void MapThrownProps::showGrenadeBombEffect(Vec2 point) {
    addBlast(_map.DynamicLayer(), "effect_grenade", 0.1F, point);
    EventManager::dispatchEvent(SHAKE{.range = BlastShake});
}

void MapThrownProps::showMineBombEffect(Vec2 point) {
    addBurst(_map.DynamicLayer(), "effect_mine", 0.06F,
             {.at = point, .anchor = Vec2{0.5F, 0.25F}, .scale = 2, .z = GameManager::getZorder(point.y)});
}

// The ground burns, and the fire dies down by itself.
void MapThrownProps::showFireBombEffect(Vec2 point, float radius, float time) {
    constexpr float DyingDown = 0.3F;
    const auto fire = _map.DynamicLayer().addChild(createRun("effect_firebomb", 0.06F), point,
                                                   GameManager::getZorder(point.y + radius / 2));
    setRadius(*fire, radius);
    fire->runAction(sequence({delay(std::max(time - DyingDown, 0.F)), fadeOut(DyingDown), removeSelf()}));
}

void MapThrownProps::showFlashBombEffect(Vec2 point) {
    addBlast(_map.DynamicLayer(), "effect_flashbang", 0.06F, point);
}

// --- Aiming.

void MapThrownProps::updatGrenadeRange(const Player& followed) {
    const auto& aim = followed.Gear().GrenadeAimPos();
    const auto& prop = followed.Gear().Grenade();
    _grenadeRadius->setVisible(aim && prop && prop->throwRange != 0);
    if (!_grenadeRadius->isVisible()) return;
    _grenadeRadius->setPosition(followed.Movement().CurrPos() + *aim);
    _grenadeRadius->setColor(prop->isSend ? Colors::White : Colors::Red);
    setRadius(*_grenadeRadius, prop->explosion);
}

} // namespace classic

#include "app/scenes/guide/GameGuideModule.h"

#include "app/events/ClassicGuideEvents.h"
#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/fight/controls/SlotContent.h"
#include "app/manager/GameManager.h"
#include "app/manager/NetworkManager.h"
#include "app/mapinfo/TileMapInfo.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerBars.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/Weapon.h"
#include "app/network/MessageService.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "engine/tilemap/TileMap.h"

namespace classic {
namespace {

using namespace GameGuideDefined;

// Hit points.
constexpr int PerBullet = 36, PerOwnBullet = 72, PerStab = 135, PerGrenade = 400;
constexpr int PerHeal = 80;
constexpr int Heals = 4;
constexpr int HealPause = 30, GrenadeFlight = 21, BandageDelay = 5; // frames
constexpr float GrenadeReach = 140;
constexpr Size BodySize{100, 45};
constexpr float TurnDelay = 0.1F, HealStepDelay = 1, MissDelay = 2; // seconds

enum HitKind { Heal = 1, Injury = 2 };

int numberOf(const MapObject& object) {
    const auto id = object.properties.find("ID");
    return id == object.properties.end() ? 0 : std::atoi(id->second.c_str());
}

// A newcomer's own weapon works only in dungeons, so the tutorial gives him the first rifle.
int gunOf(int equippedWeapon) {
    constexpr int FirstGun = 10002;
    const auto row = DataManager::getItemData(equippedWeapon);
    return row && row->itemType == "gun" ? equippedWeapon : FirstGun;
}

// The blast must reach a corner of the player's body.
bool isReached(const Player& player, Vec2 blast) {
    const Vec2 feet = player.Movement().CurrPos();
    const Rect body{{feet.x - BodySize.width / 2, feet.y}, BodySize};
    for (const float x : {body.x, body.right()}) {
        for (const float y : {body.y, body.top()}) {
            if (blast.distanceTo({x, y}) <= GrenadeReach) return true;
        }
    }
    return false;
}

Vec2 aimPoint(const Player& player) { return player.Movement().CurrPos() + Player::WeaponPos; }

} // namespace

GameGuide& GetGameGuideInstance() { return Modules::get<GameGuide>(); }

void GameGuide::Start() {
    End();
    _isGuide = _isPause = true;
    _guideType = GuideTypes::Move;
    _requests += NetworkManager::socket().standInForBattle(
        [](const MessageType& type, const void* fields) { EventManager::dispatch(type.name, fields); });
    _requests += EventManager::addEventListener<CG_PLAYER_HIT>(this, &GameGuide::receiveHit);
    _requests += EventManager::addEventListener<CG_START_HEAL>(this, &GameGuide::receiveStartHeal);
    _requests += EventManager::addEventListener<CG_THROW_GRENADE>(this, &GameGuide::receiveThrowGrenade);
    _requests += EventManager::addEventListener<CG_FLASH>(this, &GameGuide::receiveFlash);

    if (const TileMapInfo* map = GameManager::getMapInfo()) _activeArray = map->getMap().objects("active");
    if (const MapObject* self = firstOf(ObjTypes::Self)) _zero = self->box.origin();
    placeFirst(ObjTypes::Self);
    _sendMsgList.Run();
}

void GameGuide::End() {
    _isGuide = _isPause = false;
    _guideType = GuideTypes::None;
    _requests.clear();
    _timers.clear();
    _activeArray.clear();
    _itemArray.clear();
    _keyMaker = 0;
    _gunOutputPower = 0;
    _sendMsgList.Reset();
    // Otherwise the next scene would send these hits to the server.
    NetworkManager::hitMessages().clear();
}

// --- The steps.

void GameGuide::UpdateGuideItems() {
    switch (_guideType) {
        case GuideTypes::Move:
            placeFirst(ObjTypes::Target);
            placePath(TargetPath);
            break;
        case GuideTypes::Shooting:
            placeFirst(ObjTypes::Enemy);
            _sendMsgList.Push(GGS_ADD_HAND{HandTypes::Attack});
            break;
        case GuideTypes::LoadingClip:
            if (const Player* self = GameManager::getControlPlayer()) self->Bars().GuideClip();
            _sendMsgList.Push(GGS_ADD_HAND{HandTypes::Clip});
            break;
        case GuideTypes::Healthy:
            _sendMsgList.PushDelay(REFRESH_SLOT_NUMBER{.location = SlotLocation::treat, .number = 1}, BandageDelay);
            _sendMsgList.Push(GGS_ADD_HAND{HandTypes::Treat});
            AIAttack();
            _timers += Scheduler::once(HealStepDelay, [this] { Continue(); });
            _timers += Scheduler::once(MissDelay, [this] { hurtWhoeverWasMissed(); });
            return;
        case GuideTypes::Prop:
            placeFirst(ObjTypes::Item);
            placePath(ItemPath);
            break;
        case GuideTypes::Flash:
            EventManager::dispatchEvent(RESET_SLOT_CD{.location = SlotLocation::skill_1});
            _sendMsgList.Push(GGS_ADD_HAND{HandTypes::Flash});
            break;
        case GuideTypes::End:
        case GuideTypes::None:
            return;
    }
    Continue();
}

void GameGuide::Finish() {
    if (!_isGuide || _guideType == GuideTypes::End) return;
    _timers.clear();
    _isPause = true;
    _guideType = static_cast<GuideTypes>(static_cast<int>(_guideType) + 1);
    if (_guideType == GuideTypes::End) return;
    _sendMsgList.Push(GC_FLASH{.userId = UserInfo::getUserId(), .x = _zero.x, .y = _zero.y});
    // The player flashes the way he faces, so this turns him toward the field.
    _timers += Scheduler::once(TurnDelay, [] {
        if (const Player* self = GameManager::getControlPlayer()) self->Movement().setMoveRadian(0);
    });
}

// --- What lies and stands on the map.

const MapObject* GameGuide::firstOf(ObjTypes type) const {
    return findIn(_activeArray, type, [](const MapObject& object) { return ParseID(numberOf(object)).type; });
}

void GameGuide::placeFirst(ObjTypes type) {
    if (const MapObject* object = firstOf(type)) place(*object);
}

void GameGuide::placePath(int number) {
    const auto found = std::ranges::find(_activeArray, number, numberOf);
    if (found != _activeArray.end()) place(*found);
}

void GameGuide::place(const MapObject& object) {
    const int number = numberOf(object);
    const Vec2 point = object.box.origin();
    record::PlayerCombatInfo info = GameGuideMsg::CreatePlayerInfo();
    info.x = point.x;
    info.y = point.y;
    switch (ParseID(number).type) {
        case ObjTypes::Self:
            info.userId = UserInfo::getUserId();
            info.nickname = UserInfo::getUserName();
            info.city = UserInfo::city();
            info.sex = UserInfo::sex();
            info.gunId = gunOf(UserInfo::getEquipWeaponId());
            info.wearingEquipment = UserInfo::getEquipSkin();
            return _sendMsgList.Push(GGS_ADD_PLAYER{info});
        case ObjTypes::Enemy:
            info.userId = TrainerId;
            info.nickname = i18n::text("训练师");
            return _sendMsgList.Push(GGS_ADD_PLAYER{info});
        case ObjTypes::Item:
            return addItem(ParseID(number).id, point);
        case ObjTypes::Target:
            return _sendMsgList.Push(GGS_ADD_MOVE_TARGET{number, object.box});
        case ObjTypes::WayPath:
            return _sendMsgList.Push(GGS_ADD_WAY_PATH{number, point, object.rotation});
        case ObjTypes::None:
            return;
    }
}

void GameGuide::addItem(int id, Vec2 point) {
    const record::MapItem item{
        .id = id, .key = ++_keyMaker, .x = static_cast<int>(point.x), .y = static_cast<int>(point.y), .number = 1};
    _itemArray.push_back(item);
    _sendMsgList.Push(GC_ADD_ITEMS{.item = {item}});
}

const record::MapItem* GameGuide::Item(int key) const { return findIn(_itemArray, key, &record::MapItem::key); }

void GameGuide::PickUp(int key) {
    const auto found = std::ranges::find(_itemArray, key, &record::MapItem::key);
    if (found == _itemArray.end()) return;
    const record::MapItem item = *found;
    _itemArray.erase(found);
    _sendMsgList.Push(GC_EQUIP_ITEM{.userId = UserInfo::getUserId(), .item = item});
    _sendMsgList.Push(GC_REMOVE_ITEM{.key = key});
}

// --- What the player does.

// The damage always leaves one hit point, so nobody dies.
void GameGuide::hurt(const Player& player, int64_t attackerId, int weaponId, int damage, int delay) {
    _sendMsgList.PushDelay(GC_CHANGE_HP{.userId = player.UserId(),
                                        .curHp = std::max(player.data.hp - damage, 1),
                                        .maxHp = player.data.maxHp,
                                        .offsetHp = -damage,
                                        .attackUserId = attackerId,
                                        .weaponId = weaponId,
                                        .hitType = Injury,
                                        .orderId = player.Bars().hpOrderId + 1},
                           delay);
}

void GameGuide::receiveHit(const CG_PLAYER_HIT& hit) {
    const Player* player = GameManager::getPlayer(hit.hitUserId);
    if (!player) return;
    const bool isOwn = hit.attackUserId == UserInfo::getUserId();
    const bool isStab = hit.id == PlayerAttack::Knife;
    const int damage = isOwn && isStab ? PerStab : hit.bulletNumber * (isOwn ? PerOwnBullet : PerBullet);
    if (player->UserId() == TrainerId && !isStab) _gunOutputPower += damage;
    hurt(*player, hit.attackUserId, hit.id, damage);
}

void GameGuide::receiveStartHeal() {
    const Player* self = GameManager::getControlPlayer();
    if (_isPause || !self) return;
    _timers.clear(); // he was hit, so the timer needn't hurt him
    int hp = self->data.hp;
    for (int i = 0; i < Heals && hp < self->data.maxHp; ++i) {
        const int healed = std::min(PerHeal, self->data.maxHp - hp);
        hp += healed;
        _sendMsgList.PushDelay(GC_CHANGE_HP{.userId = self->UserId(),
                                            .curHp = hp,
                                            .maxHp = self->data.maxHp,
                                            .offsetHp = healed,
                                            .hitType = Heal,
                                            .orderId = self->Bars().hpOrderId + i + 1},
                               i * HealPause);
    }
}

void GameGuide::receiveThrowGrenade(const CG_THROW_GRENADE& grenade) {
    if (_isPause) return;
    const int64_t ownId = UserInfo::getUserId();
    const Vec2 blast{grenade.bombX, grenade.bombY};
    GC_CREATE_GRENADE_ZONE zone = GameGuideMsg::CreateThrowGrenade();
    zone.userId = ownId;
    zone.zoneX = blast.x;
    zone.zoneY = blast.y;
    _sendMsgList.Push(zone);

    bool hasHitTrainer = false;
    for (const auto& [id, player] : GameManager::getPlayers()) {
        if (!player || !isReached(*player, blast)) continue;
        hurt(*player, ownId, GrenadeId, PerGrenade, GrenadeFlight);
        hasHitTrainer |= id == TrainerId;
    }
    if (!hasHitTrainer) placeFirst(ObjTypes::Item); // to try again
}

void GameGuide::receiveFlash(const CG_FLASH& flash) {
    if (_isPause) return;
    _sendMsgList.Push(GC_FLASH{.userId = UserInfo::getUserId(), .x = flash.x, .y = flash.y});
    _sendMsgList.Push(GC_FLASH_COOL_DOWN{});
}

// --- The trainer.

void GameGuide::AIAttack() {
    const Player* trainer = GameManager::getPlayer(TrainerId);
    const Player* self = GameManager::getControlPlayer();
    const Weapon* gun = trainer ? trainer->Attack().Gun() : nullptr;
    if (!gun) return;
    float radian = gun->Radian();
    if (self) {
        const Vec2 from = aimPoint(*trainer), to = aimPoint(*self);
        const bool isInReach = from.distanceTo(to) < gun->Shot().autoAimRange;
        if (isInReach && !GameManager::getNearestCollisionPoint(from, to)) radian = (to - from).angle();
    }
    trainer->Attack().prepareAttack(gun->Id());
    trainer->Attack().setAttackState(1);
    trainer->Attack().attack(radian, gun->Id());
}

// Hurts a player whom the trainer missed, so that he can heal.
void GameGuide::hurtWhoeverWasMissed() {
    const Player* self = GameManager::getControlPlayer();
    if (self && self->data.hp >= self->data.maxHp) hurt(*self, TrainerId, 0, PerOwnBullet);
}

} // namespace classic

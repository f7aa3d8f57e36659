#include "server/battle/BattleHost.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Clock.h"
#include "server/battle/Arms.h"
#include "server/rules/Camp.h"
#include "server/rules/Career.h"

namespace server {

// A bot can't play a battle over its link, so the rules play for it.
Entrant BattleHost::introduce(const Player& player) {
    const record::UserInfo& info = player.account.info;
    return {.id = info.userId,
            .name = info.nickName,
            .heroId = heroOf(player.account).heroId,
            .sex = info.sex,
            .city = info.city,
            .photo = info.photo,
            .flag = player.account.camp.usingFlag,
            .parachute = player.account.camp.usingParachute,
            .isRival = isBot(player.account),
            .battles = Career::battlesOf(player.account)};
}

void BattleHost::passOnShot(Contender& self, const CG_PLAYER_SHOOT& request) {
    if (!std::isfinite(request.radian + request.x + request.y)) return;
    _battle.noteShot(self);
    tell(
        GC_PLAYER_SHOOT{
            .userId = self.id(), .radian = request.radian, .id = request.id, .x = request.x, .y = request.y},
        &self);
}

void BattleHost::showAttack(Contender& self, const CG_ATTACK_STATE& request) {
    tell(GC_ATTACK_STATE{self.id(), request.state, request.gunId}, &self);
}

// A client reports its own hits, and those that it takes from rivals. The rules know by themselves what rivals do to
// each other, and where a thrown prop bursts.
void BattleHost::reportHit(Contender& self, const CG_PLAYER_HIT& report) {
    Contender* by = _battle.contender(report.attackUserId);
    Contender* who = _battle.contender(report.hitUserId);
    if (!by || !who || (by != &self && !(who == &self && by->who.isRival))) return;
    _battle.hit(*who, *by, weaponOf(report.id), std::clamp(report.bulletNumber, 1, 20));
}

void BattleHost::reportBomb(Contender& self, const CG_BOMB_HIT&) { _battle.bombard(self); }

void BattleHost::useProp(Contender& self, const CG_THROW_GRENADE& request) {
    for (const auto& [propId, count] : self.props) {
        const BattlePropDefinition* prop = _battle.rules().prop(propId);
        if (prop && prop->sType == request.bombType)
            return _battle.useProp(self, propId, {request.bombX, request.bombY});
    }
}

void BattleHost::pickUp(Contender& self, const CG_PICK_UP_ITEM& request) { _battle.pickUp(self, request.key); }

void BattleHost::beginOpening(Contender& self, const CG_OPEN_BOX_START& request) {
    _battle.beginOpening(self, request.key);
}

void BattleHost::openBox(Contender& self, const CG_OPEN_BOX& request) { _battle.open(self, request.key); }

void BattleHost::tookOff() { tell(start()); }

void BattleHost::itemsLaid(const std::vector<FieldItem>& items, bool fromAir) {
    constexpr size_t MostInOneMessage = 50;
    GC_ADD_ITEMS message{.isAirDrop = fromAir};
    for (const FieldItem& item : items) {
        message.item.push_back(describe(item));
        if (message.item.size() < MostInOneMessage && &item != &items.back()) continue;
        tell(message);
        message.item.clear();
    }
    constexpr int AirDropLanded = 11;
    if (fromAir) tell(GC_NOTICE{{.id = AirDropLanded, .content = "AirDropLanded"}});
}

void BattleHost::bombsAnnounced() {
    const Vec2 center = _battle.bombing().center();
    tell(GC_BOMB_AREA_READY{center.x, center.y, static_cast<int>(Bombing::Radius), Bombing::Countdown, Bombing::Bombs});
}

void BattleHost::airDropAnnounced() {
    const Battle::AirDrop& drop = _battle.airDrop();
    const double seconds = drop.landsAt - Clock::now();
    tell(GC_START_AIRBOX{drop.from.x, drop.from.y, drop.at.x, drop.at.y,
                         static_cast<int>(drop.from.distanceTo(drop.at) / seconds), static_cast<int>(seconds),
                         drop.number});
}

void BattleHost::tellOpened(const Contender& who, const FieldItem& box, const std::vector<FieldItem>& content,
                            bool isGold) const {
    GC_OPEN_BOX message{.userId = who.id(),
                        .key = box.key,
                        .success = 1,
                        .isGold = isGold,
                        .x = static_cast<int>(box.at.x),
                        .y = static_cast<int>(box.at.y)};
    for (const FieldItem& item : content) message.items.push_back(describe(item));
    tell(message);
}

GC_START_BATTLE BattleHost::start() const {
    const Battle::Plane& plane = _battle.plane();
    const Vec2 at = plane.at();
    return {at.x, at.y, plane.to.x, plane.to.y, static_cast<int>(plane.speed)};
}

int BattleHost::plantFlag(const Contender& fallen, const Contender* killer) {
    if (!killer || fallen.who.isMonster) return 0;
    Player* player = killer->who.isRival ? nullptr : _world.player(killer->id());
    return player ? Camp::plantFlag(player->account) : killer->who.flag;
}

GC_KILL_PLAYER BattleHost::wordDeath(const Contender& who, const Death& death, int flag) const {
    const Contender* killer = death.killer;
    return {.userId = killer ? killer->id() : 0,
            .deadUserId = who.id(),
            .useFlag = flag,
            .killWeaponId = death.weapon,
            .killNumber = killer ? killer->kills : 0,
            .damage = death.damage,
            .isFirstKill = death.isFirst};
}

GC_CHANGE_HP BattleHost::wordHealth(const Contender& who, const HealthChange& change) const {
    return {.userId = who.id(),
            .curHp = who.hp,
            .maxHp = who.maxHp,
            .offsetHp = change.hp,
            .offsetMaxHp = change.maxHp,
            .isCrit = change.isCritical,
            .bandageNumber = who.bandages,
            .attackUserId = change.causeId,
            .weaponId = change.weapon,
            .hitType = change.kind};
}

GC_CREATE_BUFF BattleHost::wordBuff(const Contender& who, const Contender::Buff& buff) const {
    const double seconds = buff.endsAt > 0 ? buff.endsAt - Clock::now() : 0;
    return {.userId = who.id(),
            .buffId = buff.id,
            .keepTime = static_cast<int>(std::lround(seconds * 1000)),
            .stack = buff.stack,
            .maxStack = buff.stack,
            .value = buff.value};
}

GC_CREATE_GRENADE_ZONE BattleHost::wordProp(const Contender& who, const PropUse& use) const {
    return {.userId = who.id(),
            .id = use.propId,
            .zoneId = use.id,
            .zoneX = use.at.x,
            .zoneY = use.at.y,
            .zoneR = use.radius,
            .zoneTriggerR = use.radius,
            .bombDelay = static_cast<int>(std::lround((use.burstsAt - Clock::now()) * 1000)),
            .grenadeNumber = who.props.at(use.propId)};
}

AnyMessage BattleHost::wordGas() const {
    const Gas& gas = _battle.gas();
    const Gas::Circle& last = gas.last();
    const Gas::Circle& safe = gas.safe();
    const int lastRadius = static_cast<int>(last.radius);
    const int safeRadius = static_cast<int>(safe.radius);
    if (gas.isMoving())
        return GC_GAS_SPREAD{static_cast<float>(gas.timeLeft()),
                             gas.step(),
                             last.center.x,
                             last.center.y,
                             lastRadius,
                             safe.center.x,
                             safe.center.y,
                             safeRadius};
    return GC_GAS_READY{safe.center.x,
                        safe.center.y,
                        safeRadius,
                        last.center.x,
                        last.center.y,
                        lastRadius,
                        static_cast<int>(std::lround(gas.timeLeft())),
                        gas.step()};
}

GC_SYN_GAS BattleHost::gasNow(int state) const {
    const Gas& gas = _battle.gas();
    const Gas::Circle edge = gas.edge();
    const float left = gas.timeLeft();
    return {.safeCenterX = gas.safe().center.x,
            .safeCenterY = gas.safe().center.y,
            .safeRadius = static_cast<int>(gas.safe().radius),
            .gasCenterX = edge.center.x,
            .gasCenterY = edge.center.y,
            .gasRadius = static_cast<int>(edge.radius),
            .countDown = gas.isMoving() ? 0 : static_cast<int>(std::lround(left)),
            .index = gas.step(),
            .spreadTotalTime = gas.isMoving() ? left : 0,
            .curState = state};
}

void BattleHost::describeTeam(const Contender& self, GC_SWITCH_TO_BATTLE_GROUND& data) const {
    for (const Contender& who : _battle.contenders()) {
        if (who.team != self.team) continue;
        if (_battle.leads(who)) data.leaderId = who.id();
        data.partnerInfos.push_back(describePartner(who));
    }
}

GC_SYN_EQUIP BattleHost::belongingsNow(int state) const {
    GC_SYN_EQUIP sync{.curState = state};
    for (const Contender& who : _battle.contenders()) sync.playerEquips.push_back({who.id(), belongingsOf(who)});
    return sync;
}

std::vector<record::MapItem> BattleHost::belongingsOf(const Contender& who) const {
    std::vector<record::MapItem> items;
    const auto add = [&](int id, int number) {
        if (id > 0 && number > 0) items.push_back(describe(FieldItem{.id = id, .number = number}));
    };
    add(who.gun, 1);
    for (const auto& [type, id] : who.gear) add(id, 1);
    add(ItemIds::Bandage, who.bandages);
    for (const auto& [id, count] : who.props) add(id, count);
    return items;
}

} // namespace server

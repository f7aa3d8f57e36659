// The bot inside a dungeon.
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicateitem/ReplicateitemMessages.h"
#include "engine/Clock.h"
#include "server/Bot.h"
#include "server/dungeon/Run.h"

namespace server {
namespace {

constexpr float Range = 400;
constexpr float RescueRange = 80;
constexpr double RequestInterval = 1;
constexpr double DigestInterval = 200.0 / 60;

} // namespace

void Bot::hearInRun(const AnyMessage& message) {
    Picture& run = *_run;
    if (const auto* added = message.as<GC_ADD_PVE_ROLE>()) {
        run.wave = added->group;
        for (const auto& info : added->playerInfos) run.playerState += meet(info.playerCombatInfo);
    } else if (const auto* move = message.as<GC_MOVE_POSITION>()) {
        auto& known = move->userId < 0 ? run.monsters : run.partners;
        if (known.contains(move->userId)) known[move->userId].at = {move->x, move->y};
    } else if (const auto* shot = message.as<GC_PLAYER_SHOOT>()) {
        if (shot->tarUserId == userId() && _chance.happens(character.clumsiness))
            _caller.send(CG_PLAYER_HIT{shot->userId, userId(), 0, shot->id, 0, 1});
    } else if (const auto* change = message.as<GC_CHANGE_HP>()) {
        changeHp(*change);
    } else if (const auto* respawn = message.as<GC_RESPAWN>()) {
        if (!respawn->errMsg.empty()) return _caller.send(CG_FINISH_NOW{});
        meet(respawn->player.playerCombatInfo);
        ++run.playerState;
    } else if (const auto* left = message.as<GC_PLAYER_LEAVE>()) {
        run.playerState += run.partners.erase(left->userId);
        run.alone = true;
        if (!character.leads) _caller.send(CG_FINISH_NOW{});
    } else if (const auto* dropped = message.as<GC_ADD_EQUIP>()) {
        run.drops += dropped->items.size();
    } else if (const auto* growth = message.as<GC_PVE_BATTLE_BUFF>()) {
        run.buffState = growth->curState;
        choose(growth->buffArr);
    } else if (const auto* choice = message.as<GC_CHOICE_BUFF>(); choice && choice->userId == userId()) {
        run.buffState = choice->buffState;
        choose(choice->buffs);
    } else if (const auto* next = message.as<GC_NEXT_LEVEL>(); next && next->errorCode == 0) {
        enterRoom(next->levelId, next->mapId, next->group, next->maxGroup, next->pvePlayerInfo.playerCombatInfo);
        for (const auto& info : next->partnerInfos) {
            if (run.partners.contains(info.userId)) run.partners[info.userId].at = {info.x, info.y};
        }
    } else if (const auto* room = message.as<GC_SYN_BATTLE_ROOM>(); room && room->levelId != run.level) {
        ++_corrections;
        enterRoom(room->levelId, room->mapId, room->group, room->maxGroup, room->pvePlayerInfo.playerCombatInfo);
    } else if (const auto* roster = message.as<GC_SYN_PVE_PLAYER>(); roster && roster->curState != run.playerState) {
        ++_corrections;
        run.monsters.clear();
        run.partners.clear();
        for (const auto& info : roster->playerInfos) meet(info.playerCombatInfo);
        run.playerState = roster->curState;
        run.wave = roster->group;
    } else if (const auto* buffs = message.as<GC_SYN_BATTLE_BUFF>(); buffs && buffs->curState != run.buffState) {
        ++_corrections;
        run.buffState = buffs->curState;
    }
}

void Bot::enterRoom(int level, int mapId, int wave, int waves, const record::PlayerCombatInfo& self) {
    _goal = _at = {self.x, self.y};
    _floor.emplace(tables().rooms.at(mapId), _at);
    _run->level = level;
    _run->wave = wave;
    _run->waves = waves;
    _run->grown = false;
    _run->lead = 0;
    _run->monsters.clear();
    // Its partner's client is still loading.
    _nextStep = _run->nextRequest = Clock::now() + 2;
}

// Notes a participant; true if the bot hasn't met it before.
bool Bot::meet(const record::PlayerCombatInfo& info) {
    if (info.userId == userId()) {
        _run->hp = info.hp;
        _run->downed = info.stay > 0;
        const bool isNew = _run->shotInterval == 0;
        for (const record::Attribute& attribute : info.attribute) {
            if (attribute.type == 2) _run->shotInterval = 10000.0 / attribute.value;
        }
        return isNew;
    }
    if (info.hp <= 0 && info.stay <= 0) return false;
    const Other other{{info.x, info.y}, info.stay > 0, Clock::now() + info.cdTime / 1000.0 + 0.4};
    return (info.userId < 0 ? _run->monsters : _run->partners).insert_or_assign(info.userId, other).second;
}

void Bot::changeHp(const GC_CHANGE_HP& change) {
    Picture& run = *_run;
    const bool dead = change.curHp <= 0 && change.curStay <= 0;
    run.playerState += dead;
    const bool hurt = change.curHp * 5 < change.maxHp * 2;
    if (const int damage = -change.offsetHp; change.userId < 0 && damage > 0)
        run.lead += change.attackUserId == userId() ? damage : -damage;
    if (change.userId == userId()) {
        run.hp = change.curHp;
        run.hurt = hurt;
        run.downed = change.curStay > 0;
    } else if (dead) {
        (change.userId < 0 ? run.monsters : run.partners).erase(change.userId);
    } else if (run.partners.contains(change.userId)) {
        run.partners[change.userId].downed = change.curHp <= 0;
        run.partners[change.userId].hurt = hurt;
    }
}

// The bot never pays for an extra buff.
void Bot::choose(const std::vector<record::Buff>& offer) {
    _run->grown = offer.empty();
    if (!offer.empty()) _caller.send(CG_CHOICE_BUFF{offer.front().baseType == 0 ? 0 : -1});
}

void Bot::play() {
    Picture& run = *_run;
    if (Clock::now() >= run.nextDigest) {
        run.nextDigest = Clock::now() + DigestInterval;
        _caller.send(CG_BATTLE_STATE{.playerState = run.playerState,
                                     .buffState = run.buffState,
                                     .raidsLevel = run.level,
                                     .equipSize = run.drops});
    }
    // The roster has not come yet.
    if (run.shotInterval == 0) return;
    if (run.hp <= 0) {
        constexpr int CryForHelp = 3;
        setFiring(false);
        if (run.downed) return ask(CG_ATTACK_STATE{.state = CryForHelp});
        if (run.alone) ask(CG_NEWWATCH_SOLO_REVIVE{});
        return;
    }
    if (run.monsters.empty() || !character.fights) setFiring(false);
    if (run.monsters.empty())
        moveOn();
    else if (character.fights)
        fight();
    // The bot goes on firing on its way to the partner.
    if (character.rescues) rescue();
}

void Bot::rescue() {
    Picture& run = *_run;
    if (run.partners.empty() || !run.partners.begin()->second.downed) {
        run.rescuing = false;
        return;
    }
    const auto& [partnerId, partner] = *run.partners.begin();
    _goal = _floor->spotNear(partner.at + Vec2{40, 0});
    if (_at.distanceTo(partner.at) <= RescueRange && !std::exchange(run.rescuing, true))
        _caller.send(CG_SUPPORT_PARTNER{1, 1, partnerId});
}

bool Bot::leavesItToPartner() const {
    const bool isAhead = character.holdsBack && _run->lead > 0;
    return isAhead && !_run->hurt && !_run->partners.empty() && !_run->partners.begin()->second.hurt;
}

void Bot::fight() {
    Picture& run = *_run;
    const auto& [targetId, target] = *std::min_element(
        run.monsters.begin(), run.monsters.end(),
        [this](const auto& a, const auto& b) { return _at.distanceTo(a.second.at) < _at.distanceTo(b.second.at); });
    const bool inSight = _at.distanceTo(target.at) <= Range && _floor->canShoot(_at, target.at);
    setFiring(inSight && Clock::now() >= target.shownAt);
    if (run.firing && Clock::now() >= run.nextShot) {
        run.nextShot = Clock::now() + run.shotInterval;
        const float aim = leavesItToPartner() ? character.aim / 3 : character.aim;
        if (_chance.happens(aim)) _caller.send(CG_PLAYER_HIT{userId(), targetId, 0, 0, 0, 1});
    }

    if (!inSight) {
        _goal = _floor->spotNear(target.at);
    } else if (_goal.distanceTo(target.at) < Range / 3 || (_at == _goal && Clock::now() > _nextStep + 0.8)) {
        const Vec2 away = (_at - target.at).normalized().rotated(_chance.real(-0.7f, 0.7f));
        const Vec2 spot = _floor->spotNear(target.at + away * (Range * 0.7f));
        _goal = _floor->canShoot(spot, target.at) ? spot : _at;
    }
}

void Bot::moveOn() {
    Picture& run = *_run;
    const bool leads = character.leads || run.alone;
    if (!leads && !run.partners.empty()) {
        // Stays behind the partner, so that the bot is never first through the door.
        const Vec2 partner = run.partners.begin()->second.at;
        if (_goal.distanceTo(partner) > 220) _goal = _floor->spotNear(partner + Vec2{70, -90});
    }
    if (run.wave < run.waves) {
        if (run.wave > 0 || !leads) return;
        _goal = _floor->spotNear({_at.x, 260});
        if (_at == _goal) ask(CG_MOVE_TO_GIVEN_AREA{});
    } else if (!run.grown) {
        ask(CG_PVE_BATTLE_BUFF{});
    } else if (leads) {
        _goal = _floor->spotNear(_floor->door());
        const bool last = run.level >= tables().dungeons.at(run.raidsId).levels;
        if (_at == _goal) ask(last ? AnyMessage(CG_FINISH_NOW{}) : CG_NEXT_LEVEL{run.level});
    }
}

void Bot::setFiring(bool firing) {
    if (std::exchange(_run->firing, firing) != firing) _caller.send(CG_ATTACK_STATE{.state = firing ? 2 : 1});
}

void Bot::ask(const AnyMessage& request) {
    if (Clock::now() < _run->nextRequest) return;
    _run->nextRequest = Clock::now() + RequestInterval;
    _caller.send(request);
}

} // namespace server

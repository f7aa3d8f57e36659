// What happens when a fighter falls: revives for a player alone in the run, a rescue by the partner in a pair.
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Clock.h"
#include "engine/Find.h"
#include "server/dungeon/Run.h"

namespace server {
namespace {

enum Cure { Stop = 0, Start = 1, Potion = 2 };

constexpr int MaxRevives = 5;
// A free revive restores this share of the hit points.
constexpr float FreeHealth = 0.4f;
constexpr int Invincible = 700021;
constexpr int FullStay = 1000;
constexpr int StayLostEachTime = 20;
constexpr double BleedingInterval = 0.5;
// Generous, because the positions that the server knows lag behind the clients'.
constexpr float RescueRange = 300;
// Seconds after which a run with nobody standing ends.
constexpr double TimeToRevive = 90;
constexpr double TimeToMourn = 3;
// A dead fighter waits no longer for a partner without a link, whose player may not come back at all.
constexpr double TimeToReturn = 60;
constexpr int ByGems = 1;

} // namespace

void Run::fall(Fighter& fighter) {
    fighter.fellAt = Clock::now();
    Fighter* partner = partnerOf(fighter);
    if (partner && partner->hp > 0) fighter.stay = FullStay;
    if (partner) stopRescue(*partner);
    if (fighter.isDead()) ++_playerState;
}

void Run::stopRescue(Fighter& fighter) {
    if (!fighter.rescuedAt) return;
    fighter.rescuedAt.reset();
    tell(GC_SUPPORT_PARTNER{"", partnerOf(fighter)->id(), Stop, describe(fighter)});
}

void Run::raise(Fighter& fighter, float health, int respawnType) {
    const double protection = tables().buffs.at(Invincible).duration;
    fighter.hp = std::lround(fighter.stats.hp * health);
    fighter.stay = 0;
    fighter.rescuedAt.reset();
    fighter.safeUntil = Clock::now() + protection;
    ++_playerState;
    tell(GC_RESPAWN{"", fighter.id(), static_cast<int>(fighter.at.x), static_cast<int>(fighter.at.y),
                    std::lround(protection * 1000), respawnType, describe(fighter)});
    // The partner's client has built the fighter anew, without the abilities.
    tell(GC_SYN_OTHERS_BUFFS{{{fighter.id(), fighter.buffState, fighter.grown}}}, &fighter);
    addEffect(fighter.id(), Invincible, fighter.id());
}

std::string Run::refusalOfRevival(const Fighter& fighter) const {
    if (!isAlone() || !fighter.isDead()) return "InvalidRequest";
    return fighter.revives < MaxRevives ? "" : "NoRevivesLeft";
}

void Run::answerRevival(Fighter& fighter, const std::string& refusal, float health, int respawnType) {
    // The client repeats a request that has been granted already.
    if (!fighter.isDead()) return;
    if (!refusal.empty()) return fighter.player->send(GC_RESPAWN{refusal});
    ++fighter.revives;
    raise(fighter, health, respawnType);
}

void Run::reviveByAdvert(Fighter& fighter, const CG_WATCH_ADV_REVIVE& request) {
    fighter.player->send(GC_WATCH_ADV_REVIVE{request.advId});
    answerRevival(fighter, refusalOfRevival(fighter), FreeHealth);
}

void Run::reviveByPotion(Fighter& fighter, const CG_NEWWATCH_SOLO_REVIVE&) {
    int& potions = fighter.player->account.info.relivePot;
    std::string refusal = refusalOfRevival(fighter);
    if (refusal.empty() && potions < 1) refusal = "NoPotion";
    if (refusal.empty()) --potions;
    fighter.player->send(GC_NEWWATCH_SOLO_REVIVE{refusal, potions});
    answerRevival(fighter, refusal, 1);
}

void Run::reviveByGems(Fighter& fighter, const CG_NEWWATCH_SOLO_GEMS_REVIVE&) {
    int64_t& gems = fighter.player->account.info.gems;
    std::string refusal = refusalOfRevival(fighter);
    if (refusal.empty() && gems < tables().respawnPrice) refusal = "NotEnoughGems";
    if (refusal.empty()) gems -= tables().respawnPrice;
    fighter.player->send(GC_NEWWATCH_SOLO_GEMS_REVIVE{refusal, toInt(gems)});
    answerRevival(fighter, refusal, 1, ByGems);
}

// Both clients take over `supportState` from the answer, so both fighters get the same new value.
void Run::support(Fighter& fighter, const CG_SUPPORT_PARTNER& request) {
    Fighter* partner = partnerOf(fighter);
    int& potions = fighter.player->account.info.relivePot;
    const auto refuse = [&](const char* reason) { fighter.player->send(GC_SUPPORT_PARTNER{reason, fighter.id()}); };
    if (!partner || partner->id() != request.partnerId) return refuse("InvalidRequest");
    if (request.cure != Stop) {
        if (fighter.hp <= 0 || partner->stay <= 0 || fighter.at.distanceTo(partner->at) > RescueRange)
            return refuse("CannotRescue");
        if (request.cure == Potion && potions < 1) return refuse("NoPotion");
    }

    fighter.supportState = partner->supportState = std::max(request.state, fighter.supportState);
    if (request.cure == Stop) partner->rescuedAt.reset();
    if (request.cure == Start && !partner->rescuedAt) partner->rescuedAt = Clock::now() + tables().therapyTime;
    tell(GC_SUPPORT_PARTNER{"", fighter.id(), request.cure, describe(*partner)});
    if (request.cure != Potion) return;
    --potions;
    tell(GC_SUPPORT_PARTNER{"", fighter.id(), Stop, describe(*partner)});
    raise(*partner, 1);
}

void Run::tendTheFallen() {
    const double now = Clock::now();
    const bool bleeding = now >= _nextBleeding;
    if (bleeding) _nextBleeding = now + BleedingInterval;
    double lastFall = 0;
    for (Fighter& fighter : _fighters) {
        const Fighter* partner = partnerOf(fighter);
        if (fighter.rescuedAt && now >= *fighter.rescuedAt) {
            tell(GC_SUPPORT_PARTNER{"", partner->id(), Stop, describe(fighter)});
            raise(fighter, 0.5f);
        } else if (fighter.stay > 0 && !fighter.rescuedAt && bleeding) {
            fighter.stay -= StayLostEachTime;
            if (fighter.isDead()) ++_playerState;
            tellHp(fighter, 0, 0);
        }
        const bool isMissed = partner && partner->online && partner->isDead();
        const bool stands = fighter.hp > 0 && !(isMissed && now - fighter.onlineAt > TimeToReturn);
        lastFall = std::max(lastFall, stands ? now : fighter.fellAt);
    }
    if (now - lastFall < (isAlone() ? TimeToRevive : TimeToMourn)) return;
    // A fighter whose client is gone leaves first: the partner is then alone, and may still revive.
    Fighter* away = findIn(_fighters, false, &Fighter::online);
    if (away && !isAlone()) return finish(*away);
    _isOver = true;
    while (!isEmpty()) finish(_fighters.front());
}

} // namespace server

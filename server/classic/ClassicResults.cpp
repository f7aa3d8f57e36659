// What a match of the first generation gives its players.
#include "engine/Clock.h"
#include "server/classic/ClassicRoom.h"
#include "server/rules/Boards.h"
#include "server/rules/Career.h"
#include "server/rules/Guns.h"
#include "server/rules/Tables.h"
#include "server/rules/Tasks.h"
#include "server/rules/Teams.h"

namespace server {
namespace {

constexpr float PointsOfAMetre = 50;

record::WeaponGrade gradeOfGun(Account& account) {
    record::PartnerInfo described;
    Guns::describeInHand(account, described);
    return described.weaponGrade;
}

int goldFor(int rank) { return rank == 1 ? 100 : rank <= 3 ? 40 : 0; }

} // namespace

record::PlayerFinishInfo ClassicRoom::finishOf(const Contender& who, int rank) const {
    constexpr int BaseGold = 20, GoldPerKill = 15, GoldPerWave = 12, GoldPerMonster = 2;
    const int gold = _siege ? _siege->wave() * GoldPerWave + who.kills * GoldPerMonster
                            : BaseGold + who.coins + who.kills * GoldPerKill + goldFor(rank);
    const double score = _siege ? 100.0 * _siege->wave() / Siege::Waves
                                : std::clamp(100.0 - 12 * (rank - 1) + 5 * who.kills, 0.0, 100.0);
    const double end = who.diedAt > 0 && !who.isAlive() ? who.diedAt : Clock::now();
    return {.userId = who.id(),
            .nickname = who.who.name,
            .kills = who.kills,
            .gold = gold,
            .score = score,
            .time = static_cast<int>(end - _battle.plane().leftAt),
            .openAirBox = who.airBoxes,
            .moveDistance = static_cast<int>(who.walked / PointsOfAMetre),
            .pickupItemNum = who.itemsTaken,
            .totalHurt = who.damageTaken,
            .hideSecond = static_cast<int>(who.hidden),
            .healValue = who.healed,
            .totalDamage = who.damageDealt,
            .usedGunId = who.weapon()};
}

void ClassicRoom::tellResult(Seat& seat, bool isFinal) {
    seat.result = std::make_shared<GC_GAME_OVER>(settle(seat, isFinal));
    seat.resultAt = Clock::now();
    seat.player->send(*seat.result);
}

// A client that has its result sends no more heartbeats, so this one has missed it.
void ClassicRoom::tellResultAgain(Seat& seat, const CG_HEARTBEAT_UDP&) {
    constexpr double OnItsWay = 2;
    if (seat.result && Clock::now() - seat.resultAt > OnItsWay) seat.player->send(*seat.result);
}

GC_GAME_OVER ClassicRoom::settle(Seat& seat, bool isFinal) {
    const Contender& self = *seat.self;
    const int placed = self.rank > 0 ? self.rank : _battle.teamsLeft();
    GC_GAME_OVER result{.rank = !_siege           ? placed
                                : _siege->isWon() ? 1
                                                  : 2,
                        .gameId = std::to_string(_roomId),
                        .alive = playersLeft(),
                        .total = _battle.startedWith(),
                        .overType = isFinal,
                        .pickUpItemNumber = self.itemsTaken};
    for (const Contender& member : _battle.contenders()) {
        // The client's own player comes first.
        if (member.team == self.team)
            result.players.insert(&member == &self ? result.players.begin() : result.players.end(),
                                  finishOf(member, result.rank));
    }
    award(seat, result);
    return result;
}

// Each coin and cup is booked once, however often the result is sent. Clients credit only the last result, so the gold
// in it is that of the whole match.
void ClassicRoom::award(Seat& seat, GC_GAME_OVER& result) {
    Account& account = seat.player->account;
    record::PlayerFinishInfo& own = result.players.front();
    if (seat.booked) {
        own = *seat.booked;
        return;
    }
    account.info.gold += own.gold - std::exchange(seat.goldPaid, own.gold);
    own.cups = account.info.cups;
    own.weaponGrade = gradeOfGun(account);
    if (seat.self->isAlive() && isRunning()) return;

    const Account before = account;
    noteMatch(seat, result);
    // While the partner fights on, this is only what the match would be worth if the player left now.
    if (result.overType != 1) {
        account = before;
        return;
    }
    seat.booked = own;
    // The partner's lobby shows the trophies.
    seat.player->world.teams().showAnew(*seat.player);
    if (_siege) {
        noteDeed(*seat.player, Deed::Monster, own.kills);
        noteDeed(*seat.player, Deed::Adventure, _siege->isWon() || _siege->wave() > 1);
        scoreSiege(*seat.player, result.players.size() > 1 ? result.players.back().userId : 0, _siege->wave());
        return;
    }
    noteDeed(*seat.player, Deed::Battle);
    noteDeed(*seat.player, Deed::Rival, own.kills);
    noteDeed(*seat.player, Deed::Victory, result.rank == 1);
}

void ClassicRoom::noteMatch(Seat& seat, GC_GAME_OVER& result) {
    constexpr int FragmentsOfARank = 5;
    Account& account = seat.player->account;
    record::PlayerFinishInfo& own = result.players.front();
    const int cupsBefore = account.info.cups;
    const record::StoredBoxes before = account.boxes;
    if (_siege)
        Career::noteRun(*seat.player,
                        {_mode, _siege->wave(), Siege::Waves, static_cast<int>(own.kills), own.usedGunId});
    else
        Career::noteBattle(*seat.player, _mode,
                           {.rank = result.rank,
                            .players = {{.userId = own.userId,
                                         .nickname = own.nickname,
                                         .kills = own.kills,
                                         .gold = own.gold,
                                         .score = own.score,
                                         .time = own.time,
                                         .openAirBox = own.openAirBox,
                                         .moveDistance = own.moveDistance,
                                         .totalDamage = own.totalDamage,
                                         .usedGunId = own.usedGunId}}});
    own.cups = account.info.cups;
    own.addCups = account.info.cups - cupsBefore;
    const int rankBefore = gradeOfGun(account).secondGrade;
    Guns::winCups(account, own.addCups);
    own.weaponGrade = gradeOfGun(account);
    // The gun's new ranks fill the gold box, too.
    own.gradeAddPatchNum = FragmentsOfARank * std::max(0, own.weaponGrade.secondGrade - rankBefore);
    account.boxes.gold.fragments += own.gradeAddPatchNum;
    // Clients show the silver box's fragments after a siege, and the gold one's after a battle.
    const int silver = account.boxes.silver.fragments - before.silver.fragments;
    const int gold = account.boxes.gold.fragments - before.gold.fragments;
    own.doublePatchCost = before.doubles - account.boxes.doubles;
    own.doubleBoxPatchNumLeft = account.boxes.doubles;
    own.addBoxPatchNum = _siege ? silver - own.doublePatchCost : silver;
    own.addCupBoxPatchNum = own.addCups;
    own.addAllBoxPatchNum = _siege ? silver : gold;
}

// What a developer asks for in the debug menu; -1 changes nothing.
void ClassicRoom::grantTestValues(Seat& seat, const CG_GAME_TEST_VALUE& request) {
    record::UserInfo& info = seat.player->account.info;
    info.gold += std::max(0, request.addGold);
    info.cups += std::max(0, request.gradeScore);
    if (request.addExp > 0) giveExperience(*seat.player, request.addExp);
    if (request.death == 1) _battle.hurt(*seat.self, seat.self->hp + seat.self->stay, {});
}

} // namespace server

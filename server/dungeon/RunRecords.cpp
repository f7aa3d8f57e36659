// What the clients are told of the run, and the mending of what they have missed.
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Clock.h"
#include "server/dungeon/Run.h"
#include "server/rules/Teams.h"

namespace server {
namespace {

constexpr int UnderWay = 2;

int64_t msUntil(double moment) { return std::llround(std::max(0.0, moment - Clock::now()) * 1000); }

// A digest's counters are Shorts.
bool differs(int counted, int truth) { return static_cast<int16_t>(counted) != static_cast<int16_t>(truth); }

} // namespace

record::PvePlayerCombatInfo Run::describe(const Fighter& fighter) const {
    const Account& account = fighter.player->account;
    const Tables::Hero& stats = fighter.stats;
    const int64_t chargeMs = std::llround(chargeTimeOf(fighter) * 1000);
    return {.playerCombatInfo = {.userId = fighter.id(),
                                 .nickname = account.info.nickName,
                                 .x = fighter.at.x,
                                 .y = fighter.at.y,
                                 .gunId = fighter.gun,
                                 .speed = static_cast<float>(stats.moveSpeed),
                                 .hp = fighter.hp,
                                 .maxHp = stats.hp,
                                 .stay = fighter.stay,
                                 .stayDefault = 1000,
                                 .killNum = fighter.kills,
                                 .isAlive = !fighter.isDead(),
                                 .isOutLine = !isOnline(fighter),
                                 .sex = account.info.sex,
                                 .headImage = account.info.photo,
                                 .attribute = {{1, stats.power},
                                               {2, stats.attackSpeed},
                                               {9, stats.hp},
                                               {15, stats.moveSpeed},
                                               {17, static_cast<int>(10000 * stats.coolDown)}},
                                 .heroId = heroOf(account).heroId,
                                 .heroLevel = heroOf(account).level,
                                 .reLiveTimes = fighter.revives,
                                 .relivePot = account.info.relivePot,
                                 .skillCd = msUntil(fighter.skillReadyAt),
                                 .missileNum = chargesOf(fighter),
                                 .missileCD = msUntil(fighter.chargesFullAt) % chargeMs},
            .choiseArr = fighter.grown,
            .choiselv = growthLevelOf(fighter),
            .choiseExp = fighter.exp,
            .teamSupportState = fighter.supportState};
}

std::vector<record::PartnerInfo> Run::partnerInfos() const {
    std::vector<record::PartnerInfo> infos;
    if (_mode == SoloDungeon) return infos;
    for (const Fighter& fighter : _fighters) {
        record::PartnerInfo& info = infos.emplace_back(_world.teams().infoOf(*fighter.player));
        info.weaponId = fighter.gun;
        info.x = fighter.at.x;
        info.y = fighter.at.y;
        info.choiselv = growthLevelOf(fighter);
        info.choiseExp = fighter.exp;
    }
    return infos;
}

GC_SWITCH_TO_BATTLE_GROUND Run::startData(const Player& player) {
    return {.mapId = _room.layout->id,
            .roomId = _roomId,
            .sceneState = UnderWay,
            .gameType = _mode,
            .isBossRoom = _room.isBossRoom,
            .raidsId = _raidsId,
            .levelId = _level,
            .group = _wave,
            .maxGroup = static_cast<int>(_room.waves.size()),
            .monsters = _room.modelIds(),
            .playerInfo = describe(*fighter(player.id())).playerCombatInfo,
            .partnerInfos = partnerInfos(),
            .leaderId = _fighters.front().id()};
}

// A client that comes back into a fight gets the monsters with this, or it would take the room for cleared.
void Run::announceRoster(Player& player) {
    player.send(GC_ADD_PVE_ROLE{_raidsId, _level, 0, _wave, static_cast<int>(_room.waves.size()), roster()});
}

std::vector<record::PvePlayerCombatInfo> Run::roster() const {
    std::vector<record::PvePlayerCombatInfo> everybody;
    for (const Fighter& fighter : _fighters) everybody.push_back(describe(fighter));
    for (const Monster& monster : _monsters) {
        if (monster.isAlive()) everybody.push_back(monster.describe());
    }
    return everybody;
}

void Run::tellHp(const Fighter& fighter, int change, int64_t causeId, int hitType) const {
    tell(GC_CHANGE_HP{.userId = fighter.id(),
                      .curHp = fighter.hp,
                      .maxHp = fighter.stats.hp,
                      .offsetHp = change,
                      .attackUserId = causeId,
                      .hitType = hitType,
                      .curStay = fighter.stay,
                      .maxStay = 1000});
}

void Run::tellRoom(const Fighter& fighter, bool asSync) const {
    const auto send = [&](auto message) {
        message.levelId = _level;
        message.mapId = _room.layout->id;
        message.isBossRoom = _room.isBossRoom;
        message.group = _wave;
        message.maxGroup = _room.waves.size();
        message.monsters = _room.modelIds();
        message.pvePlayerInfo = describe(fighter);
        message.partnerInfos = partnerInfos();
        fighter.player->send(message);
    };
    asSync ? send(GC_SYN_BATTLE_ROOM{.roomState = UnderWay}) : send(GC_NEXT_LEVEL{});
}

void Run::compare(Fighter& fighter, const CG_BATTLE_STATE& digest) {
    Player& player = *fighter.player;
    if (digest.raidsLevel != _level) return tellRoom(fighter, true);
    // Changes since the last digest may merely be on their way.
    const int news = _playerState - std::exchange(fighter.stateAtLastDigest, _playerState);
    if (const int behind = static_cast<int16_t>(_playerState - digest.playerState); behind < 0 || behind > news) {
        player.send(
            GC_SYN_PVE_PLAYER{_playerState, _raidsId, _level, _wave, static_cast<int>(_room.waves.size()), roster()});
        // The list doesn't say whether a downed fighter is being helped up.
        for (const Fighter& down : _fighters) {
            if (down.stay > 0)
                player.send(GC_SUPPORT_PARTNER{"", partnerOf(down)->id(), down.rescuedAt.has_value(), describe(down)});
        }
    }
    if (differs(digest.buffState, fighter.buffState)) {
        player.send(GC_SYN_BATTLE_BUFF{_level, fighter.buffState,
                                       fighter.offered ? fighter.offer : std::vector<record::Buff>(),
                                       growthLevelOf(fighter), fighter.exp, fighter.grown});
    }
    // The client adds these drops to its count.
    const int overdue = std::exchange(fighter.dropsAtLastDigest, fighter.drops.size());
    if (digest.equipSize >= 0 && digest.equipSize < overdue)
        player.send(GC_SYN_PICKUP_EQUIPS{{fighter.drops.begin() + digest.equipSize, fighter.drops.begin() + overdue}});
}

} // namespace server

// The players who only watch a match of the first generation.
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "server/classic/ClassicRoom.h"

namespace server {

record::PlayingPlayerMessage ClassicRoom::describeStar(const Contender& who) const {
    const auto seat = std::ranges::find(_seats, &who, &Seat::self);
    // Computer players show some trophies too.
    const int fame = static_cast<int>(150 + std::abs(who.id() * 37 + _roomId * 91) % 700);
    return {.userId = who.id(),
            .nickName = who.who.name,
            .headImage = who.who.photo,
            .cups = seat == _seats.end() ? fame : seat->player->account.info.cups,
            .weaponId = who.weapon(),
            .roomId = _roomId,
            .gameType = _mode,
            .watchingNum = static_cast<int>(std::ranges::count(_seats, nullptr, &Seat::self)),
            .port = _world.battlePort(),
            .battleIp = "127.0.0.1",
            .liveNum = playersLeft(),
            .groupNum = _siege ? _siege->wave() : 0};
}

// Every person, since friends look for them, and a few rivals.
std::vector<record::PlayingPlayerMessage> ClassicRoom::stars() const {
    constexpr int MostRivals = 3;
    std::vector<record::PlayingPlayerMessage> stars;
    int rivals = 0;
    for (const Contender& who : _battle.contenders()) {
        if (!who.isAlive() || who.who.isMonster || (who.who.isRival && (_siege || ++rivals > MostRivals))) continue;
        stars.push_back(describeStar(who));
    }
    return stars;
}

std::optional<record::PlayingPlayerMessage> ClassicRoom::star(int64_t userId) const {
    for (const Contender& who : _battle.contenders()) {
        if (who.id() == userId && who.isAlive() && !who.who.isMonster) return describeStar(who);
    }
    return {};
}

bool ClassicRoom::isWatchedBy(const Player& player) const {
    const auto seat = std::ranges::find(_seats, &player, &Seat::player);
    return seat != _seats.end() && !isPlaying(*seat);
}

void ClassicRoom::admit(Player& watcher, int64_t watchedId) {
    _seats.push_back({.player = &watcher, .self = nullptr, .followedId = watchedId});
    tellAudienceSize();
}

void ClassicRoom::tellAudienceSize() const {
    tell(GC_CHANGE_VISITER_NUM{static_cast<int>(std::ranges::count(_seats, nullptr, &Seat::self))});
}

void ClassicRoom::view(Seat& seat, const CG_VIEW_PLAYER& request) {
    const Contender* watched = _battle.contender(request.userId);
    if (!watched || (isPlaying(seat) && seat.self->isAlive())) return;
    seat.followedId = watched->id();
    seat.player->send(GC_VIEW_PLAYER{watched->id()});
}

void ClassicRoom::tellGearOfWatched(Seat& seat, const CG_VISIT_BATTLE_STATE&) {
    if (const Contender* watched = _battle.contender(seat.followedId))
        seat.player->send(GC_SYN_EQUIP{{{watched->id(), belongingsOf(*watched)}}, seat.counts.gear.now()});
}

void ClassicRoom::sendAudienceHome() {
    if (std::exchange(_audienceIsHome, true)) return;
    for (const Seat& seat : _seats) {
        if (!isPlaying(seat)) seat.player->send(GC_VISIT_OVER{});
    }
}

} // namespace server

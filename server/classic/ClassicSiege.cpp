// The waves of monsters of a match of the first generation, and the players' ways back into it.
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "game/tables/Prices.h"
#include "server/classic/ClassicRoom.h"

namespace server {

void ClassicRoom::waveAnnounced(int wave, int seconds) { tell(GC_ROBOT_CD{wave, seconds}); }

void ClassicRoom::waveCame(int wave, const std::vector<const Contender*>& monsters) {
    const int count = static_cast<int>(monsters.size());
    GC_ADD_ROLE message{.groupId = wave, .robotNum = count, .leftNum = count};
    for (const Contender* monster : monsters) message.playerInfos.push_back(describe(*monster));
    tellCounted(message, &Counts::players, count);
}

void ClassicRoom::waveShrank(int wave, int monsters, int left) { tell(GC_CHANGE_ROBOT_NUM{wave, monsters, left}); }

void ClassicRoom::siegeEnded() {
    for (Seat& seat : _seats) {
        if (isPlaying(seat)) tellResult(seat, true);
    }
}

void ClassicRoom::tellWave(const Seat& seat) const {
    if (!_siege || _siege->wave() == 0) return;
    seat.player->send(GC_CHANGE_ROBOT_NUM{_siege->wave(), _siege->monsters(), _siege->monstersLeft()});
}

void ClassicRoom::tellPause(const Seat& seat) const {
    const auto pause = _siege ? _siege->pause() : std::nullopt;
    if (pause) seat.player->send(GC_ROBOT_CD{_siege->wave() + 1, static_cast<int>(std::ceil(*pause))});
}

void ClassicRoom::buyRevival(Seat& seat, const CG_RESPAWN&) {
    if (!_siege) return;
    // The client repeats its request, since it hasn't heard of the revival.
    if (seat.self->isAlive()) return syncPlayers(seat);
    int64_t& gems = seat.player->account.info.gems;
    const auto refuse = [&](const char* reason) { seat.player->send(GC_RESPAWN{reason}); };
    if (gems < Prices::Revival) return refuse("NotEnoughGems");
    _buyer = seat.self;
    const bool isBack = _siege->revive(*seat.self);
    _buyer = nullptr;
    if (!isBack) return refuse("NoRevivesLeft");
    gems -= Prices::Revival;
}

void ClassicRoom::giveUp(Seat& seat, const CG_FINISH_NOW&) {
    if (_siege && !seat.self->isAlive()) _siege->giveUp(*seat.self);
}

} // namespace server

#include "server/Company.h"

#include "engine/Clock.h"
#include "server/rules/Matches.h"
#include "server/rules/Teams.h"

namespace server {

void Company::tick() {
    constexpr double Hesitation = 2;
    // Not to be mistaken for a newcomer.
    constexpr int Look = 3;
    Player* self = _bot ? _world.player(_bot->userId()) : nullptr;
    if (self && heroOf(self->account).heroId != Look) {
        for (record::UserOwnHero& hero : self->account.info.ownedHeros) hero.isOwn = hero.state = hero.heroId == Look;
        self->account.info.photo = std::to_string(Look);
        _world.showAnew(*self);
    }
    if (self && (_world.teams().of(*self) || _world.matches().matchOf(*self))) {
        _wishedAt = Clock::now();
        return;
    }
    if (const std::optional<int> now = wish(); std::exchange(_wish, now) != now) _wishedAt = Clock::now();
    if (Clock::now() - _wishedAt < std::max(Hesitation, _world.rules.searchTime + 1)) return;
    _wishedAt = Clock::now();

    if (!_wish) {
        if (std::exchange(_engaged, false)) _bot->rest();
        return;
    }
    if (!_bot) _bot = &_hire();
    _engaged = true;
    *_wish ? _bot->search(PairDungeon, *_wish) : _bot->goToTable();
}

std::optional<int> Company::wish() {
    const auto isHuman = [this](const Player* player) { return player && (!_bot || player->id() != _bot->userId()); };
    const Matches::Search* search = _world.matches().waitingForPartner();
    if (search && isHuman(search->players.front())) return search->raidsId;
    return isHuman(_world.teams().waitingAtTable()) ? std::optional(0) : std::nullopt;
}

} // namespace server

#include "server/Company.h"

#include "engine/Clock.h"
#include "server/rules/Hub.h"
#include "server/rules/Matches.h"
#include "server/rules/Teams.h"

namespace server {

void Company::tick() {
    joinWaiting();
    followInvitations();
}

void Company::followInvitations() {
    constexpr double Hesitation = 1, Farewell = 5;
    const double now = Clock::now();
    for (const int64_t userId : _world.teams().called()) {
        const std::optional<Vec2> place = _world.hub().strollerPlace(userId);
        Guest& guest = _guests[userId];
        if (!place || (guest.bot && now - guest.neededAt < Hesitation)) continue;
        if (!guest.bot) guest.bot = &_hire({.name = _world.accounts.find(userId)->info.nickName, .holdsBack = true});
        guest.bot->comeToHub(*place);
        guest.neededAt = now;
    }
    for (auto& [userId, guest] : _guests) {
        const Player* self = _world.player(userId);
        if (!self) continue;
        if (_world.teams().of(*self) || _world.matches().matchOf(*self)) guest.neededAt = now;
        if (now - guest.neededAt > Farewell && _world.hub().placeOf(*self)) guest.bot->rest();
    }
}

void Company::dress(Player& self) {
    constexpr int Look = 3, Girl = 2;
    if (heroOf(self.account).heroId == Look && self.account.info.sex == Girl) return;
    self.account.info.sex = Girl;
    for (record::UserOwnHero& hero : self.account.info.ownedHeros) hero.isOwn = hero.state = hero.heroId == Look;
    self.account.info.photo = std::to_string(Look);
    _world.showAnew(self);
}

void Company::joinWaiting() {
    constexpr double Hesitation = 2, Discretion = 10;
    Player* self = _bot ? _world.player(_bot->userId()) : nullptr;
    if (self) dress(*self);
    // Whoever waits comes before a partner who is gone.
    if (self && isAbandoned(*self) && wish()) _bot->rest();
    if (self && (_world.teams().of(*self) || _world.matches().matchOf(*self))) {
        _wishedAt = Clock::now();
        _engaged = true; // a bot that was invited goes home afterwards too
        return;
    }
    if (const std::optional<int> now = wish(); std::exchange(_wish, now) != now) _wishedAt = Clock::now();
    // Two people who want to play together need a moment to meet.
    const double patience = countFreePeople() > 1 ? Discretion : Hesitation;
    if (Clock::now() - _wishedAt < std::max(patience, _world.rules.searchTime + 1)) return;
    _wishedAt = Clock::now();

    if (!_wish) {
        if (std::exchange(_engaged, false)) _bot->rest();
        return;
    }
    if (!_bot) _bot = &_hire({.holdsBack = true});
    _engaged = true;
    *_wish ? _bot->search(PairDungeon, *_wish) : _bot->goToTable(_world.hub().freeSeat());
}

bool Company::isAbandoned(const Player& self) const {
    const Teams::Team* team = _world.teams().of(self);
    const auto isThere = [&](const Player* member) { return member != &self && !member->isGone(); };
    return team && !_world.matches().matchOf(self) && std::ranges::none_of(team->members, isThere);
}

int Company::countFreePeople() const {
    const std::vector<Player*> players = _world.players();
    return static_cast<int>(std::ranges::count_if(players, [this](const Player* player) {
        return !isBot(player->account) && _world.hub().placeOf(*player) && !_world.teams().of(*player);
    }));
}

std::optional<int> Company::wish() {
    const auto isHuman = [this](const Player* player) { return player && (!_bot || player->id() != _bot->userId()); };
    const Matches::Search* search = _world.matches().waitingForPartner();
    if (search && isHuman(search->players.front())) return search->raidsId;
    return isHuman(_world.teams().waitingAtTable()) ? std::optional(0) : std::nullopt;
}

} // namespace server

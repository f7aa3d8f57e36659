// Sends a bot to a player who has waited a moment for a partner, at the hub's table or in a search, and lets the
// computer players of the hub follow an invitation.
#pragma once

#include "server/Bot.h"
#include "server/rules/World.h"

namespace server {

class Company {
public:
    // `hire` is called when a bot is first needed.
    Company(World& world, std::function<Bot&(Bot::Character)> hire) : _world(world), _hire(std::move(hire)) {}

    void tick();

private:
    // A bot plays the account while somebody has it in the team.
    struct Guest {
        Bot* bot = nullptr;
        double neededAt = 0;
    };

    void joinWaiting();
    // Gives the bot a look of its own, or it would be taken for a newcomer.
    void dress(Player& self);
    void followInvitations();
    // The player has a partner who is gone.
    bool isAbandoned(const Player& self) const;
    // The number of people in the village who have no partner.
    int countFreePeople() const;
    // The dungeon that somebody wants a partner for; 0 for the table.
    std::optional<int> wish();

    World& _world;
    std::function<Bot&(Bot::Character)> _hire;
    std::map<int64_t, Guest> _guests;
    Bot* _bot = nullptr;
    std::optional<int> _wish;
    double _wishedAt = 0;
    // The hired bot is on its way, waiting or playing.
    bool _engaged = false;
};

} // namespace server

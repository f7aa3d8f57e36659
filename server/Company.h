// Sends a bot to whoever has waited a moment for a partner, at the hub's table or in a search.
#pragma once

#include "server/Bot.h"
#include "server/rules/World.h"

namespace server {

class Company {
public:
    // `hire` is called once, when the bot is first needed.
    Company(World& world, std::function<Bot&()> hire) : _world(world), _hire(std::move(hire)) {}

    void tick();

private:
    // The dungeon that somebody wants a partner for; 0 for the table.
    std::optional<int> wish();

    World& _world;
    std::function<Bot&()> _hire;
    Bot* _bot = nullptr;
    std::optional<int> _wish;
    double _wishedAt = 0;
    // It is on its way, waiting or playing.
    bool _engaged = false;
};

} // namespace server

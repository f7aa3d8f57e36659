// The work behind both loading views. The roster doesn't listen while a room loads, so this keeps what the server
// announces for the level. Meanwhile it loads the level's resources, one a frame.
#pragma once

#include <variant>

#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "engine/Node.h"
#include "game/dungeon/GameResModule.h"

class GameModule;

class RoomLoader : public Node {
public:
    struct Params {
        int level = 0;
        float shortest = 0; // the least time that the view stays, in seconds
        // How long to ask the server who is in the room if it hasn't said so, in seconds.
        float rosterPatience = 0;
        std::function<void(float share)> onProgress;
        // The room is built, and the roster has its brawlers in the buffer. The loader has stopped.
        std::function<void()> onLoaded;
    };

    RoomLoader(GameModule& game, Params params);

    // Call it once the game object has loaded the level's data.
    void Start();
    // Everybody who was announced, the dead too.
    std::vector<record::PvePlayerCombatInfo> Announced() const;

private:
    void _Step(float dt);
    void _Finish();

    GameModule& _game;
    Params _params;
    std::vector<std::variant<GC_ADD_PVE_ROLE, GC_SYN_PVE_PLAYER>> _heard;
    std::vector<GameResModule::Resource> _resources;
    size_t _loaded = 0;
    float _elapsed = 0;
};

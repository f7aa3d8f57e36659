// The walkable hub: who stands where, the computer players who stroll about, emotes and bullet comments.
#pragma once

#include "app/messages_cn/login/LoginMessages.h"
#include "game/prefab/map/info/Floor.h"
#include "game/prefab/map/info/MapTables.h"
#include "server/rules/World.h"

namespace server {

class Hub {
public:
    static constexpr Vec2 Entrance = MapTables::HubEntrance;
    // Types of the map's triggers.
    static constexpr int BattlePortal = 11;
    static constexpr int DungeonPortal = 12;
    static constexpr int TeamTable = 20;

    // The contact area of such a trigger.
    static Rect areaOf(int triggerType);
    // Where to stand at the table.
    static std::array<Vec2, 4> seats();

    explicit Hub(World& world);

    void tick();
    void leave(Player& player);
    void showAnew(Player& player);
    // A bullet comment for everybody in the hub.
    void announce(const Player& about, const std::string& type, const std::string& parameters);
    std::optional<Vec2> placeOf(const Player& player) const;
    // Whether this is a computer player who strolls about and isn't playing with somebody.
    bool isStrolling(int64_t userId) const { return strollerPlace(userId).has_value(); }
    std::optional<Vec2> strollerPlace(int64_t userId) const;
    // One of the seats, a free one if possible.
    Vec2 freeSeat() const;

private:
    struct Stroller {
        Account& account;
        Vec2 at;
        Vec2 goal;
        double nextStep = 0;
        // A bot plays this account.
        bool away = false;
    };

    struct Line {
        std::string text;
        Peer link;
        double saidAt;
    };

    void move(Player& player, const CG_SCENE_MOVE& request);
    void enter(Player& player, Vec2 at);
    // Whether anybody stands there. `walker` is the place of the player who asks, if already in the hub.
    bool isTaken(Vec2 point, std::optional<Vec2> walker = {}) const;
    Vec2 besides(Vec2 spot, std::optional<Vec2> walker = {}) const;
    void comment(Player& player, const std::string& text);
    bool isRepeated(const Player& author, const std::string& text);
    Stroller createStroller(int index);
    bool isAway(const Stroller& stroller);
    void stroll(Stroller& stroller);
    void tellGossip();
    void tell(const AnyMessage& message, int64_t except = 0);
    static record::PlayerSceneInfo lookOf(const Account& account, Vec2 place);

    World& _world;
    Floor _floor;
    // Places clear of the portals and the table.
    std::vector<Vec2> _promenade;
    std::map<int64_t, Vec2> _places;
    std::map<int64_t, std::vector<Line>> _lines; // of the last minute, by author
    std::vector<Stroller> _strollers;
    Chance _chance; // the villagers' own, apart from the dice that decide prizes, runs and battles
    double _nextGossip = 0;
};

} // namespace server

#include "server/rules/Hub.h"

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "engine/Clock.h"
#include "engine/text/Utf8.h"
#include "server/rules/Camp.h"
#include "server/rules/Matches.h"
#include "server/rules/News.h"
#include "server/rules/Regulars.h"
#include "server/rules/Tables.h"
#include "server/rules/Teams.h"

namespace server {
namespace {

// The speed at which clients let everybody walk. At a lower one, strollers would pause at each corner.
constexpr float WalkingSpeed = 400;
constexpr float LongestStride = 300;
constexpr float Elbow = 70;
constexpr size_t LongestComment = 32;

// Whether a figure on this spot is outside the portals and the table's seats, and covers neither a portal's name nor
// anything that takes a tap for a building.
bool isClearOfTriggers(Vec2 spot) {
    const Rect figure{spot.x - 45, spot.y, 90, 130};
    const auto& triggers = tables().hub.triggerAnimLayer;
    return std::none_of(triggers.begin(), triggers.end(), [&](const MapTrigger& trigger) {
        const Rect& area = trigger.bodys.at(0);
        if (trigger.type < Hub::BattlePortal) return figure.intersects(area.joined(trigger.rect));
        if (area.grown(60).contains(spot)) return true;
        constexpr float Name = 45; // under the portal
        const Rect& gate = trigger.rect;
        return trigger.type != Hub::TeamTable &&
               figure.intersects({gate.x, gate.y - Name, gate.width, gate.height + Name});
    });
}

} // namespace

Rect Hub::areaOf(int triggerType) {
    for (const MapTrigger& trigger : tables().hub.triggerAnimLayer) {
        if (trigger.type == triggerType) return trigger.bodys.at(0);
    }
    return {};
}

std::array<Vec2, 4> Hub::seats() {
    const Rect table = areaOf(TeamTable);
    const Vec2 middle = table.center();
    constexpr float Edge = 10;
    return {Vec2{table.right() - Edge, middle.y}, Vec2{table.x + Edge, middle.y}, Vec2{middle.x, table.y + Edge},
            Vec2{middle.x, table.top() - Edge}};
}

Hub::Hub(World& world) : _world(world), _floor(tables().hub, Entrance), _chance(world.rules.seed) {
    std::copy_if(_floor.spots().begin(), _floor.spots().end(), std::back_inserter(_promenade), [](Vec2 spot) {
        constexpr float InView = 320; // from the entrance
        return isClearOfTriggers(spot) && spot.distanceTo(Entrance) > 130 && spot.distanceTo(Entrance) < 600 &&
               spot.y > Entrance.y - InView;
    });
    for (int i = 0; i < world.rules.strollers; ++i) _strollers.push_back(createStroller(i));

    world.on<CG_SCENE_MOVE>([this](Player& player, auto& request) { move(player, request); });
    world.on<CG_LEAVE_SCENE>([this](Player& player, auto&) { leave(player); });
    world.on<CG_SEND_BARRAGE>([this](Player& player, auto& request) { comment(player, request.content); });
    world.on<CG_SEND_EXPRESSION>([this](Player& player, auto& request) {
        tell(GC_SEND_EXPRESSION{player.id(), request.content});
    });
    // Only statistics: the messages stay in the player's `requests`.
    world.ignore<CG_MAIN_SCENE_BUTTON_CLICK>();
}

Hub::Stroller Hub::createStroller(int index) {
    const Vec2 at = besides(_chance.pick(_promenade));
    return {strollerAccount(_world.accounts, index), at, at};
}

void Hub::tick() {
    for (Player* player : _world.players()) {
        if (player->isGone()) leave(*player);
    }
    if (_places.empty()) return;
    for (Stroller& stroller : _strollers) {
        const bool away = isAway(stroller);
        if (std::exchange(stroller.away, away) && !away)
            tell(GC_ADD_PLAYER_SCENE{0, {lookOf(stroller.account, stroller.at)}});
        if (!away && Clock::now() >= stroller.nextStep) stroll(stroller);
    }
    if (Clock::now() >= _nextGossip) tellGossip();
}

void Hub::tellGossip() {
    const bool isFirst = _nextGossip == 0;
    _nextGossip = Clock::now() + _chance.real(30, 60);
    // A stroller who has a partner isn't looking for one.
    std::vector<const Stroller*> villagers;
    for (const Stroller& stroller : _strollers) {
        if (!stroller.away) villagers.push_back(&stroller);
    }
    if (isFirst || villagers.empty()) return;
    const Stroller& hero = *_chance.pick(villagers);
    const record::PlayerSceneInfo about = lookOf(hero.account, hero.at);
    tell(gossip(about, StrollerNames[about.userId % StrollerNames.size()], _chance));
}

bool Hub::isAway(const Stroller& stroller) {
    const Player* player = _world.player(stroller.account.info.userId);
    return player &&
           (_places.contains(player->id()) || _world.teams().of(*player) || _world.matches().matchOf(*player));
}

void Hub::stroll(Stroller& stroller) {
    const Vec2 at = stroller.at;
    if (at == stroller.goal) {
        stroller.goal = _chance.pick(_promenade);
        stroller.nextStep = Clock::now() + _chance.real(2, 8);
        return;
    }
    const Vec2 ahead = _floor.stepTowards(at, stroller.goal, LongestStride);
    const Vec2 to = besides(ahead, at);
    if (ahead == stroller.goal) stroller.goal = to;
    stroller.at = to;
    stroller.nextStep = Clock::now() + at.distanceTo(to) / WalkingSpeed;
    tell(GC_SCENE_MOVE{stroller.account.info.userId, to.x, to.y});
}

void Hub::move(Player& player, const CG_SCENE_MOVE& request) {
    const Vec2 to{request.x, request.y};
    if (!Rect({}, tables().hub.size).contains(to)) return;
    const bool isHere = _places.contains(player.id());
    // A step that was still on its way when a match began doesn't bring the player back.
    if (request.isFirst == 1 || (!isHere && !_world.matches().matchOf(player))) return enter(player, to);
    if (!isHere) return;
    _places[player.id()] = to;
    // Before the first step the client may still be loading, and the player wouldn't see the prizes.
    Camp::handOver(player);
    tell(GC_SCENE_MOVE{player.id(), to.x, to.y}, player.id());
}

void Hub::enter(Player& player, Vec2 at) {
    // On a new link, a client enters again where the player stands. Those who see the player notice nothing.
    if (placeOf(player) != at) {
        leave(player);
        _places[player.id()] = besides(at);
    }
    // A player who has restarted the client is on the way back into the match, and isn't shown to others.
    Matches& matches = _world.matches();
    const bool isPassing = matches.runOf(player) || matches.battleOf(player);
    if (!isPassing) tell(GC_ADD_PLAYER_SCENE{0, {lookOf(player.account, _places.at(player.id()))}}, player.id());
    GC_ADD_PLAYER_SCENE everybody{.isAll = 1};
    // A player who has lost the link, and may be gone, isn't shown to others who come.
    for (const auto& [userId, place] : _places) {
        const Player& other = *_world.player(userId);
        if (other.logic) everybody.players.push_back(lookOf(other.account, place));
    }
    for (const Stroller& stroller : _strollers) {
        if (!stroller.away && !_places.contains(stroller.account.info.userId))
            everybody.players.push_back(lookOf(stroller.account, stroller.at));
    }
    player.send(everybody);
    if (isPassing) _places.erase(player.id());
}

bool Hub::isTaken(Vec2 point, std::optional<Vec2> walker) const {
    const auto isNear = [&](Vec2 other) { return other != walker && other.distanceTo(point) < Elbow; };
    return std::any_of(_places.begin(), _places.end(), [&](const auto& player) { return isNear(player.second); }) ||
           std::any_of(_strollers.begin(), _strollers.end(),
                       [&](const Stroller& stroller) { return !stroller.away && isNear(stroller.at); });
}

// A place with nobody on it, or everybody would arrive on one spot.
Vec2 Hub::besides(Vec2 spot, std::optional<Vec2> walker) const {
    constexpr int Places = 12;
    for (int place = 0; place <= Places; ++place) {
        // Six round the spot, and then six farther out.
        const Vec2 offset =
            place == 0 ? Vec2{} : Vec2::fromAngle(place * Pi / 3) * (Elbow + 10) * (1 + (place - 1) / 6);
        const Vec2 free = spot + offset;
        const bool isReached =
            place == 0 || (_floor.canWalk(spot, free) && _floor.canWalk(walker.value_or(spot), free));
        if (isReached && !isTaken(free, walker)) return free;
    }
    return spot;
}

Vec2 Hub::freeSeat() const {
    const auto all = seats();
    const auto* found = std::find_if(all.begin(), all.end(), [this](Vec2 seat) { return !isTaken(seat); });
    return found == all.end() ? all.front() : *found;
}

void Hub::leave(Player& player) {
    if (_places.erase(player.id())) tell(GC_PLAYER_LEAVE_SCENE{player.id()});
}

void Hub::showAnew(Player& player) {
    if (_places.contains(player.id())) tell(GC_ADD_PLAYER_SCENE{0, {lookOf(player.account, _places.at(player.id()))}});
}

void Hub::comment(Player& player, const std::string& text) {
    if (text.empty() || Utf8::length(text) > LongestComment) return;
    if (holdsBlockedWord(text)) return player.send(GC_SCEREE_ERROR{"BlockedWord"});
    if (isRepeated(player, text)) return;
    announce(player, "common", fmt::format("{}#{}#{}", player.account.info.nickName, player.account.info.sex, text));
}

// On a new link, a client repeats what may have been lost with the last one.
bool Hub::isRepeated(const Player& author, const std::string& text) {
    constexpr double LongestBreak = 60;
    std::vector<Line>& lines = _lines[author.id()];
    std::erase_if(lines, [](const Line& line) { return line.saidAt < Clock::now() - LongestBreak; });
    const auto isSame = [&](const Line& line) { return line.text == text && line.link != author.logic; };
    const auto before = std::ranges::find_if(lines, isSame);
    const bool isKnown = before != lines.end();
    if (isKnown) lines.erase(before);
    lines.push_back({text, author.logic, Clock::now()});
    return isKnown;
}

void Hub::announce(const Player& about, const std::string& type, const std::string& parameters) {
    tell(GC_SEND_BARRAGE{about.id(), type, parameters});
}

std::optional<Vec2> Hub::placeOf(const Player& player) const {
    const auto found = _places.find(player.id());
    return found == _places.end() ? std::nullopt : std::optional(found->second);
}

void Hub::tell(const AnyMessage& message, int64_t except) {
    for (const auto& [userId, place] : _places) {
        if (userId != except) _world.player(userId)->send(message);
    }
}

std::optional<Vec2> Hub::strollerPlace(int64_t userId) const {
    for (const Stroller& stroller : _strollers) {
        if (stroller.account.info.userId == userId && !stroller.away) return stroller.at;
    }
    return std::nullopt;
}

record::PlayerSceneInfo Hub::lookOf(const Account& account, Vec2 place) {
    const record::UserInfo& info = account.info;
    return {.userId = info.userId,
            .nickname = info.nickName,
            .userLevel = info.level,
            .cups = info.cups,
            .photo = info.photo,
            .weaponId = weaponOf(account).weaponId,
            .weaponLevel = weaponOf(account).level,
            .weaponSkinId = weaponOf(account).weaponId,
            .heroId = heroOf(account).heroId,
            .heroLevel = heroOf(account).level,
            .sex = info.sex,
            .city = info.city,
            .x = place.x,
            .y = place.y,
            .force = info.force,
            .titleId = info.useTitleId};
}

} // namespace server

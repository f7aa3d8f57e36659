#include "server/Bot.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/move/MoveMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "app/messages_cn/prepareinfo/PrepareinfoMessages.h"
#include "engine/Clock.h"
#include "server/dungeon/Run.h"
#include "server/rules/Hub.h"

namespace server {
namespace {

constexpr float Speed = 300;
constexpr float Stride = 100;
constexpr Vec2 UsualPlace = Hub::Entrance - Vec2{110, 30};

// Whether the match is over for the whole team.
template <class Result>
bool isOver(const AnyMessage& message) {
    const auto* result = message.as<Result>();
    return result && result->overType == 1;
}

} // namespace

Bot::Bot(std::unique_ptr<Transport> transport, LinkAddress address, Character given)
    : character(std::move(given)), _caller(std::move(transport), std::move(address)) {
    _caller.logIn(std::string(character.device) + character.name, character.name);
}

void Bot::work() {
    _caller.work();
    for (const AnyMessage& message : std::exchange(_caller.inbox, {})) hear(message);
    if (!userId()) return;
    for (const auto& wish : std::exchange(_wishes, {})) wish();
    if (_run) play();
    if (_inHub || (_run && _run->hp > 0)) walk();
    if (_seeksTable && _at == _goal) {
        _seeksTable = false;
        _caller.send(CG_MATCH_TEAM{});
    }
    if (_leadsTeam && _isPartnerReady) startMatch();
}

void Bot::comeToHub(Vec2 at) {
    _wishes.push_back([this, at] { enterHub(at); });
}

void Bot::goToTable(Vec2 seat) {
    _wishes.push_back([this, seat] {
        enterHub(UsualPlace);
        _goal = _floor->spotNear(seat);
        _seeksTable = true;
    });
}

void Bot::search(int matchMode, int raidsId) {
    _wishes.push_back([=, this] { _caller.send(CG_MATCH_MAKING{matchMode, 0, 1, raidsId}); });
}

void Bot::rest() {
    _wishes.push_back([this] {
        _caller.send(CG_CANCEL_MATCH_MAKING{});
        _caller.send(CG_LEAVE_TEAM_STATE{});
        _caller.send(CG_LEAVE_SCENE{});
        _inHub = _seeksTable = false;
    });
}

void Bot::enterHub(Vec2 at) {
    if (std::exchange(_inHub, true)) return;
    _floor.emplace(tables().hub, Hub::Entrance);
    _goal = _at = at;
    _caller.send(CG_SCENE_MOVE{1, _at.x, _at.y});
}

void Bot::comeHome() {
    _caller.send(CG_LEAVE_ROOM{});
    enterHub(UsualPlace);
}

void Bot::startMatch() {
    constexpr double Pause = 2;
    if (Clock::now() < _nextStart) return;
    _nextStart = Clock::now() + Pause;
    _caller.send(CG_MATCH_MAKING{.matchMode = _teamMode});
}

bool Bot::hearOfTeam(const AnyMessage& message) {
    if (const auto* invitation = message.as<GC_RECEIVE_INVITE_FRIEND_MATCH>()) {
        _caller.send(CG_ACCEPT_INVITED_MATCH{invitation->userId});
        // The bot walks to its usual place, so that the partner sees it come.
        enterHub(UsualPlace);
        _goal = UsualPlace;
        _seeksTable = false;
    } else if (message.as<GC_MATCH_TEAM_SUCCESS>() || message.as<GC_ACCEPT_FRIEND_INFO>()) {
        _leadsTeam = _isPartnerReady = false;
        _caller.send(CG_MATCH_READY_STATE{1});
    } else if (const auto* choice = message.as<GC_CHANGE_MATCH_MODLE>()) {
        _teamMode = choice->matchMode;
    } else if (const auto* change = message.as<GC_LEADER_CHANGE>()) {
        _leadsTeam = change->userId == userId();
    } else if (const auto* member = message.as<GC_MATCH_READY_STATE>(); member && member->userId != userId()) {
        _isPartnerReady = member->state == 1;
        _nextStart = Clock::now() + 1;
    } else if (message.as<GC_LEAVE_TEAM_STATE>()) {
        _leadsTeam = false;
    } else {
        return false;
    }
    return true;
}

void Bot::hear(const AnyMessage& message) {
    if (hearOfTeam(message)) return;
    if (const auto* batch = message.as<GC_MAINMENU_CHAT_MESSAGE>()) {
        _caller.send(CG_SYN_CHAT_INDEX{batch->chatIndex});
    } else if (const auto* start = message.as<GC_SWITCH_TO_BATTLE_GROUND>()) {
        _inHub = _seeksTable = _isPartnerReady = false;
        // Anything but a dungeon run is played by the server.
        if (start->raidsId == 0) return;
        _result.reset();
        _run =
            Picture{.raidsId = start->raidsId, .alone = start->gameType == SoloDungeon, .nextDigest = Clock::now() + 3};
        enterRoom(start->levelId, start->mapId, start->group, start->maxGroup, start->playerInfo);
    } else if (const auto* result = message.as<GC_PVE_GAME_OVER>()) {
        _result = *result;
        _run.reset();
        comeHome();
    } else if (isOver<GC_PVP_GAME_OVER>(message) || isOver<GC_GAME_OVER>(message)) {
        comeHome();
    } else if (_run) {
        hearInRun(message);
    }
}

void Bot::walk() {
    if (_at == _goal || Clock::now() < _nextStep) return;
    const Vec2 to = _floor->stepTowards(_at, _goal, Stride);
    _nextStep = Clock::now() + _at.distanceTo(to) / Speed;
    _at = to;
    _caller.send(_run ? AnyMessage(CG_MOVE_POSITION{to.x, to.y, _run->level}) : CG_SCENE_MOVE{0, to.x, to.y});
}

} // namespace server

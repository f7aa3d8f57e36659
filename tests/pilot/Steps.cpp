// The steps of a road; those that begin with "server" are in ServerSteps.cpp. A new one is a row of the table at the
// end, and one of docs/pilot.md.
#include <malloc.h>

#include "Settings.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/utility/GameInfo.h"
#include "engine/Audio.h"
#include "engine/Clock.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "engine/physics/Physics.h"
#include "game/debug/DebugPanel.h"
#include "game/debug/DebugScreens.h"
#include "game/shooting/ShootingTest.h"
#include "server/battle/BattleHost.h"
#include "server/dungeon/Run.h"
#include "server/rules/Hub.h"
#include "tests/pilot/Steps.h"
#include "tests/support/AccountView.h"
#include "tests/support/MatchView.h"

namespace steps {
namespace {

// --- Looking and waiting.

void waitFor(Pilot& pilot, const Words& words) { pilot.wait(pilot.number(words[0])); }

void sleep(Pilot& pilot, const Words& words) {
    // Guests go on meanwhile.
    const double step = pilot.game().isAlone() ? 1 : Director::FrameTime;
    for (double left = pilot.number(words[0]); left > 0; left -= step) {
        Clock::advance(step);
        pilot.game().settle();
    }
}

// Shifts the clock by a number of seconds, or on to a time of day such as 23:59.
void setClock(Pilot& pilot, const Words& words) {
    const size_t colon = words[0].find(':');
    if (colon == std::string::npos) return Clock::shiftWall(pilot.number(words[0]));
    const int64_t now = Clock::nowSeconds();
    Clock::Calendar wanted = Clock::calendar(now);
    wanted.hour = static_cast<int>(pilot.number(words[0].substr(0, colon)));
    wanted.minute = static_cast<int>(pilot.number(words[0].substr(colon + 1)));
    wanted.second = 0;
    if (Clock::toSeconds(wanted) <= now) ++wanted.day;
    Clock::shiftWall(static_cast<double>(Clock::toSeconds(wanted) - now));
}

void crash(Pilot& pilot, const Words&) {
    if (!pilot.game().process()) return pilot.fail("\"server stop\" does it on the hand-turned clock");
    pilot.game().process()->crash();
}

void expect(Pilot& pilot, const Words& words) {
    require(pilot, pilot.waitUntil([&] { return pilot.shown(words[0]); }, numberOr(pilot, words, 1, Patience)),
            "it did not come");
}

void expectPart(Pilot& pilot, const Words& words) {
    require(pilot, pilot.waitUntil([&] { return pilot.shownPart(words[0]); }, numberOr(pilot, words, 1, Patience)),
            "it did not come");
}

void expectNo(Pilot& pilot, const Words& words) {
    require(pilot, pilot.waitUntil([&] { return !pilot.shown(words[0]); }, numberOr(pilot, words, 1, Patience)),
            "it did not go");
}

void expectArt(Pilot& pilot, const Words&) {
    std::string missing;
    for (const std::string& name : pilot.standIns()) missing += " " + name;
    require(pilot, missing.empty(), "stand-ins are drawn for" + missing);
}

void expectSent(Pilot& pilot, const Words& words) {
    const auto sent = [&] {
        const server::Player* player = pilot.game().player();
        return player && std::any_of(player->requests.begin(), player->requests.end(),
                                     [&](const AnyMessage& request) { return request.name() == words[0]; });
    };
    require(pilot, pilot.waitUntil(sent, Patience), "the server did not get it");
}

// Waits until the client shows what the server has.
template <std::string (*Compare)(const server::Player&)>
void expectSame(Pilot& pilot, const Words&) {
    std::string wrong;
    const auto isSame = [&] {
        const server::Player* player = pilot.game().player();
        wrong = player ? Compare(*player) : "nobody is logged in";
        return wrong.empty();
    };
    const bool met = pilot.waitUntil(isSame, Patience);
    require(pilot, met, wrong);
}

// The same for a server in another process, which has to be asked. On a busy computer some message is always under way,
// so each thing must be right once, but not all at the same moment.
void expectSameMatch(Pilot& pilot, const Words& words) {
    ServerProcess* process = pilot.game().process();
    if (!process) return expectSame<wrongInMatch>(pilot, words);
    // The lines that were wrong each time, by their beginnings.
    std::optional<std::map<std::string, std::string>> neverRight;
    const auto isSame = [&] {
        const auto roster = process->roster();
        if (!roster) return false;
        std::map<std::string, std::string> wrong;
        std::istringstream lines(wrongInMatch(*roster));
        for (std::string line; std::getline(lines, line);) wrong[line.substr(0, line.find(':'))] = line;
        if (!neverRight) neverRight = wrong;
        std::erase_if(*neverRight, [&](const auto& entry) { return !wrong.contains(entry.first); });
        return neverRight->empty();
    };
    if (pilot.waitUntil(isSame, Patience)) return;
    std::string report = neverRight ? "" : "the server doesn't tell of a match";
    if (neverRight) {
        for (const auto& [what, line] : *neverRight) report += line + '\n';
    }
    pilot.fail(report);
}

void film(Pilot& pilot, const Words& words) {
    const int count = pilot.number(words[1]);
    for (int i = 1; i <= count; ++i) {
        pilot.picture(fmt::format("{}_{:02}", words[0], i));
        pilot.wait(pilot.number(words[2]));
    }
}

void printSounds(Pilot&, const Words&) {
    std::map<std::string, int> counts;
    for (const Audio::Played& sound : Audio::history()) ++counts[sound.file];
    for (const auto& [file, count] : counts) fmt::print("{:4} x {}\n", count, file);
    Audio::clearHistory();
}

// What the whole process has allocated, the server included.
void printMemory(Pilot&, const Words&) {
    const auto heap = mallinfo2();
    fmt::print("{} MB, {} nodes, {} textures, {} bodies, {} timers, {} listeners\n",
               (heap.uordblks + heap.hblkhd) / 1'000'000, Node::liveCount(), Texture::liveCount(), Physics::bodyCount(),
               Scheduler::timerCount(), EventManager::listenerCount());
}

// --- Hands.

// "x,y" in screen points.
std::optional<Vec2> placeOf(const std::string& word) {
    Vec2 point;
    char rest;
    return std::sscanf(word.c_str(), "%f,%f%c", &point.x, &point.y, &rest) == 2 ? std::optional(point) : std::nullopt;
}

// Such a place, or the middle of a visible node; waits until the node is there.
std::optional<Vec2> pointOf(Pilot& pilot, const std::string& word) {
    if (const auto place = placeOf(word)) return place;
    // A person doesn't tap what is still sliding in, nor wait for a pulse to end.
    std::optional<Rect> last;
    if (pilot.waitUntil([&] { return pilot.shown(word); }, Patience)) {
        pilot.waitUntil(
            [&] {
                const Node* node = pilot.find(word);
                const Rect box = node ? node->worldBox() : Rect{};
                return !node || (std::exchange(last, box) == box && node->toWorld().a != 0);
            },
            1.5f);
    }
    if (const Node* node = pilot.find(word)) return node->worldBox().center();
    pilot.fail(fmt::format("there is no \"{}\"", word));
    return std::nullopt;
}

void tapOn(Pilot& pilot, const Words& words) {
    if (const auto place = placeOf(words[0])) return pilot.tapOnAt(*place);
    if (const auto point = pointOf(pilot, words[0])) pilot.tapAt(*point);
}

void holdOn(Pilot& pilot, const Words& words) {
    if (const auto point = pointOf(pilot, words[0])) pilot.drag(*point, *point, pilot.number(words[1]));
}

// Like a computer that draws only so many frames a second.
void setPace(Pilot& pilot, const Words& words) {
    const double frames = pilot.number(words[0]);
    if (frames < 10 || frames > 60) return pilot.fail("a pace is 10 to 60 frames a second");
    pilot.setFrameTime(static_cast<float>(1 / frames));
}

void dragBetween(Pilot& pilot, const Words& words) {
    const auto from = pointOf(pilot, words[0]);
    const auto to = from ? pointOf(pilot, words[1]) : std::nullopt;
    if (to) pilot.drag(*from, *to, numberOr(pilot, words, 2, 0.25f));
}

// What the player's hits do to monsters while the attack button is held. He lets go once a second, since some guns fire
// only then.
void countHits(Pilot& pilot, const Words& words) {
    constexpr double Grip = 1;
    int hits = 0, criticals = 0, damage = 0;
    const Connection news = EventManager::addEventListener<GC_CHANGE_HP>([&](const GC_CHANGE_HP& change) {
        if (change.userId >= 0 || change.attackUserId != pilot.game().player()->id()) return;
        ++hits;
        criticals += change.isCrit;
        damage -= change.offsetHp;
    });
    const double seconds = pilot.number(words[0]);
    for (double left = seconds; left > 0 && !pilot.hasFailed(); left -= Grip)
        holdOn(pilot, {"attackStick", std::to_string(std::min(left, Grip))});
    fmt::print("{} hits, {} of them critical, {:.0f} damage a second\n", hits, criticals, damage / seconds);
}

std::vector<Key> keysOf(Pilot& pilot, const std::string& word) {
    static const std::map<std::string, Key> names{
        {"w", Key::W},         {"a", Key::A},         {"s", Key::S},       {"d", Key::D},
        {"e", Key::E},         {"f", Key::F},         {"q", Key::Q},       {"r", Key::R},
        {"1", Key::One},       {"2", Key::Two},       {"3", Key::Three},   {"v", Key::V},
        {"space", Key::Space}, {"enter", Key::Enter}, {"back", Key::Back}, {"backspace", Key::Backspace},
        {"left", Key::Left},   {"right", Key::Right}, {"up", Key::Up},     {"down", Key::Down}};
    std::vector<Key> keys;
    std::istringstream list(word);
    for (std::string name; std::getline(list, name, '+');) {
        if (const auto key = lookUp(pilot, names, name)) keys.push_back(*key);
    }
    return keys;
}

void pressKeys(Pilot& pilot, const Words& words) {
    const std::vector<Key> keys = keysOf(pilot, words[0]);
    for (const Key key : keys) Input::keyChanged({.key = key, .pressed = true});
    pilot.wait(numberOr(pilot, words, 1, pilot.frameTime()));
    for (const Key key : keys) Input::keyChanged({.key = key, .pressed = false});
    pilot.frames();
}

// Aims at the figure below this name, with the left mouse button down.
void shootWithMouse(Pilot& pilot, const Words& words) {
    constexpr Vec2 UnderTheName{0, -60};
    const std::vector<Key> keys = words.size() > 2 ? keysOf(pilot, words[2]) : std::vector<Key>();
    for (const Key key : keys) Input::keyChanged({.key = key, .pressed = true});
    bool down = false;
    const double end = Clock::now() + pilot.number(words[1]);
    for (const Node* name; Clock::now() < end && (name = pilot.find(words[0]));) {
        const Vec2 target = name->worldBox().center() + UnderTheName;
        std::exchange(down, true) ? Input::touchMoved(Input::MouseId, target)
                                  : Input::touchBegan(Input::MouseId, target);
        pilot.frames();
    }
    if (down) Input::touchEnded(Input::MouseId, *Input::pointer());
    for (const Key key : keys) Input::keyChanged({.key = key, .pressed = false});
    pilot.frames();
}

// --- Playing.

void logIn(Pilot& pilot, const Words& words) {
    if (!pilot.hasStarted()) pilot.start();
    if (!words.empty()) GameInfo::setDeviceId(words[0]);
    require(pilot, pilot.game().logIn(pilot), "the lobby did not come");
}

void openScreen(Pilot& pilot, const Words& words) {
    logIn(pilot, {});
    require(pilot, DebugScreens::open(words[0]), "there is no such screen");
}

// Runs an operation, then waits a moment for its effect.
void operatePanel(Pilot& pilot, const Words& words) {
    if (!pilot.waitUntil([] { return DebugPanel::Current() != nullptr; }, Patience))
        return pilot.fail("there is no panel: open tools first");
    require(pilot, DebugPanel::Current()->Run(words[0]), "the panel has no such operation");
    pilot.wait(numberOr(pilot, words, 1, 0.2f));
}

void setHands(Pilot& pilot, bool areOnMouse) {
    pilot.takeMouse(areOnMouse);
    pilot.autopilot().useStick(!areOnMouse);
}

void walk(Pilot& pilot, const Words& words) {
    using server::Hub;
    static const std::map<std::string, int> places{
        {"dungeon", Hub::DungeonPortal}, {"battle", Hub::BattlePortal}, {"table", Hub::TeamTable}};
    Vec2 goal;
    // A portal's page stops a hero who enters its area, so he has arrived there.
    Rect area;
    if (std::sscanf(words[0].c_str(), "%f,%f", &goal.x, &goal.y) != 2) {
        const auto place = lookUp(pilot, places, words[0]);
        if (!place) return;
        // The table itself stands in the middle of its area.
        area = Hub::areaOf(*place);
        goal = *place == Hub::TeamTable ? Hub::seats().front() : area.center();
    }
    require(pilot, pilot.autopilot().walkTo(goal, Patience, area), "the hero did not get there");
}

void fight(Pilot& pilot, const Words& words) {
    if (!pilot.waitUntil([&] { return pilot.autopilot().isInRun(); }, Patience)) return pilot.fail("no run is going");
    const bool cleared = pilot.autopilot().fight(numberOr(pilot, words, 0, 180));
    require(pilot, cleared || !words.empty(), "the room was not cleared");
}

template <Autopilot::Door Kind>
void takeDoor(Pilot& pilot, const Words&) {
    require(pilot, pilot.autopilot().goThroughDoor(Kind), "the hero did not get through");
}

// Shoots as soon as the shot would hit the range's target; with an argument, as soon as it would miss.
void shoot(Pilot& pilot, const Words& words) {
    const bool hits = words.empty();
    const auto isMoment = [&] {
        const auto* field = pilot.findOfType<ShootingTest>();
        return field && field->CanShoot() && field->WouldHit() == hits;
    };
    if (!pilot.waitUntil(isMoment, Patience)) return pilot.fail("no such moment came");
    pilot.press(Key::Space);
}

void playRooms(Pilot& pilot, const Words& words) {
    Autopilot& autopilot = pilot.autopilot();
    if (!pilot.waitUntil([&] { return autopilot.run() != nullptr; }, Patience)) return pilot.fail("no run is going");
    for (int left = pilot.number(words[0]); left > 0; --left) {
        const double began = Clock::now();
        const int level = autopilot.run()->level();
        if (!autopilot.fight(180)) return pilot.fail(fmt::format("room {} was not cleared", level));
        const server::Run::Fighter& hero = *autopilot.run()->fighter(pilot.game().player()->id());
        fmt::print("room {}: {:.0f} s, {} of {} hit points, {} lost in the run\n", level, Clock::now() - began, hero.hp,
                   hero.stats.hp, hero.damageTaken);
        chooseCard(pilot);
        if (!autopilot.goThroughDoor() || !autopilot.run()) return pilot.fail("the hero did not get through the door");
    }
}

void expectRoom(Pilot& pilot, const Words& words) {
    const int level = pilot.number(words[0]);
    const auto there = [&] { return pilot.autopilot().run() && pilot.autopilot().run()->level() == level; };
    require(pilot, pilot.waitUntil(there, Patience), "the run is not in that room");
}

// Runs a step of the autopilot, once a battle is going.
template <class Play>
void inBattle(Pilot& pilot, const std::string& reason, const Play& play) {
    if (!pilot.waitUntil([&] { return pilot.autopilot().isInBattle(); }, Patience))
        return pilot.fail("no battle is going");
    require(pilot, play(pilot.autopilot()), reason);
}

void jumpOff(Pilot& pilot, const Words&) {
    inBattle(pilot, "the hero did not land", [](Autopilot& autopilot) { return autopilot.jump(); });
}

void lootField(Pilot& pilot, const Words& words) {
    const int count = pilot.number(words[0]);
    inBattle(pilot, "the hero did not get so much", [&](Autopilot& autopilot) { return autopilot.loot(count); });
}

void flee(Pilot& pilot, const Words&) {
    inBattle(pilot, "the gas was faster", [](Autopilot& autopilot) { return autopilot.fleeGas(); });
}

void fightBattle(Pilot& pilot, const Words& words) {
    const float seconds = numberOr(pilot, words, 0, 400);
    inBattle(pilot, "", [&](Autopilot& autopilot) {
        autopilot.fightBattle(seconds);
        return true;
    });
    if (!pilot.autopilot().battle()) return;
    const server::Contender& hero = *pilot.autopilot().battle()->contender(pilot.game().player()->id());
    fmt::print("battle: rank {}, {} kills, {} of {} hit points, {} dealt and {} taken\n", hero.rank, hero.kills,
               hero.hp, hero.maxHp, hero.damageDealt, hero.damageTaken);
}

// Counts the hits of the whole battle: on a slow computer it may have begun without the player.
void awaitRivals(Pilot& pilot, const Words& words) {
    const int wanted = pilot.number(words[0]);
    std::map<int64_t, int> shots;
    int hits = 0;
    const Connection shooting = EventManager::addEventListener<GC_PLAYER_SHOOT>(
        [&](const GC_PLAYER_SHOOT& shot) { shots[shot.userId] += shot.userId < 0; });
    const Connection hitting = EventManager::addEventListener<GC_CHANGE_HP>([&](const GC_CHANGE_HP& change) {
        hits += change.attackUserId < 0 && change.offsetHp < 0 && shots[change.attackUserId] > 0;
    });
    inBattle(pilot, "the rivals don't fight", [&](Autopilot& autopilot) {
        const double began = Clock::now();
        if (autopilot.jump()) autopilot.fightBattle(180, [&] { return hits >= wanted; });
        int sum = 0;
        for (const auto& [id, count] : shots) sum += count;
        fmt::print("{} hits by {} shots of rivals, {:.0f} s after the jump\n", hits, sum, Clock::now() - began);
        return hits >= wanted;
    });
}

std::vector<Pilot::Step> ofTheClient() {
    return {
        {"setting", "NAME VALUE",
         [](Pilot& p, const Words& w) { require(p, Settings::current().set(w[0], w[1]), "there is no such setting"); }},
        {"screen", "WIDTH HEIGHT",
         [](Pilot& p, const Words& w) {
             Director::resize({p.number(w[0]), p.number(w[1])});
         }},
        {"start", "", [](Pilot& p, const Words&) { p.start(); }},
        {"login", "[DEVICE]", logIn},
        {"open", "SCREEN", openScreen},
        {"panel", "OPERATION [SECONDS]", operatePanel},

        {"wait", "SECONDS", waitFor},
        {"sleep", "SECONDS", sleep},
        {"clock", "SECONDS", setClock},
        {"crash", "", crash},
        {"expect", "WHAT [SECONDS]", expect},
        {"expect part", "PIECE [SECONDS]", expectPart},
        {"expect no", "WHAT [SECONDS]", expectNo},
        {"expect art", "", expectArt},
        {"expect account", "", expectSame<wrongOnScreen>},
        {"expect match", "", expectSameMatch},
        {"expect sent", "REQUEST", expectSent},
        {"expect room", "LEVEL", expectRoom},
        {"picture", "NAME", [](Pilot& p, const Words& w) { p.picture(w[0]); }},
        {"film", "NAME COUNT SECONDS", film},
        {"record", "NAME COUNT SECONDS",
         [](Pilot& p, const Words& w) { p.record(w[0], p.number(w[1]), p.number(w[2])); }},
        {"sounds", "", printSounds},
        {"memory", "", printMemory},

        {"tap", "WHERE", tapOn},
        {"hold", "WHERE SECONDS", holdOn},
        {"drag", "WHERE WHERE [SECONDS]", dragBetween},
        {"hands mouse", "", [](Pilot& p, const Words&) { setHands(p, true); }},
        {"hands fingers", "", [](Pilot& p, const Words&) { setHands(p, false); }},
        {"type", "TEXT", [](Pilot& p, const Words& w) { p.type(w[0]); }},
        {"key", "KEYS [SECONDS]", pressKeys},
        {"mouse", "NAME SECONDS [KEYS]", shootWithMouse},

        {"pace", "FRAMES", setPace},
        {"walk", "PLACE", walk},
        {"shoot", "[miss]", shoot},
        {"hits", "SECONDS", countHits},
        {"fight", "[SECONDS]", fight},
        {"rooms", "COUNT", playRooms},
        {"door", "", takeDoor<Autopilot::Door::Onward>},
        {"door end", "", takeDoor<Autopilot::Door::End>},
        {"jump", "", jumpOff},
        {"loot", "COUNT", lootField},
        {"flee", "", flee},
        {"battle", "[SECONDS]", fightBattle},
        {"rivals", "HITS", awaitRivals},
    };
}

} // namespace

void chooseCard(Pilot& pilot) {
    if (!pilot.waitUntil([&] { return pilot.shown("card0"); }, Patience)) return;
    pilot.wait(1);
    tapOn(pilot, {"card0"});
    if (pilot.waitUntil([&] { return pilot.shown("decline"); }, 1.5f)) tapOn(pilot, {"decline"});
}

} // namespace steps

const std::vector<Pilot::Step>& Pilot::steps() {
    static const auto all = [] {
        auto all = steps::ofTheClient();
        for (const auto& more : {steps::ofTheServer(), steps::ofTheCareer()})
            all.insert(all.end(), more.begin(), more.end());
        return all;
    }();
    return all;
}

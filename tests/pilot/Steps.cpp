// The steps of a road. A new one is a row of the table at the end, and one of docs/pilot.md.
#include <malloc.h>

#include "Settings.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "engine/Audio.h"
#include "engine/Clock.h"
#include "engine/Scheduler.h"
#include "engine/Texture.h"
#include "engine/physics/Physics.h"
#include "game/debug/DebugPanel.h"
#include "game/debug/DebugScreens.h"
#include "game/shooting/ShootingTest.h"
#include "server/battle/BattleHost.h"
#include "server/rules/Equipment.h"
#include "server/rules/Hub.h"
#include "server/rules/Mail.h"
#include "server/rules/Matches.h"
#include "server/rules/Payments.h"
#include "tests/pilot/Pilot.h"

namespace {

using Words = Pilot::Words;

constexpr float Patience = 20;

float numberOr(Pilot& pilot, const Words& words, size_t index, float fallback) {
    return index < words.size() ? pilot.number(words[index]) : fallback;
}

void require(Pilot& pilot, bool met, const std::string& reason) {
    if (!met) pilot.fail(reason);
}

template <class Value>
std::optional<Value> lookUp(Pilot& pilot, const std::map<std::string, Value>& table, const std::string& name) {
    if (table.contains(name)) return table.at(name);
    std::string names;
    for (const auto& [known, value] : table) names += " " + known;
    pilot.fail(fmt::format("\"{}\" is none of:{}", name, names));
    return std::nullopt;
}

// --- Looking and waiting.

void waitFor(Pilot& pilot, const Words& words) { pilot.wait(pilot.number(words[0])); }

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

// "x,y" in screen points, or the middle of what can be seen, once it is there.
std::optional<Vec2> pointOf(Pilot& pilot, const std::string& word) {
    Vec2 point;
    if (char rest; std::sscanf(word.c_str(), "%f,%f%c", &point.x, &point.y, &rest) == 2) return point;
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
    if (const auto point = pointOf(pilot, words[0])) pilot.tapAt(*point);
}

void holdOn(Pilot& pilot, const Words& words) {
    if (const auto point = pointOf(pilot, words[0])) pilot.drag(*point, *point, pilot.number(words[1]));
}

void dragBetween(Pilot& pilot, const Words& words) {
    const auto from = pointOf(pilot, words[0]);
    const auto to = from ? pointOf(pilot, words[1]) : std::nullopt;
    if (to) pilot.drag(*from, *to, numberOr(pilot, words, 2, 0.25f));
}

void pressKeys(Pilot& pilot, const Words& words) {
    static const std::map<std::string, Key> names{{"w", Key::W},         {"a", Key::A},
                                                  {"s", Key::S},         {"d", Key::D},
                                                  {"e", Key::E},         {"f", Key::F},
                                                  {"q", Key::Q},         {"r", Key::R},
                                                  {"1", Key::One},       {"2", Key::Two},
                                                  {"space", Key::Space}, {"enter", Key::Enter},
                                                  {"back", Key::Back},   {"backspace", Key::Backspace},
                                                  {"left", Key::Left},   {"right", Key::Right},
                                                  {"up", Key::Up},       {"down", Key::Down}};
    std::vector<Key> keys;
    std::istringstream list(words[0]);
    for (std::string name; std::getline(list, name, '+');) {
        if (const auto key = lookUp(pilot, names, name)) keys.push_back(*key);
    }
    for (const Key key : keys) Input::keyChanged({.key = key, .pressed = true});
    pilot.wait(numberOr(pilot, words, 1, Director::FrameTime));
    for (const Key key : keys) Input::keyChanged({.key = key, .pressed = false});
    pilot.frames();
}

// --- Playing.

void logIn(Pilot& pilot, const Words&) {
    if (!pilot.hasStarted()) pilot.start();
    require(pilot, pilot.game().logIn(pilot), "the lobby did not come");
}

void openScreen(Pilot& pilot, const Words& words) {
    logIn(pilot, {});
    require(pilot, DebugScreens::open(words[0]), "there is no such screen");
}

// Then waits a moment for what comes of it.
void operatePanel(Pilot& pilot, const Words& words) {
    if (!pilot.waitUntil([] { return DebugPanel::Current() != nullptr; }, Patience))
        return pilot.fail("there is no panel: open tools first");
    require(pilot, DebugPanel::Current()->Run(words[0]), "the panel has no such operation");
    pilot.wait(numberOr(pilot, words, 1, 0.2f));
}

void walk(Pilot& pilot, const Words& words) {
    using server::Hub;
    static const std::map<std::string, int> places{
        {"dungeon", Hub::DungeonPortal}, {"battle", Hub::BattlePortal}, {"table", Hub::TeamTable}};
    Vec2 goal;
    if (std::sscanf(words[0].c_str(), "%f,%f", &goal.x, &goal.y) != 2) {
        const auto place = lookUp(pilot, places, words[0]);
        if (!place) return;
        const Rect area = Hub::areaOf(*place);
        // The table itself stands in the middle of its area.
        goal = *place == Hub::TeamTable ? Vec2{area.right() - 10, area.center().y} : area.center();
    }
    require(pilot, pilot.autopilot().walkTo(goal), "the hero did not get there");
}

void fight(Pilot& pilot, const Words& words) {
    if (!pilot.waitUntil([&] { return pilot.autopilot().run() != nullptr; }, Patience))
        return pilot.fail("no run is going");
    const bool cleared = pilot.autopilot().fight(numberOr(pilot, words, 0, 180));
    require(pilot, cleared || !words.empty(), "the room was not cleared");
}

template <Autopilot::Door Kind>
void takeDoor(Pilot& pilot, const Words&) {
    require(pilot, pilot.autopilot().goThroughDoor(Kind), "the hero did not get through");
}

// At the first moment at which a shot hits the range's target, or else at one at which it goes wide.
void shoot(Pilot& pilot, const Words& words) {
    const bool hits = words.empty();
    const auto isMoment = [&] {
        const auto* field = pilot.findOfType<ShootingTest>();
        return field && field->CanShoot() && field->WouldHit() == hits;
    };
    if (!pilot.waitUntil(isMoment, Patience)) return pilot.fail("no such moment came");
    pilot.press(Key::Space);
}

// The first card of the free offer, unless every ability is taken; an extra offer is declined.
void chooseCard(Pilot& pilot) {
    if (!pilot.waitUntil([&] { return pilot.shown("card0"); }, Patience)) return;
    pilot.wait(1);
    tapOn(pilot, {"card0"});
    if (pilot.waitUntil([&] { return pilot.shown("decline"); }, 1.5f)) tapOn(pilot, {"decline"});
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
    if (!pilot.waitUntil([&] { return pilot.autopilot().battle() != nullptr; }, Patience))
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

// --- The server.

// Runs the step unless the server is down.
template <void (*Play)(Pilot&, server::World&, const Words&)>
void onServer(Pilot& pilot, const Words& words) {
    if (!pilot.game().server().isRunning()) return pilot.fail("the server is stopped");
    Play(pilot, pilot.game().server().world(), words);
}

// Runs the step unless nobody is logged in.
template <void (*Play)(Pilot&, server::Player&, const Words&)>
void onPlayer(Pilot& pilot, const Words& words) {
    if (!pilot.game().player()) return pilot.fail("nobody is logged in");
    Play(pilot, *pilot.game().player(), words);
}

// The fields' JSON may be written with single quotes.
std::optional<AnyMessage> messageOf(Pilot& pilot, const std::string& name, std::string fields = "{}") {
    std::replace(fields.begin(), fields.end(), '\'', '"');
    const auto json = Json::parse(fields);
    const auto message = json ? MessageJson::load(name, *json) : std::nullopt;
    require(pilot, message.has_value(), json ? "there is no message " + name : "the fields are not JSON");
    return message;
}

void lose(Pilot& pilot, server::World& world, const Words& words) {
    if (messageOf(pilot, words[0])) world.switches.lose(words[0]);
}

void repeat(Pilot& pilot, server::World& world, const Words& words) {
    if (messageOf(pilot, words[0])) world.switches.repeat(words[0]);
}

void delay(Pilot& pilot, server::World& world, const Words& words) {
    if (messageOf(pilot, words[0])) world.switches.delay(words[0], pilot.number(words[1]));
}

void refuse(Pilot& pilot, server::World& world, const Words& words) {
    const auto answer = messageOf(pilot, words[1], words[2]);
    if (answer && messageOf(pilot, words[0])) world.switches.refuse(words[0], *answer);
}

void silence(Pilot& pilot, server::World& world, const Words& words) {
    world.switches.silent = true;
    pilot.wait(pilot.number(words[0]));
    world.switches.silent = false;
}

void cut(Pilot& pilot, server::Player& player, const Words& words) {
    const auto channel =
        lookUp<MessageChannel>(pilot, {{"logic", MessageChannel::Logic}, {"battle", MessageChannel::Battle}}, words[0]);
    if (channel) player.world.cut(*channel, &player);
}

void push(Pilot& pilot, server::Player& player, const Words& words) {
    if (const auto message = messageOf(pilot, words[0], words.size() > 1 ? words[1] : "{}")) player.send(*message);
}

void company(Pilot& pilot, server::World&, const Words&) { pilot.game().server().offerCompany(); }

void setRule(Pilot& pilot, server::World& world, const Words& words) {
    server::Rules& rules = world.rules;
    const auto rule = lookUp<float*>(pilot,
                                     {{"monsterCount", &rules.monsterCount},
                                      {"monsterHp", &rules.monsterHp},
                                      {"monsterDamage", &rules.monsterDamage},
                                      {"rivals", &rules.rivals},
                                      {"rivalAim", &rules.rivalAim},
                                      {"waitingTime", &rules.waitingTime},
                                      {"gasPace", &rules.gasPace},
                                      {"boardDay", &rules.boardDay}},
                                     words[0]);
    if (rule) **rule = pilot.number(words[1]);
}

void setAccount(Pilot& pilot, server::Player& player, const Words& words) {
    for (const auto& [name, field] : {std::pair{"ore", &player.account.ore},
                                      {"matchTimes", &player.account.matchTimes},
                                      {"boxFragments", &player.account.boxes.silver.fragments},
                                      {"boxCups", &player.account.boxes.gold.fragments},
                                      {"rangeTries", &player.account.range.tries},
                                      {"freeRangeTries", &player.account.range.free}}) {
        if (words[0] != name) continue;
        *field = static_cast<int>(pilot.number(words[1]));
        return;
    }
    Json info = MessageJson::toJson(player.account.info);
    if (!info[words[0]].isNumber()) return pilot.fail("the account has no such number");
    info.set(words[0], static_cast<int64_t>(pilot.number(words[1])));
    player.account.info = MessageJson::fromJson<record::UserInfo>(info);
}

void giveGun(Pilot& pilot, server::Player& player, const Words& words) {
    const int gun = pilot.number(words[0]);
    if (!server::tables().heroes.contains(gun)) return pilot.fail("there is no such gun");
    for (record::UserOwnWeapon& weapon : player.account.info.ownedWeapons) {
        weapon.state = weapon.weaponId == gun;
        weapon.isOwn |= weapon.state;
        if (weapon.state) weapon.level = numberOr(pilot, words, 1, weapon.level);
    }
    player.world.rules.lendsGuns = false;
    player.world.showAnew(player);
}

void giveHero(Pilot& pilot, server::Player& player, const Words& words) {
    const int heroId = pilot.number(words[0]);
    auto& heroes = player.account.info.ownedHeros;
    if (std::none_of(heroes.begin(), heroes.end(), [&](const auto& hero) { return hero.heroId == heroId; }))
        return pilot.fail("there is no such hero");
    for (record::UserOwnHero& hero : heroes) {
        hero.state = hero.heroId == heroId;
        hero.isOwn |= hero.state;
    }
    player.world.showAnew(player);
}

void giveEquip(Pilot& pilot, server::Player& player, const Words& words) {
    const EquipDefinition* kind = server::tables().equips.GetEquip(static_cast<int>(pilot.number(words[0])));
    if (!kind) return pilot.fail("there is no such equipment");
    server::giveEquips(player, {kind->id}, std::min(kind->maxLv, static_cast<int>(numberOr(pilot, words, 1, 0))));
}

void giveShards(Pilot& pilot, server::Player& player, const Words& words) {
    const int gun = pilot.number(words[0]);
    for (record::UserOwnWeapon& weapon : player.account.info.ownedWeapons) {
        if (weapon.weaponId != gun) continue;
        weapon.pieceNum += static_cast<int>(pilot.number(words[1]));
        return player.send(GC_ADD_WEAPONPIECE_ENTITY{gun, weapon.pieceNum});
    }
    pilot.fail("there is no such gun");
}

void sendMail(Pilot& pilot, server::Player& player, const Words& words) {
    std::string fields = words[0];
    std::replace(fields.begin(), fields.end(), '\'', '"');
    const auto json = Json::parse(fields);
    if (!json) return pilot.fail("the mail is not JSON");
    server::writeMail(player, MessageJson::fromJson<record::Mail>(*json));
}

void pay(Pilot& pilot, server::Player& player, const Words& words) {
    require(pilot, server::finishPayment(player, static_cast<int>(pilot.number(words[0]))), "there is no such offer");
}

// Of either generation; null when none is going.
server::Battle* battleOf(const server::Player& player) {
    auto* host = dynamic_cast<server::BattleHost*>(player.world.matches().matchOf(player));
    return host ? &host->battle() : nullptr;
}

template <bool IsPickedUp>
void giveItem(Pilot& pilot, server::Player& player, const Words& words) {
    server::Battle* battle = battleOf(player);
    const int itemId = pilot.number(words[0]);
    if (!battle || !battle->rules().things.contains(itemId)) return pilot.fail("no battle is going, or no such item");
    server::Contender& self = *battle->contender(player.id());
    const int key = battle->place(itemId, self.at(), numberOr(pilot, words, 1, 1));
    if (IsPickedUp) battle->pickUp(self, key);
}

// An enemy who only stands there.
void placeTarget(Pilot& pilot, server::Player& player, const Words& words) {
    server::Battle* battle = battleOf(player);
    Vec2 way;
    if (!battle || std::sscanf(words[0].c_str(), "%f,%f", &way.x, &way.y) != 2)
        return pilot.fail("no battle is going, or that is no place");
    battle->placeTarget(battle->contender(player.id())->at() + way, static_cast<int>(numberOr(pilot, words, 1, 1000)));
}

void throwAtHero(Pilot& pilot, server::Player& player, const Words& words) {
    server::Battle* battle = battleOf(player);
    const int propId = pilot.number(words[0]);
    if (!battle || !battle->rules().prop(propId)) return pilot.fail("no battle is going, or no such thing to throw");
    const server::Contender& self = *battle->contender(player.id());
    server::Contender* thrower = nullptr;
    for (server::Contender& who : battle->contenders()) {
        if (who.team == self.team || !who.stands()) continue;
        if (!thrower || who.at().distanceTo(self.at()) < thrower->at().distanceTo(self.at())) thrower = &who;
    }
    if (!thrower) return pilot.fail("there is no enemy");
    thrower->props[propId] = 1;
    battle->useProp(*thrower, propId, self.at());
}

// A second player, who does only what the road says, but accepts every invitation.
void actAsFriend(Pilot& pilot, server::Player& player, const Words& words) {
    using Deed = std::function<AnyMessage(int64_t playerId, const std::string& text)>;
    static const std::map<std::string, Deed> deeds{
        {"asks", [](int64_t id, auto&) { return CG_ADD_FRIEND{id}; }},
        {"accepts", [](int64_t id, auto&) { return CG_ADD_FRIEND_AGREE{id}; }},
        {"refuses", [](int64_t id, auto&) { return CG_ADD_FRIEND_CANCEL{id}; }},
        {"leaves", [](int64_t id, auto&) { return CG_DELETE_FRIEND{id}; }},
        {"invites",
         [](int64_t id, auto&) {
             return CG_INVITE_PLAYER_MATCH{id, server::PairDungeon};
         }},
        {"starts", [](int64_t, auto&) { return CG_MATCH_MAKING{server::PairDungeon}; }},
        {"battles", [](int64_t, auto&) { return CG_MATCH_MAKING{server::PairBattle}; }},
        {"kicks", [](int64_t id, auto&) { return CG_KICKING_PLAYER{id}; }},
        {"parts", [](int64_t, auto&) { return CG_LEAVE_TEAM_STATE{}; }},
        {"says",
         [](int64_t id, const std::string& text) {
             return CG_MAINMENU_CHAT_MESSAGE{1, id, text};
         }},
    };
    server::GameServer& server = pilot.game().server();
    server::Bot* self = server.botNamed(words[0]);
    if (!self) self = &server.addBot({.name = words[0], .device = "friend-"});
    if (!pilot.waitUntil([&] { return self->userId() != 0; }, Patience)) return pilot.fail("the friend can't log in");
    if (words[1] == "comes") return self->comeToHub(server::Hub::Entrance + Vec2{90, -20});
    if (const auto deed = lookUp(pilot, deeds, words[1]))
        self->caller().send((*deed)(player.id(), words.size() > 2 ? words[2] : ""));
    pilot.wait(0.2f);
}

void hurryGas(Pilot& pilot, server::Player& player, const Words&) {
    server::Battle* battle = battleOf(player);
    battle ? battle->hurryGas() : pilot.fail("no battle is going");
}

void fell(Pilot& pilot, server::Player& player, const Words&) {
    if (server::Battle* battle = battleOf(player)) {
        server::Contender& self = *battle->contender(player.id());
        return battle->hurt(self, self.hp, {});
    }
    server::Run* run = pilot.autopilot().run();
    if (!run) return pilot.fail("no run is going");
    server::Run::Fighter& fighter = *run->fighter(player.id());
    run->hurt(fighter, fighter.hp, 0);
}

void routEnemies(Pilot& pilot, server::Player& player, const Words&) {
    server::Battle* battle = battleOf(player);
    if (!battle) return pilot.fail("no battle is going");
    const int team = battle->contender(player.id())->team;
    for (server::Contender& who : battle->contenders()) {
        if (who.team != team && who.isAlive()) battle->hurt(who, who.hp, {.causeId = player.id(), .weapon = 10003});
    }
}

} // namespace

const std::vector<Pilot::Step>& Pilot::steps() {
    static const std::vector<Step> all{
        {"setting", "NAME VALUE",
         [](Pilot& p, const Words& w) { require(p, Settings::current().set(w[0], w[1]), "there is no such setting"); }},
        {"screen", "WIDTH HEIGHT",
         [](Pilot& p, const Words& w) {
             Director::resize({p.number(w[0]), p.number(w[1])});
         }},
        {"start", "", [](Pilot& p, const Words&) { p.start(); }},
        {"login", "", logIn},
        {"open", "SCREEN", openScreen},
        {"panel", "OPERATION [SECONDS]", operatePanel},

        {"wait", "SECONDS", waitFor},
        {"expect", "WHAT [SECONDS]", expect},
        {"expect part", "PIECE [SECONDS]", expectPart},
        {"expect no", "WHAT [SECONDS]", expectNo},
        {"expect art", "", expectArt},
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
        {"type", "TEXT", [](Pilot& p, const Words& w) { p.type(w[0]); }},
        {"key", "KEYS [SECONDS]", pressKeys},

        {"walk", "PLACE", walk},
        {"shoot", "[miss]", shoot},
        {"fight", "[SECONDS]", fight},
        {"rooms", "COUNT", playRooms},
        {"door", "", takeDoor<Autopilot::Door::Onward>},
        {"door end", "", takeDoor<Autopilot::Door::End>},
        {"jump", "", jumpOff},
        {"loot", "COUNT", lootField},
        {"flee", "", flee},
        {"battle", "[SECONDS]", fightBattle},

        {"server lose", "MESSAGE", onServer<lose>},
        {"server repeat", "MESSAGE", onServer<repeat>},
        {"server delay", "ANSWER SECONDS", onServer<delay>},
        {"server refuse", "REQUEST ANSWER FIELDS", onServer<refuse>},
        {"server silent", "SECONDS", onServer<silence>},
        {"server cut", "LINK", onPlayer<cut>},
        {"server push", "MESSAGE [FIELDS]", onPlayer<push>},
        {"server stop", "", [](Pilot& p, const Words&) { p.game().server().stop(); }},
        {"server start", "", [](Pilot& p, const Words&) { require(p, p.game().server().start(), "it can't listen"); }},
        {"server company", "", onServer<company>},
        {"server rule", "NAME FACTOR", onServer<setRule>},
        {"server account", "FIELD NUMBER", onPlayer<setAccount>},
        {"server gun", "ID [LEVEL]", onPlayer<giveGun>},
        {"server hero", "ID", onPlayer<giveHero>},
        {"server equip", "ID [LEVEL]", onPlayer<giveEquip>},
        {"server shards", "ID NUMBER", onPlayer<giveShards>},
        {"server mail", "FIELDS", onPlayer<sendMail>},
        {"server pay", "OFFER", onPlayer<pay>},
        {"server item", "ID [NUMBER]", onPlayer<giveItem<true>>},
        {"server lay", "ID [NUMBER]", onPlayer<giveItem<false>>},
        {"server target", "DX,DY [HP]", onPlayer<placeTarget>},
        {"server throw", "ID", onPlayer<throwAtHero>},
        {"server friend", "NAME DEED [TEXT]", onPlayer<actAsFriend>},
        {"server gas", "", onPlayer<hurryGas>},
        {"server fell", "", onPlayer<fell>},
        {"server rout", "", onPlayer<routEnemies>},
    };
    return all;
}

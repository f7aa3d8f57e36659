// The steps of a road that disturb, control or supply the local server.
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/chat/ChatMessages.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/friends/FriendsMessages.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "game/esc/EntityManager.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "game/prefab/brawler/growup/BrawlerGrowUp.h"
#include "game/tables/GameData.h"
#include "server/battle/BattleHost.h"
#include "server/dungeon/Run.h"
#include "server/rules/Equipment.h"
#include "server/rules/Hub.h"
#include "server/rules/Mail.h"
#include "server/rules/Matches.h"
#include "server/rules/Payments.h"
#include "tests/pilot/Steps.h"

namespace steps {
namespace {

// Runs the step unless the server is down.
template <void (*Play)(Pilot&, server::World&, const Words&)>
void onServer(Pilot& pilot, const Words& words) {
    if (!pilot.game().server().isRunning()) return pilot.fail("the server is stopped");
    Play(pilot, pilot.game().server().world(), words);
}

// The same, for steps that affect only one of several players.
template <void (*Play)(Pilot&, server::World&, const Words&)>
void onVictim(Pilot& pilot, const Words& words) {
    const server::Player* victim = pilot.game().isAlone() ? nullptr : pilot.game().player();
    server::GameServer& server = pilot.game().server();
    if (server.isRunning()) server.world().switches.victim = victim ? victim->id() : 0;
    onServer<Play>(pilot, words);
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
    server::Switches& switches = world.switches;
    bool& silent = words.size() > 1 && words[1] == "battle" ? switches.battleSilent : switches.silent;
    silent = words[0] != "off";
    if (words[0] == "on" || words[0] == "off") return;
    pilot.wait(pilot.number(words[0]));
    silent = false;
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
                                      {"bagSize", &player.account.bagSize},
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

// The player's battle, of either generation; null if there is none.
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
    server::Run* run = pilot.autopilot().run();
    Vec2 way;
    if ((!battle && !run) || std::sscanf(words[0].c_str(), "%f,%f", &way.x, &way.y) != 2)
        return pilot.fail("no match is going, or that is no place");
    const int hp = numberOr(pilot, words, 1, 1000);
    battle ? battle->placeTarget(battle->contender(player.id())->at() + way, hp)
           : run->placeTarget(run->fighter(player.id())->at + way, hp);
}

// Gives the card on both sides directly, because a reply would make the client go on to the door.
void giveCard(Pilot& pilot, server::Player& player, const Words& words) {
    server::Run* run = pilot.autopilot().run();
    const Entity* hero = EntityManager::GetBrawlerEntity(player.id());
    const GrowData* card = G_Utility::GetGrowData(static_cast<int>(pilot.number(words[0])));
    if (!run || !hero || !card) return pilot.fail("no run is going, or no such card");
    for (int left = numberOr(pilot, words, 1, 1); left > 0; --left) {
        run->fighter(player.id())->grown.push_back({card->id, 0, card->type, card->value});
        hero->Get<component::Brawler>()->data->GrowUp()->Up(card);
    }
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
        {"departs", [](int64_t, auto&) { return CG_LEAVE_ROOM{}; }},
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

const std::vector<Pilot::Step>& ofTheServer() {
    static const std::vector<Pilot::Step> all{
        {"server lose", "MESSAGE", onVictim<lose>},
        {"server repeat", "MESSAGE", onVictim<repeat>},
        {"server delay", "ANSWER SECONDS", onVictim<delay>},
        {"server refuse", "REQUEST ANSWER FIELDS", onVictim<refuse>},
        {"server silent", "SECONDS [battle]", onVictim<silence>},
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
        {"server card", "ID [TIMES]", onPlayer<giveCard>},
        {"server throw", "ID", onPlayer<throwAtHero>},
        {"server friend", "NAME DEED [TEXT]", onPlayer<actAsFriend>},
        {"server gas", "", onPlayer<hurryGas>},
        {"server fell", "", onPlayer<fell>},
        {"server rout", "", onPlayer<routEnemies>},
    };
    return all;
}

} // namespace steps

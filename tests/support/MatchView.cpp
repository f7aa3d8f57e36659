#include "tests/support/MatchView.h"

#include <fmt/ranges.h>

#include "app/layer/map/MapGas.h"
#include "app/layer/map/MapLayer.h"
#include "app/manager/GameManager.h"
#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "app/messages_cn/reconnect/ReconnectMessages.h"
#include "app/model/player/Player.h"
#include "app/model/player/PlayerAttack.h"
#include "app/model/player/PlayerEffects.h"
#include "app/model/player/PlayerGear.h"
#include "app/model/player/PlayerMovement.h"
#include "app/model/player/Weapon.h"
#include "app/prop/ItemNode.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/BattleSingleM.h"
#include "game/battle/BattleStates.h"
#include "game/battle/GunManager.h"
#include "game/battle/items/BattlePropsModule.h"
#include "game/dungeon/GameModule.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Battle.h"
#include "game/esc/components/Carried.h"
#include "game/esc/components/Movement.h"
#include "game/esc/components/Slot.h"
#include "game/esc/elements/BrawlerRecords.h"
#include "game/prefab/brawler/BattleBrawlerPrefab.h"
#include "game/prefab/brawler/BrawlerManager.h"
#include "game/prefab/brawler/data/BrawlerBuff.h"
#include "game/prefab/brawler/data/BrawlerData.h"
#include "server/battle/Arms.h"
#include "server/rules/Matches.h"

using server::Contender;
using Place = Contender::Place;

namespace {

const std::string Absent = "nobody", InAir = "a parachute";

class Comparison {
public:
    template <class Value>
    void hold(std::string_view what, const Value& shown, const Value& kept) {
        if (shown != kept) text += fmt::format("{}: the client shows {}, the server has {}\n", what, shown, kept);
    }
    // A player who walks is shown a little behind his true place.
    void holdPlace(std::string_view what, Vec2 shown, Vec2 kept) {
        constexpr float Near = 250;
        if (shown.distanceTo(kept) <= Near) return;
        text += fmt::format("{}: the client shows it at {:.0f},{:.0f}, the server has it at {:.0f},{:.0f}\n", what,
                            shown.x, shown.y, kept.x, kept.y);
    }

    std::string text;
};

// A player or monster as the server has it.
struct Kept {
    int64_t id;
    std::string name;
    std::string state;
    // Nothing if the client doesn't show a place.
    std::optional<Vec2> at;
};

std::string health(int hp, int stay) {
    if (hp > 0) return fmt::format("{} hit points", hp);
    return stay > 0 ? fmt::format("down with {}", stay) : Absent;
}

// --- A battle of either generation.

// Numbers of things by item id, or item ids by the key of the thing on the ground.
using Things = std::map<int, int>;

std::string stateOf(const Contender& who) {
    if (who.place == Place::Plane) return Absent;
    return who.place == Place::Parachute && who.isAlive() ? InAir : health(who.hp, who.stay);
}

Things thingsOf(const Contender& who) {
    Things things{{who.weapon(), 1}, {server::ItemIds::Bandage, who.bandages}};
    for (const auto& [type, id] : who.gear) things[id] = 1;
    things.insert(who.props.begin(), who.props.end());
    return things;
}

// Names only those that differ.
void holdThings(Comparison& all, const std::string& what, const Things& shown, const Things& kept) {
    const auto lacking = [](const Things& things, const Things& others) {
        Things rest;
        std::ranges::set_difference(things, others, std::inserter(rest, rest.end()));
        std::erase_if(rest, [](const auto& thing) { return thing.second == 0; });
        return rest;
    };
    all.hold(what, lacking(shown, kept), lacking(kept, shown));
}

// The effects by the client's ids; one without such an id isn't shown.
std::set<int> effectsOn(const Contender& who, int (*idOf)(int)) {
    std::set<int> effects;
    for (const Contender::Buff& buff : who.buffs) effects.insert(idOf(buff.id));
    effects.erase(0);
    return effects;
}

// --- The newer battle.

std::string shownState(const BattleGameModule& game, int64_t id) {
    const BattleBrawlerPrefab* figure = game.Brawlers().Get(id);
    if (!figure) return Absent;
    if (game.Brawlers().GetData(id)->IsInAir()) return InAir;
    return health(figure->GetComponent<BattleHp>()->Hp(), figure->GetComponent<BattleStamina>()->Stamina());
}

Things shownThings(const BattleGameModule& game, const BattleBrawlerPrefab& figure) {
    const component::Element* gun = figure.GetComponent<GunManager>()->Primary();
    Things things{{gun ? gun->data.As<element::Gun>()->id : server::Pan, 1}};
    for (const auto& [type, item] : figure.GetComponent<component::EquipItems>()->map) {
        if (type != BattleGameDefined::ItemTypes::Gun) things[item.id] = item.count;
    }
    game.Props().ForEach([&](const auto& prop, int) {
        things[prop->Id()] = prop->Count();
        return false;
    });
    return things;
}

void compareSelf(Comparison& all, const BattleGameModule& game, const BattleBrawlerPrefab& figure,
                 const Contender& self) {
    holdThings(all, "what the hero carries", shownThings(game, figure), thingsOf(self));
    all.hold("the hero can walk", figure.GetComponent<component::Move>()->maxSpeed > 0, self.speed() > 0);
}

void compareField(Comparison& all, const BattleGameModule& game, const server::Battle& battle) {
    Things shown, kept;
    const auto* ground = EntityManager::GetComponent<component::MapItems>();
    if (ground) {
        for (const auto& [key, item] : ground->itemsMap) shown[key] = item.id;
    }
    for (const auto& [key, item] : battle.items()) kept[key] = item.id;
    holdThings(all, "what lies on the field", shown, kept);
    if (battle.gas().step() < 0) return;
    const BattleSingleM::GasStep& gas = game.Single().Step();
    all.holdPlace("the safe circle", gas.curCenter, battle.gas().safe().center);
    all.hold("its radius", static_cast<int>(gas.curRadius), static_cast<int>(battle.gas().safe().radius));
}

bool isOnGround(const BattleGameModule& game, int64_t id) {
    return game.Brawlers().Get(id) && !game.Brawlers().GetData(id)->IsInAir();
}

void comparePeople(Comparison& all, const std::vector<Kept>& people, int alive) {
    const BattleGameModule* game = BattleGameModule::Current();
    if (!game) return all.hold("a battle", false, true);
    for (const Kept& who : people) {
        all.hold(who.name, shownState(*game, who.id), who.state);
        if (who.at && isOnGround(*game, who.id))
            all.holdPlace(who.name, game->Brawlers().Get(who.id)->Point().Get(), *who.at);
    }
    all.hold("the living", game->Brawlers().Left(), alive);
}

std::optional<Vec2> placeOf(const Contender& who) {
    return who.place == Place::Ground ? std::optional(who.at()) : std::nullopt;
}

void compareBattle(Comparison& all, server::Battle& battle, int64_t ownId) {
    std::vector<Kept> people;
    for (const Contender& who : battle.contenders())
        people.push_back({who.id(), who.who.name, stateOf(who), placeOf(who)});
    comparePeople(all, people, std::ranges::count_if(battle.contenders(), &Contender::isAlive));
    const BattleGameModule* game = BattleGameModule::Current();
    if (!game) return;
    for (const Contender& who : battle.contenders()) {
        const BattleBrawlerPrefab* figure = game->Brawlers().Get(who.id());
        if (who.place != Place::Ground || !isOnGround(*game, who.id())) continue;
        std::set<int> effects;
        for (const auto& buff : figure->GetComponent<BattleBuffManager>()->Array()) effects.insert(buff->BuffId());
        all.hold("the effects on " + who.who.name, effects, effectsOn(who, BattleGameDefined::ConverBuffId));
        if (who.id() == ownId) compareSelf(all, *game, *figure, who);
    }
    if (battle.phase() != server::Battle::Phase::Waiting) compareField(all, *game, battle);
}

// --- The older one, and the siege.

std::string shownState(const classic::Player* figure) {
    if (!figure || figure->IsDead()) return Absent;
    return figure->IsDown() ? health(figure->data.hp, 0) : InAir;
}

Things shownThings(const classic::Player& figure) {
    const classic::Weapon* gun = figure.Attack().Gun();
    Things things{{gun ? classic::PlayerAttack::PlainId(gun->Id()) : server::Pan, 1}};
    for (const auto& [kind, item] : figure.Gear().Equips()) things[item.id] = item.number;
    for (const auto& [id, prop] : figure.Gear().Grenades()) things[id] = prop.number;
    return things;
}

// The other effects of the rules are gifts that nobody sees.
int seenEffect(int id) {
    using namespace server::BuffIds;
    const std::set<int> seen{Flashed, Trapped, Shield, Shoes, Cloak, Disguise, Slowed, Poisoned, Burning};
    return seen.contains(id) ? id : 0;
}

void compareSelf(Comparison& all, const classic::Player& figure, const Contender& self) {
    holdThings(all, "what the hero carries", shownThings(figure), thingsOf(self));
    const classic::PlayerEffects& effects = figure.Effects();
    all.hold("the hero can walk", !effects.IsNoMove() && !effects.IsFrozen(), self.speed() > 0);
}

// Only things in view have a picture, and none has one while the player is in the air.
void compareView(Comparison& all, const classic::MapLayer& map, const server::Battle& battle) {
    Things shown, kept;
    for (const auto& node : map.DynamicLayer().children()) {
        const auto* item = dynamic_cast<const classic::ItemNode*>(node.get());
        if (item && map.View().contains(item->MapPoint())) shown[item->Key()] = item->Id();
    }
    for (const auto& [key, item] : battle.items()) {
        if (map.View().contains(item.at)) kept[key] = item.id;
    }
    holdThings(all, "what lies in view", shown, kept);
    if (battle.gas().step() < 0) return;
    const classic::GasCircle* gas = map.Gas();
    all.holdPlace("the safe circle", gas ? gas->safeCenter : Vec2{}, battle.gas().safe().center);
    all.hold("its radius", gas ? static_cast<int>(gas->safeRadius) : 0, static_cast<int>(battle.gas().safe().radius));
}

int countFigures(const classic::MatchRoster::Players& players) {
    return std::ranges::count_if(players, [](const auto& player) { return player.second && !player.second->IsDead(); });
}

void compareClassic(Comparison& all, server::Battle& battle, int64_t ownId) {
    const classic::MapLayer* map = GameManager::getMapLayer();
    if (!map) return all.hold("a match", false, true);
    int alive = 0, figures = 0;
    for (const Contender& who : battle.contenders()) {
        alive += who.isAlive() && !who.who.isMonster;
        figures += stateOf(who) != Absent;
        const classic::Player* figure = GameManager::getPlayer(who.id());
        all.hold(who.who.name, shownState(figure), stateOf(who));
        if (!figure || figure->IsDead() || who.place != Place::Ground) continue;
        all.holdPlace(who.who.name, figure->Movement().CurrPos(), who.at());
        const std::vector<int> effects = figure->Effects().getBuffIds();
        all.hold("the effects on " + who.who.name, {effects.begin(), effects.end()}, effectsOn(who, seenEffect));
        if (who.id() == ownId) compareSelf(all, *figure, who);
    }
    all.hold("the living", GameManager::getAliveNumber(), alive);
    all.hold("the figures", countFigures(GameManager::getPlayers()), figures);
    const classic::Player* followed = GameManager::getDisplayPlayer();
    if (followed && followed->IsDown() && battle.phase() != server::Battle::Phase::Waiting)
        compareView(all, *map, battle);
}

// --- A dungeon.

void compareRoom(Comparison& all, int level, const std::vector<Kept>& figures) {
    const GameModule* game = GameModule::Current();
    if (!game || game->Level() != level) return all.hold("the room", game ? game->Level() : 0, level);
    for (const Kept& who : figures) {
        const BrawlerPrefab* figure = game->Brawlers().Get(who.id);
        all.hold(who.name, figure ? health(figure->Data().Hp(), figure->Data().Durability()) : Absent, who.state);
        if (figure && who.at) all.holdPlace(who.name, figure->Point().Get(), *who.at);
    }
    const auto isThere = [](const Kept& who) { return who.state != Absent; };
    all.hold<size_t>("the figures", game->Brawlers().GetAll().size(), std::ranges::count_if(figures, isThere));
}

void compareRun(Comparison& all, server::Run& run, int64_t ownId) {
    std::vector<Kept> figures;
    for (const server::Run::Fighter& who : run.fighters())
        figures.push_back({who.id(), who.player->account.info.nickName, health(who.hp, who.stay), who.at});
    for (const server::Monster& monster : run.monsters())
        figures.push_back(
            {monster.id, fmt::format("monster {}", monster.id), health(monster.hp, 0), monster.position()});
    compareRoom(all, run.level(), figures);
    const GameModule* game = GameModule::Current();
    const BrawlerPrefab* self = game ? game->Brawlers().Get(ownId) : nullptr;
    if (self && run.fighter(ownId)->hp > 0) all.hold("the hero can walk", self->Data().MoveSpeed() > 0, true);
}

// --- What a server in another process tells.

Kept keptOf(const record::PlayerCombatInfo& who, int heightOfPlane) {
    Kept kept{who.userId, fmt::format("{} ({})", who.nickname, who.userId), health(who.hp, who.stay)};
    if (who.height == 0) kept.at = {who.x, who.y};
    if (who.height > 0 && who.isAlive) kept.state = who.height < heightOfPlane ? InAir : Absent;
    return kept;
}

void compare(Comparison& all, const GC_SYN_PVE_PLAYER& run) {
    std::vector<Kept> figures;
    for (const auto& info : run.playerInfos) figures.push_back(keptOf(info.playerCombatInfo, 0));
    compareRoom(all, run.levelId, figures);
}

void compare(Comparison& all, const GC_SYN_PVP_PLAYER& battle) {
    std::vector<Kept> people;
    for (const auto& info : battle.playerInfos) people.push_back(keptOf(info.playerCombatInfo, battle.maxHeight));
    const auto isAlive = [](const auto& info) { return info.playerCombatInfo.isAlive != 0; };
    comparePeople(all, people, std::ranges::count_if(battle.playerInfos, isAlive));
}

void compare(Comparison& all, const GC_SYN_PLAYER& match) {
    for (const record::PlayerCombatInfo& info : match.playerInfos) {
        const Kept who = keptOf(info, match.maxHeight);
        const classic::Player* figure = GameManager::getPlayer(who.id);
        all.hold(who.name, shownState(figure), who.state);
        if (figure && !figure->IsDead() && figure->IsDown() && who.at)
            all.holdPlace(who.name, figure->Movement().CurrPos(), *who.at);
    }
}

} // namespace

std::string wrongInMatch(const server::Player& player) {
    Comparison all;
    server::Match* match = player.world.matches().matchOf(player);
    if (auto* run = dynamic_cast<server::Run*>(match)) compareRun(all, *run, player.id());
    if (auto* room = dynamic_cast<server::BattleRoom*>(match)) compareBattle(all, room->battle(), player.id());
    if (auto* room = dynamic_cast<server::ClassicRoom*>(match)) compareClassic(all, room->battle(), player.id());
    return all.text;
}

std::string wrongInMatch(const AnyMessage& roster) {
    Comparison all;
    if (const auto* run = roster.as<GC_SYN_PVE_PLAYER>()) {
        compare(all, *run);
    } else if (const auto* battle = roster.as<GC_SYN_PVP_PLAYER>()) {
        compare(all, *battle);
    } else if (const auto* match = roster.as<GC_SYN_PLAYER>()) {
        compare(all, *match);
    } else {
        return "the client is in another room than the server has it in";
    }
    return all.text;
}

// Wearing, strengthening, salvaging and re-rolling equipment. The client predicts some results, such as a new property
// or the yield of a salvage: both sides use the same tables and draws.
#include "server/rules/Equipment.h"

#include "app/messages_cn/barrage/BarrageMessages.h"
#include "app/messages_cn/equip/EquipMessages.h"
#include "app/messages_cn/onekeyclear/OnekeyclearMessages.h"
#include "game/tables/Prices.h"
#include "game/ui/equipment/data/EquipDefined.h"
#include "server/rules/Hub.h"
#include "server/rules/Power.h"
#include "server/rules/Tasks.h"

namespace server {
namespace {

using record::UserOwnEquip;

constexpr int PageSize = 30;
constexpr int LargestBag = 200;
constexpr int CellsForAdvert = 5;
constexpr int GemsForCell = 2;
constexpr int MostAddProps = 3;
// At every third level a piece may gain a property, whose id is the level.
constexpr int PropertyStep = 3;

const EquipSource& source() { return tables().equips; }

const EquipDefinition* kindOf(const UserOwnEquip& equip) { return source().GetEquip(equip.equipId); }

UserOwnEquip* find(Account& account, const std::string& id) {
    const auto found = std::find_if(account.equips.begin(), account.equips.end(),
                                    [&](const UserOwnEquip& equip) { return equip.id == id; });
    return found == account.equips.end() || !kindOf(*found) ? nullptr : &*found;
}

// Random properties, each of another type.
std::vector<const PropertyRecord*> drawProps(Chance& chance, int group, int count) {
    std::vector<const PropertyRecord*> left;
    for (const PropertyRecord& prop : source().GetAddPropsGroup(group)) left.push_back(&prop);
    std::vector<const PropertyRecord*> drawn;
    while (static_cast<int>(drawn.size()) < count && !left.empty()) {
        int weight = 0;
        for (const PropertyRecord* prop : left) weight += prop->weight;
        int ticket = chance.between(1, weight);
        const auto won = std::find_if(left.begin(), left.end(),
                                      [&](const PropertyRecord* prop) { return (ticket -= prop->weight) <= 0; });
        drawn.push_back(*won);
        left.erase(won);
    }
    return drawn;
}

void listEquipment(Player& player, const CG_GET_USER_EQUIP_LIST& request) {
    const Account& account = player.account;
    const int count = account.equips.size();
    GC_GET_USER_EQUIP_LIST page{.gridMax = LargestBag,
                                .gridNum = account.bagSize,
                                .watchAdvs = (LargestBag - account.bagSize) / CellsForAdvert,
                                .soul = account.ore,
                                .totlePage = std::max(1, (count + PageSize - 1) / PageSize),
                                .totleSize = count};
    for (int i = 0; i < count; ++i) {
        if (i / PageSize == request.page) page.userEquip.push_back(account.equips[i]);
    }
    player.send(page);
}

void wear(Player& player, const CG_USER_EQUIP_WEAR& request) {
    Account& account = player.account;
    const int count = account.equips.size();
    UserOwnEquip* chosen = find(account, request.id);
    if (!chosen) return player.send(GC_USER_EQUIP_WEAR{"NotOwned", request.id, "", account.info.force, count});
    std::string replaced;
    for (UserOwnEquip& other : account.equips) {
        if (!other.used || &other == chosen || !kindOf(other)) continue;
        if (kindOf(other)->location != kindOf(*chosen)->location) continue;
        other.used = 0;
        replaced = other.id;
    }
    chosen->used = 1;
    player.send(GC_USER_EQUIP_WEAR{"", request.id, replaced, updateForce(account), count});
}

// --- Strengthening.

// Replaces each property by its successor, if it has one.
void convert(std::vector<int>& ids, const PropertyRecord* (EquipSource::*find)(int) const) {
    for (int& id : ids) {
        const PropertyRecord* prop = (source().*find)(id);
        if (prop && prop->converId) id = prop->converId;
    }
}

void raiseQuality(UserOwnEquip& equip) {
    const EquipDefinition& old = *kindOf(equip);
    const EquipDefinition& next = *source().GetEquip(old.converId);
    for (const std::string& text : std::exchange(equip.addAtt_new, {})) equip.addAtt.push_back(std::atoi(text.c_str()));
    std::vector<PropertyRecord> had;
    for (const int id : equip.addAtt) {
        if (const PropertyRecord* prop = source().GetAddProp(id)) had.push_back(*prop);
    }
    convert(equip.addAtt, &EquipSource::GetAddProp);
    std::set<int> excludedIds(equip.addAtt.begin(), equip.addAtt.end());
    while (static_cast<int>(equip.addAtt.size()) < next.addPropCount) {
        const PropertyRecord* drawn = source().DrawAddProp(next.randomGroup, had, excludedIds, equip.id);
        if (!drawn) break;
        equip.addAtt.push_back(drawn->id);
        excludedIds.insert(drawn->id);
    }
    std::vector<int> base{equip.baseAtt};
    convert(base, &EquipSource::GetBaseProp);
    convert(equip.levelAtt, &EquipSource::GetStrengthProp);
    equip.baseAtt = base.front();
    equip.equipId = next.id;
    equip.level = old.converLv;
}

void raiseLevel(UserOwnEquip& equip) {
    ++equip.level;
    if (equip.level % PropertyStep == 0 && source().GetStrengthProp(equip.level)) equip.levelAtt.push_back(equip.level);
}

void strengthen(Player& player, const CG_STRENG_EQUIP& request) {
    Account& account = player.account;
    record::UserInfo& info = account.info;
    UserOwnEquip* equip = find(account, request.id);
    const auto answer = [&](const char* refusal) {
        player.send(GC_STRENG_EQUIP{refusal, account.ore, toInt(info.gold), info.force,
                                    equip ? *equip : UserOwnEquip{.id = request.id}});
    };
    if (!equip) return answer("NotOwned");
    const EquipDefinition& kind = *kindOf(*equip);
    const bool atTop = equip->level >= kind.maxLv;
    const EquipCost* cost = source().GetCost(kind.cost, equip->level + 1);
    if (!cost || (atTop && !kind.converId)) return answer("enhancementMax");
    if (cost->ore > account.ore) return answer("InsufficientDustTips");
    if (cost->gold > info.gold) return answer("NotEnoughGold");
    account.ore -= static_cast<int>(cost->ore);
    info.gold -= cost->gold;
    atTop ? raiseQuality(*equip) : raiseLevel(*equip);
    updateForce(account);
    noteDeed(player, Deed::Enhance);
    answer("");
}

// An advert pays for a level, but not for a rise in quality.
void strengthenByAdvert(Player& player, const CG_WATCH_ADV_STRENG_EQUIP& request) {
    UserOwnEquip* equip = find(player.account, request.id);
    const bool possible = equip && equip->level < kindOf(*equip)->maxLv;
    if (possible) {
        raiseLevel(*equip);
        noteDeed(player, Deed::Enhance);
    }
    player.send(GC_WATCH_ADV_STRENG_EQUIP{possible ? ""
                                          : equip  ? "enhancementMax"
                                                   : "NotOwned",
                                          updateForce(player.account), equip ? *equip : UserOwnEquip{}});
}

// --- The bag.

void lock(Player& player, const CG_LOCK_EQUIP& request) {
    UserOwnEquip* equip = find(player.account, request.id);
    if (!equip) return player.send(GC_LOCK_EQUIP{"NotOwned", {.id = request.id}});
    equip->lock = request.lock == 1;
    player.send(GC_LOCK_EQUIP{"", *equip});
}

std::string refusalOfSalvage(Account& account, const std::set<std::string>& ids) {
    for (const std::string& id : ids) {
        const UserOwnEquip* equip = find(account, id);
        if (!equip) return "NotOwned";
        if (equip->used) return "EquipIsWorn";
        if (equip->lock) return "EquipIsLocked";
    }
    return "";
}

void salvage(Player& player, const CG_RESOLVE_EQUIP& request) {
    Account& account = player.account;
    const std::set<std::string> ids(request.ids.begin(), request.ids.end());
    const std::string refusal = refusalOfSalvage(account, ids);
    double gold = 0;
    if (refusal.empty()) {
        for (const std::string& id : ids) {
            const UserOwnEquip& equip = *find(account, id);
            const EquipSalvage yield = source().GetSalvage(*kindOf(equip), equip.level);
            account.ore += static_cast<int>(yield.ore);
            gold += yield.gold;
        }
        std::erase_if(account.equips, [&](const UserOwnEquip& equip) { return ids.contains(equip.id); });
        std::erase_if(account.rerolls, [&](const record::StoredReroll& reroll) { return ids.contains(reroll.id); });
    }
    account.info.gold += static_cast<int64_t>(gold);
    const int count = account.equips.size();
    player.send(GC_RESOLVE_EQUIP{.errMsg = refusal,
                                 .soul = account.ore,
                                 .gold = toInt(account.info.gold),
                                 .ids = refusal.empty() ? request.ids : std::vector<std::string>{},
                                 .totlePage = std::max(1, (count + PageSize - 1) / PageSize),
                                 .totleSize = count});
}

template <class Reply>
void openCells(Player& player, int count, const std::string& advId, std::string refusal) {
    Account& account = player.account;
    if (refusal.empty() && account.bagSize >= LargestBag) refusal = "BagIsLargest";
    const int opened = refusal.empty() ? std::min(count, LargestBag - account.bagSize) : 0;
    account.bagSize += opened;
    player.send(Reply{.advId = advId,
                      .errMsg = refusal,
                      .gridMax = LargestBag,
                      .gridNum = account.bagSize,
                      .openGrid = opened,
                      .watchAdvs = (LargestBag - account.bagSize) / CellsForAdvert});
}

void buyCells(Player& player, const CG_GEMS_ADD_GRID& request) {
    int64_t& gems = player.account.info.gems;
    const int wanted = std::atoi(request.gemsnum.c_str()) / GemsForCell;
    const int cells = std::min(wanted, LargestBag - player.account.bagSize);
    const bool payable = cells * GemsForCell <= gems;
    if (wanted > 0 && payable) gems -= cells * GemsForCell;
    openCells<GC_GEMS_ADD_GRID>(player, cells, "", wanted <= 0 ? "InvalidRequest" : payable ? "" : "Insufficientgems");
}

// --- Re-rolling.

std::string textOf(const PropertyRecord& prop, Chance& chance) {
    const double shown = prop.valueType == EquipDefined::ValueTypes::Percentage ? prop.value * 100 : prop.value;
    return fmt::format("{}:{}", prop.id, chance.between(0, std::max(1, static_cast<int>(shown / 3))));
}

void reroll(Player& player, const CG_ONEKEYCLEAREQUIP_INFO& request) {
    Account& account = player.account;
    const int price = request.holddata == 1 ? Prices::KeepingReroll : Prices::Reroll;
    UserOwnEquip* equip = find(account, request.equipId);
    const auto answer = [&](const char* refusal, UserOwnEquip offered) {
        player.send(GC_ONEKEYCLEAREQUIP_INFO{refusal, toInt(account.info.gems), std::move(offered)});
    };
    if (!equip) return answer("NotOwned", {.id = request.equipId});
    const EquipDefinition& kind = *kindOf(*equip);
    if (kind.stage < 2 || kind.quality < EquipDefined::QualityTypes::Purple) return answer("CannotReroll", *equip);
    if (account.info.gems < price) return answer("Insufficientgems", *equip);
    account.info.gems -= price;

    std::erase_if(account.rerolls, [&](const record::StoredReroll& known) { return known.id == equip->id; });
    record::StoredReroll& offer = account.rerolls.emplace_back(record::StoredReroll{.id = equip->id});
    Chance& chance = player.world.chance;
    const int count = request.holddata == 1 ? MostAddProps : chance.between(1, MostAddProps);
    for (const PropertyRecord* prop : drawProps(chance, kind.randomGroup, count))
        offer.addAtt_new.push_back(textOf(*prop, chance));
    UserOwnEquip offered = *equip;
    offered.addAtt_new = offer.addAtt_new;
    answer("", std::move(offered));
}

void saveReroll(Player& player, const CG_ONEKEYCLEAREQUIP_SAVE& request) {
    Account& account = player.account;
    UserOwnEquip* equip = find(account, request.equipId);
    const auto offer = std::find_if(account.rerolls.begin(), account.rerolls.end(),
                                    [&](const record::StoredReroll& known) { return known.id == request.equipId; });
    const bool possible = equip && offer != account.rerolls.end();
    if (possible) {
        equip->addAtt_new = offer->addAtt_new;
        equip->addAtt.clear();
        account.rerolls.erase(offer);
        if (equip->addAtt_new.size() == MostAddProps)
            player.world.hub().announce(player, "steel_equip", account.info.nickName);
    }
    player.send(GC_ONEKEYCLEAREQUIP_SAVE{possible ? "" : "NothingToSave", toInt(account.info.gems),
                                         updateForce(account), equip ? *equip : UserOwnEquip{.id = request.equipId}});
}

UserOwnEquip& add(Account& account, const EquipDefinition& kind, int level, Chance& chance) {
    UserOwnEquip& equip =
        account.equips.emplace_back(UserOwnEquip{.id = fmt::format("{}-{}", account.info.userId, ++account.equipsMade),
                                                 .equipId = kind.id,
                                                 .baseAtt = kind.baseProp});
    for (const PropertyRecord* prop : drawProps(chance, kind.randomGroup, kind.addPropCount))
        equip.addAtt.push_back(prop->id);
    while (equip.level < level) raiseLevel(equip);
    return equip;
}

} // namespace

void giveEquips(Player& player, const std::vector<int>& equipIds, int level) {
    GC_ADD_EQUIP_ENTITY added;
    for (const int equipId : equipIds) {
        const EquipDefinition* kind = source().GetEquip(equipId);
        if (kind) added.userEquips.push_back(add(player.account, *kind, level, player.world.chance));
    }
    if (!added.userEquips.empty()) player.send(added);
}

void dress(Account& account, int dungeon, Chance& chance) {
    std::map<int, const EquipDefinition*> best; // by location
    for (int number = 1; number <= dungeon; ++number) {
        for (const int equipId : tables().dungeons.at(TutorialDungeon + number).awards) {
            if (const EquipDefinition* kind = source().GetEquip(equipId)) best[kind->location] = kind;
        }
    }
    account.equips.clear();
    for (const auto& [location, kind] : best)
        add(account, *kind, std::min(kind->maxLv, chance.between(dungeon, 2 * dungeon)), chance).used = 1;
    updateForce(account);
}

bool canEnhance(const Account& account) {
    return account.equips.empty() || std::ranges::any_of(account.equips, [](const UserOwnEquip& equip) {
               const EquipDefinition& kind = *kindOf(equip);
               return (equip.level < kind.maxLv || kind.converId) && source().GetCost(kind.cost, equip.level + 1);
           });
}

int freeBagCells(const Account& account) {
    const auto worn = std::count_if(account.equips.begin(), account.equips.end(),
                                    [](const UserOwnEquip& equip) { return equip.used == 1; });
    return account.bagSize - static_cast<int>(account.equips.size() - worn);
}

void answerEquipment(World& world) {
    world.on<CG_GET_USER_EQUIP_LIST>(listEquipment);
    world.on<CG_USER_EQUIP_WEAR>(wear);
    world.on<CG_STRENG_EQUIP>(strengthen);
    world.on<CG_WATCH_ADV_STRENG_EQUIP>(strengthenByAdvert);
    world.on<CG_LOCK_EQUIP>(lock);
    world.on<CG_RESOLVE_EQUIP>(salvage);
    world.on<CG_WATCH_ADV_ADD_GRID>([](Player& player, const CG_WATCH_ADV_ADD_GRID& request) {
        openCells<GC_WATCH_ADV_ADD_GRID>(player, CellsForAdvert, request.advId, "");
    });
    world.on<CG_GEMS_ADD_GRID>(buyCells);
    world.on<CG_ONEKEYCLEAREQUIP_INFO>(reroll);
    world.on<CG_ONEKEYCLEAREQUIP_SAVE>(saveReroll);
}

} // namespace server

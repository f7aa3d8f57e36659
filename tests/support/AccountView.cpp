#include "tests/support/AccountView.h"

#include <map>

#include "app/layer/skin/SkinDataManager.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/utility/UserInfo.h"
#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"
#include "game/ui/equipment/data/EquipModule.h"
#include "server/rules/Camp.h"
#include "server/rules/Tables.h"
#include "varogame/Globe.h"

namespace {

// The belongings by name, each with its state. Client and server each fill one, to be compared.
using View = std::map<std::string, std::string>;

template <class... Values>
std::string state(const Values&... values) {
    std::string text;
    ((text += fmt::format("{}{}", text.empty() ? "" : " ", values)), ...);
    return text;
}

std::string listed(const std::set<int>& ids) { return fmt::format("{}", fmt::join(ids, " ")); }

const char* mark(bool isTrue, const char* word) { return isTrue ? word : "-"; }

// A thing may be listed several times, so its numbers are added up.
void addUp(View& view, const std::string& name, int64_t count) {
    std::string& total = view[name];
    total = std::to_string((total.empty() ? 0 : std::stoll(total)) + count);
}

// --- The client's screens.

void viewHeroes(View& view) {
    for (const auto& hero : SkinDataManager::getInstance().getSkinData()) {
        if (hero->RoleId() == SkinItemData::ComingSoon) continue;
        view[fmt::format("dungeon hero {}", hero->RoleId())] =
            state(mark(hero->owned.get(), "owned"), "level", hero->level.get(), "fragments", hero->haveChipNumber.get(),
                  mark(hero->isUsing.get(), "in use"));
    }
    view["dungeon hero in use"] = state(SkinDataManager::getInstance().getUsingHeroId());
}

void viewCamp(View& view) {
    BattleCaDataManager& camp = BattleCaDataManager::getInstance();
    for (const auto& hero : camp.getSkinArray()) {
        if (!hero->isComingSoon() && hero->isOwn.get())
            view[fmt::format("battle hero {}", hero->goodsId)] = mark(hero->isUsing.get(), "in use");
    }
    for (const auto& parachute : camp.getEqupeArray())
        view[fmt::format("parachute {}", parachute->goodsId)] = mark(parachute->isUsing.get(), "in use");
    for (const auto& flag : camp.getFlagArray()) addUp(view, fmt::format("flag {}", flag->goodsId), flag->number.get());
    for (const auto& prop : camp.getGoodsArray())
        addUp(view, fmt::format("prop {}", prop->goodsId), prop->number.get());
    view["flag in use"] = state(camp.getUsingFlagId());
}

void viewDances(View& view) {
    for (const record::UserRoleInfo& hero : DataManager::roleList().roleList) {
        std::set<int> inUse;
        for (const record::RoleAnimation& dance : hero.ownAnimations) {
            if (dance.isUsing) inUse.insert(dance.animation);
        }
        view[fmt::format("dances of {}", hero.itemId)] = listed(inUse);
    }
}

void viewGuns(View& view) {
    for (const auto& [id, gun] : DataManager::weaponTable()) {
        std::set<int> paints;
        for (const WeaponSkinRow& skin : gun->skinList) {
            if (skin.owned) paints.insert(skin.id);
        }
        view[fmt::format("gun {}", id)] = state("level", std::max(0, gun->level), "energy", gun->energy, "look",
                                                gun->equipSkinId, "paints", listed(paints));
    }
}

void viewEquipment(View& view) {
    auto* equipment = Globe::get<EquipModule>();
    if (!equipment) return;
    const auto note = [&](const EquipModule::Equip& piece, const std::string& list) {
        std::set<int> props;
        for (const PropertyRecord& prop : piece->GetAddProps()) props.insert(prop.id);
        for (const PropertyRecord& prop : piece->GetStrengthenProps()) props.insert(prop.id);
        view[list + piece->Uuid()] = state(piece->Id(), "level", piece->Level(), mark(piece->IsUsed(), "worn"),
                                           mark(piece->IsLock(), "locked"), "properties", listed(props));
    };
    for (const auto& piece : equipment->All()) note(piece, "piece ");
    for (const auto& piece : equipment->Wear()) note(piece, "worn piece ");
    view["bag"] = state(equipment->FillCount(), "of", equipment->Capacity());
}

View shownByScreens() {
    View view{{"gold", state(UserInfo::getUserGold())},
              {"gems", state(UserInfo::getUserGem())},
              {"tokens", state(UserInfo::getUserFungible())},
              {"dust", state(UserInfo::getOre())},
              {"potions", state(UserInfo::getMedicine())},
              {"level", state(UserInfo::getLevel(), UserInfo::getExp(), "of", UserInfo::getMaxExp())},
              {"season", state(UserInfo::getSeasonLevel(), UserInfo::getSeasonExp())},
              {"trophies", state(UserInfo::getCups())},
              {"VIP", state(UserInfo::getVipLevel())},
              {"name", UserInfo::getUserName()},
              {"sex", state(UserInfo::sex())},
              {"power", state(UserInfo::Force())}};
    viewHeroes(view);
    viewCamp(view);
    viewDances(view);
    viewGuns(view);
    viewEquipment(view);
    return view;
}

// --- The account.

void keepHeroes(const server::Account& account, View& view) {
    for (const record::UserOwnWeapon& hero : account.info.ownedWeapons) {
        view[fmt::format("dungeon hero {}", hero.weaponId)] = state(
            mark(hero.isOwn, "owned"), "level", hero.level, "fragments", hero.pieceNum, mark(hero.state, "in use"));
    }
    view["dungeon hero in use"] = state(server::weaponOf(account).weaponId);
}

void keepCamp(const server::Account& account, View& view) {
    for (const record::UserOwnHero& hero : account.info.ownedHeros) {
        if (hero.isOwn) view[fmt::format("battle hero {}", hero.heroId)] = mark(hero.state, "in use");
    }
    const record::StoredCamp& camp = account.camp;
    for (const int id : camp.parachutes)
        view[fmt::format("parachute {}", id)] = mark(id == camp.usingParachute, "in use");
    for (const record::UserOwnFlags& flag : camp.flags) addUp(view, fmt::format("flag {}", flag.itemId), flag.count);
    for (const record::UserOwnBagItem& prop : camp.props) addUp(view, fmt::format("prop {}", prop.id), prop.count);
    view["flag in use"] = state(camp.usingFlag);
}

void keepDances(const server::Player& player, View& view) {
    for (const record::UserOwnHero& hero : player.account.info.ownedHeros) {
        const std::vector<int> dances = server::Camp::dancesInUse(player, hero.heroId);
        view[fmt::format("dances of {}", RoleIds + hero.heroId)] = listed({dances.begin(), dances.end()});
    }
}

// The guns as the server reports them. A gun that the account doesn't store yet is as in the table.
void keepGuns(const server::Account& account, View& view) {
    for (const auto& [id, row] : server::tables().weapons) {
        const auto stored = std::ranges::find(account.guns, id, &record::StoredGun::id);
        const record::StoredGun gun =
            stored == account.guns.end() ? record::StoredGun{id, row.level, row.energy, row.equipSkinId} : *stored;
        std::set<int> paints(gun.boughtSkins.begin(), gun.boughtSkins.end());
        for (const WeaponSkinRow& skin : row.skinList) {
            if (skin.owned || (skin.unlockType == WeaponSkinRow::ByLevel && gun.level >= skin.cost))
                paints.insert(skin.id);
        }
        view[fmt::format("gun {}", id)] =
            state("level", std::max(0, gun.level), "energy", gun.energy, "look", gun.skin, "paints", listed(paints));
    }
}

void keepEquipment(const server::Account& account, View& view) {
    int worn = 0;
    for (const record::UserOwnEquip& piece : account.equips) {
        std::set<int> props(piece.levelAtt.begin(), piece.levelAtt.end());
        if (piece.addAtt_new.empty()) props.insert(piece.addAtt.begin(), piece.addAtt.end());
        for (const std::string& refined : piece.addAtt_new) props.insert(std::stoi(refined)); // "id:offset"
        const std::string text = state(piece.equipId, "level", piece.level, mark(piece.used, "worn"),
                                       mark(piece.lock, "locked"), "properties", listed(props));
        view["piece " + piece.id] = text;
        if (piece.used) view["worn piece " + piece.id] = text;
        worn += piece.used;
    }
    view["bag"] = state(account.equips.size() - worn, "of", account.bagSize);
}

View keptByServer(const server::Player& player) {
    const server::Account& account = player.account;
    const record::UserInfo& info = account.info;
    View view{{"gold", state(info.gold)},
              {"gems", state(info.gems)},
              {"tokens", state(info.fungible)},
              {"dust", state(account.ore)},
              {"potions", state(info.relivePot)},
              {"name", info.nickName},
              {"sex", state(int{info.sex})},
              {"power", state(info.force)},
              {"level", state(info.level, info.exp, "of", info.maxExp)},
              {"season", state(account.season.level, account.season.exp)},
              {"trophies", state(info.cups)},
              {"VIP", state(info.vipLevel)}};
    keepHeroes(account, view);
    keepCamp(account, view);
    keepDances(player, view);
    keepGuns(account, view);
    keepEquipment(account, view);
    return view;
}

} // namespace

std::string wrongOnScreen(const server::Player& player) {
    const View shown = shownByScreens();
    View kept = keptByServer(player);
    std::string wrong;
    const auto note = [&](const std::string& name, const std::string& here, const std::string& there) {
        wrong += fmt::format("{}: the screens show \"{}\", the server has \"{}\"\n", name, here, there);
    };
    for (const auto& [name, here] : shown) {
        const auto found = kept.find(name);
        const std::string there = found == kept.end() ? "" : found->second;
        if (here != there) note(name, here, there);
        if (found != kept.end()) kept.erase(found);
    }
    for (const auto& [name, there] : kept) note(name, "", there);
    return wrong;
}

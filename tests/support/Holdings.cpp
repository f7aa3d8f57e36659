#include "tests/support/Holdings.h"

#include <ostream>

#include "app/layer/shop/ShopDefinition.h"
#include "game/Enums.h"
#include "game/ui/shop/ShopDefined.h"
#include "server/rules/Guns.h"
#include "server/rules/Tables.h"

namespace {

constexpr int AnyEnergy = 80002;

bool isCurrency(int itemType) {
    using namespace ShopDefined;
    constexpr int Currencies[] = {
        ItemType::GOLD,        ItemType::GEM,           ItemType::FUNGIBLE,
        ItemType::ORE,         ItemType::EXP,           ShopDefinition::ItemTypes::DoubleBoxPiece,
        ItemTypes::GoldTicket, ItemTypes::SilverTicket, ItemTypes::IntergralTicket};
    return std::ranges::count(Currencies, itemType) > 0;
}

// In the bag, the id alone tells what a thing is.
bool isInBag(int id) { return id > 20000 && (id < 100000 || id > 500000); }

} // namespace

Holdings::Holdings(server::Player& player) {
    using namespace ShopDefined;
    server::Account& account = player.account;
    const record::UserInfo& info = account.info;
    const std::pair<int, int64_t> balances[] = {{ItemType::GOLD, info.gold},
                                                {ItemType::GEM, info.gems},
                                                {ItemType::FUNGIBLE, info.fungible},
                                                {ItemType::ORE, account.ore},
                                                {ShopDefinition::ItemTypes::DoubleBoxPiece, account.boxes.doubles},
                                                {ItemTypes::IntergralTicket, account.range.points},
                                                {ItemTypes::GoldTicket, account.range.gold},
                                                {ItemTypes::SilverTicket, account.range.silver}};
    for (const auto& [itemType, count] : balances) add(itemType, 0, count);
    add(ItemType::ACTIVITY, 80001, account.boxes.silver.fragments);
    add(ItemType::ACTIVITY, 80003, account.boxes.gold.fragments);
    for (const record::StoredItem& item : account.backpack.items) add(0, item.id, item.count);
    for (const record::UserOwnWeapon& gun : info.ownedWeapons) add(ItemType::WEAPONS_PIECE, gun.weaponId, gun.pieceNum);
    for (const record::UserOwnHero& hero : info.ownedHeros) add(ItemType::HERO, hero.heroId, hero.isOwn);
    for (const record::UserOwnFlags& flag : account.camp.flags) add(ItemType::FLAG, flag.itemId, flag.count);
    for (const record::UserOwnBagItem& prop : account.camp.props) add(ItemType::PVP_PROP, prop.id, prop.count);
    for (const int id : account.camp.parachutes) add(ItemType::SKYDIVING, id, 1);
    for (const int id : account.camp.dances) add(ItemTypes::Dance, id, 1);
    for (const record::UserOwnEquip& piece : account.equips) add(ItemType::EQUIP, piece.equipId, 1);
    for (const auto& [id, row] : server::tables().weapons) {
        add(ItemType::WEAPON, id, server::Guns::owns(account, id));
        for (const WeaponSkinRow& paint : row.skinList) {
            const bool isPlain = paint.id == id;
            add(ItemType::WEAPON_SKIN, paint.id, !isPlain && server::Guns::owns(account, paint.id));
        }
    }
    for (const record::StoredGun& gun : account.guns) add(server::Guns::Energy, gun.id, gun.energy);
}

void Holdings::add(int itemType, int id, int64_t count) {
    if (id == AnyEnergy) itemType = server::Guns::Energy;
    // Energy counts together for all guns, and a currency needs no id.
    if (isCurrency(itemType) || itemType == server::Guns::Energy) id = 0;
    if (itemType == ItemType::SKIN) itemType = ItemType::HERO, id -= RoleIds;
    if (isInBag(id)) itemType = 0;
    int64_t& total = _counts[{itemType, id}];
    total += count;
    if (total == 0) _counts.erase({itemType, id});
}

Holdings Holdings::operator-(const Holdings& before) const {
    Holdings gained = *this;
    for (const auto& [thing, count] : before._counts) gained.add(thing.first, thing.second, -count);
    return gained;
}

void PrintTo(const Holdings& holdings, std::ostream* out) {
    for (const auto& [thing, count] : holdings._counts)
        *out << count << " of " << thing.first << ":" << thing.second << "  ";
}

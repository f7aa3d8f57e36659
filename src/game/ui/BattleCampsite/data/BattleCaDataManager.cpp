#include "game/ui/BattleCampsite/data/BattleCaDataManager.h"

#include "app/i18n/i18n.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/scenes/MainScene.h"
#include "app/utility/TextTools.h"
#include "app/utility/UserInfo.h"
#include "engine/Find.h"
#include "engine/Modules.h"
#include "game/ClientConfig.h"
#include "game/Enums.h"
#include "game/tables/DataRow.h"
#include "game/tables/RoleIds.h"
#include "varogame/Globe.h"

namespace {
using Items = BattleCaDataManager::Items;

constexpr int FirstPaidHero = 6;

bool isOffered(int heroId) { return heroId < FirstPaidHero || G_ClientConfig::IsCanPay(); }
bool isListedOnlyWhenOwned(int heroId) { return heroId == 6 || heroId == 7; }

std::string nameOf(int goodsType, int goodsId) {
    switch (goodsType) {
        case ItemType::HERO:
            return i18n::getRoleName(goodsId);
        case ItemType::PVP_PROP:
            return i18n::getBattleItemName(goodsId);
        default:
            return i18n::getFlagName(goodsId);
    }
}

void use(const Items& list, int goodsId) {
    for (const BattleCaItem& item : list) item->isUsing.set(item->goodsId == goodsId);
}

// Null when nothing of the list is in use.
BattleCaItem inUse(const Items& list) {
    const int found = list.findIndex([](const BattleCaItem& item) { return item->isUsing.get(); });
    return found ? list.at(found) : nullptr;
}

// The last one in use, or else the first entry.
BattleCaItem chooseFrom(const Items& list) {
    if (list.isEmpty()) return nullptr;
    BattleCaItem chosen = list.at(1);
    for (const BattleCaItem& item : list) {
        if (item->isUsing.get()) chosen = item;
    }
    for (const BattleCaItem& item : list) item->isSelect.set(item == chosen);
    return chosen;
}
} // namespace

BattleCaDataManager& BattleCaDataManager::getInstance() { return Modules::get<BattleCaDataManager>(); }

BattleCaDataManager::BattleCaDataManager()
    : _heroes(readTable("pvpHero")),
      _parachutes(readTable("pvpParachute")),
      _flags(readTable("pvpFlag")),
      _props(readTable("pvpProp")) {
    for (Items* list : {&_BattleCaSkinData, &_BattleCaEqupe, &_BattleCaFlag, &_BattleCaGoods}) list->eventEnabled();
}

BattleCaDataManager::Table BattleCaDataManager::readTable(std::string_view name) {
    Table table;
    DataRow::ReadAll(name, "goodsId", [&](DataRow& row) {
        Goods goods{.goodsId = row.Int("goodsId"),
                    .goodsType = row.Int("goodsType"),
                    .level = row.Int("level"),
                    .haveAni = row.Int("isHaveAni") == 1,
                    .goodsGet = row.Text("goodsGet", "")};
        if (row.Valid()) table.push_back(std::move(goods));
    });
    return table;
}

const BattleCaDataManager::Goods* BattleCaDataManager::find(const Table& table, int goodsId) {
    return findIn(table, goodsId, &Goods::goodsId);
}

BattleCaItem BattleCaDataManager::getItemData(const Goods& row, int number, bool isUsing, bool isOwn) {
    return std::make_shared<BattleCaItemData>(BattleCaItemData{.goodsType = row.goodsType,
                                                               .goodsId = row.goodsId,
                                                               .level = row.level,
                                                               .name = nameOf(row.goodsType, row.goodsId),
                                                               .haveAni = row.haveAni,
                                                               .number = number,
                                                               .isUsing = isUsing,
                                                               .isOwn = isOwn});
}

void BattleCaDataManager::initData() {
    for (Items* list : {&_BattleCaSkinData, &_BattleCaEqupe, &_BattleCaFlag, &_BattleCaGoods}) list->clear();
    _ViewMode = ViewMode::BattleCaSkin;
    _unansweredWears = 0;
    _hasPackage = false;
}

void BattleCaDataManager::initHeroSkinData(const std::vector<record::UserOwnHero>& ownedHeros) {
    for (const record::UserOwnHero& hero : ownedHeros) {
        const Goods* row = find(_heroes, hero.heroId);
        const bool isOwn = hero.isOwn == 1;
        if (!row || !isOffered(hero.heroId) || (!isOwn && isListedOnlyWhenOwned(hero.heroId))) continue;
        _BattleCaSkinData.push(getItemData(*row, 1, hero.state == 1, isOwn));
        if (hero.state != 1) continue;
        _usingHeroId = hero.heroId;
        UserInfo::setHeroId(hero.heroId);
    }
    constexpr int ComingSoon = BattleCaItemData::ComingSoon;
    _BattleCaSkinData.push(std::make_shared<BattleCaItemData>(BattleCaItemData{
        .goodsType = ComingSoon, .goodsId = ComingSoon, .level = 5, .name = i18n::text("comingsoon"), .isOwn = true}));
    skinDataSort();
}

void BattleCaDataManager::renewHeroes(const std::vector<record::UserOwnHero>& owned) {
    for (const record::UserOwnHero& hero : owned) {
        if (hero.isOwn == 1) addHero(hero.heroId);
    }
}

void BattleCaDataManager::initPackage(const GC_GET_USER_PACKAGE& package) {
    // All earlier choices have been answered by now, perhaps while the camp was closed.
    _unansweredWears = 0;
    _hasPackage = true;
    initPropData(package.ownItems);
    initFlagData(package.ownFlags, package.usingFlag);
    initEqupeSkinData(package.ownParachutes, package.usingParachute);
}

void BattleCaDataManager::initEqupeSkinData(const std::vector<record::UserOwnParachutes>& ownParachutes,
                                            int usingParachute) {
    Items told;
    for (const record::UserOwnParachutes& owned : ownParachutes) {
        const Goods* row = owned.isOwned == 1 ? find(_parachutes, owned.itemId) : nullptr;
        if (row) told.push(getItemData(*row, 1, owned.itemId == usingParachute));
    }
    renew(_BattleCaEqupe, told);
    _usingEquipId = usingParachute;
    EqupeDataSort();
}

void BattleCaDataManager::initFlagData(const std::vector<record::UserOwnFlags>& ownFlags, int usingFlag) {
    Items told;
    for (const record::UserOwnFlags& owned : ownFlags) {
        if (const Goods* row = find(_flags, owned.itemId))
            appendStacks(told, *row, owned.count, owned.itemId == usingFlag);
    }
    renew(_BattleCaFlag, told);
    _usingFlagId = usingFlag;
    FlagDataSort();
}

void BattleCaDataManager::initPropData(const std::vector<record::UserOwnBagItem>& ownItems) {
    Items told;
    for (const Goods& row : _props) {
        for (const record::UserOwnBagItem& owned : ownItems) {
            if (owned.id == row.goodsId) appendStacks(told, row, owned.count, false);
        }
    }
    renew(_BattleCaGoods, told);
}

// Keeps the known records, which the camp may be showing.
void BattleCaDataManager::renew(Items& list, const Items& told) {
    std::vector<BattleCaItem> before = list.items(), now;
    for (const BattleCaItem& item : told) {
        const auto known = std::ranges::find(before, item->goodsId, [](const auto& old) { return old->goodsId; });
        if (known == before.end()) {
            now.push_back(item);
            continue;
        }
        (*known)->number.set(item->number.get());
        (*known)->isUsing.set(item->isUsing.get());
        now.push_back(*known);
        before.erase(known);
    }
    if (!std::ranges::is_permutation(now, list)) list.assign(std::move(now));
}

void BattleCaDataManager::appendStacks(Items& list, const Goods& row, int64_t count, bool isUsing) {
    for (; count > 0; count -= MAXITEMNUMBER)
        list.push(getItemData(row, static_cast<int>(std::min<int64_t>(count, MAXITEMNUMBER)), isUsing));
}

void BattleCaDataManager::addToStacks(Items& list, const Goods& row, int count) {
    const int open = list.findIndex(
        [&](const BattleCaItem& item) { return item->goodsId == row.goodsId && item->number.get() < MAXITEMNUMBER; });
    const bool isUsing = row.goodsId == _usingFlagId;
    if (!open) return appendStacks(list, row, count, isUsing);
    const BattleCaItem stack = list.at(open);
    int64_t total = int64_t{stack->number.get()} + count;
    for (; total > MAXITEMNUMBER; total -= MAXITEMNUMBER) appendStacks(list, row, MAXITEMNUMBER, isUsing);
    stack->number.set(static_cast<int>(total));
}

void BattleCaDataManager::AddItem(int itemType, int id, int count) {
    if (count <= 0) return;
    switch (itemType) {
        case ItemType::FLAG:
            if (const Goods* row = find(_flags, id)) addToStacks(_BattleCaFlag, *row, count);
            return FlagDataSort();
        case ItemType::PVP_PROP:
            if (const Goods* row = find(_props, id)) addToStacks(_BattleCaGoods, *row, count);
            return;
        case ItemType::SKYDIVING:
            return addParachute(id);
        case ItemType::SKIN:
        case ItemType::HERO:
            return addHero(id % RoleIds); // both types use the role's id: 100005 is hero 5
    }
}

void BattleCaDataManager::addHero(int heroId) {
    const int listed = _BattleCaSkinData.findIndex([&](const BattleCaItem& hero) { return hero->goodsId == heroId; });
    if (listed && _BattleCaSkinData.at(listed)->isOwn.get()) return;
    if (listed) {
        _BattleCaSkinData.at(listed)->isOwn.set(true);
    } else if (const Goods* row = find(_heroes, heroId); row && isOffered(heroId)) {
        _BattleCaSkinData.push(getItemData(*row, 1, false, true));
    }
    skinDataSort();
}

void BattleCaDataManager::addParachute(int id) {
    const Goods* row = find(_parachutes, id);
    const bool isListed = _BattleCaEqupe.findIndex([&](const BattleCaItem& owned) { return owned->goodsId == id; });
    if (!row || isListed) return;
    _BattleCaEqupe.push(getItemData(*row, 1, false));
    EqupeDataSort();
}

void BattleCaDataManager::skinDataSort() {
    _BattleCaSkinData.sort([](const BattleCaItem& a, const BattleCaItem& b) {
        const auto order = [](const BattleCaItem& hero) {
            return std::tuple(!hero->isComingSoon(), hero->isOwn.get(), hero->level, hero->goodsId);
        };
        return order(a) > order(b);
    });
}

void BattleCaDataManager::EqupeDataSort() {
    _BattleCaEqupe.sort([](const BattleCaItem& a, const BattleCaItem& b) {
        return std::tuple(a->level, a->goodsId) > std::tuple(b->level, b->goodsId);
    });
}

void BattleCaDataManager::FlagDataSort() {
    _BattleCaFlag.sort([](const BattleCaItem& a, const BattleCaItem& b) {
        return std::tuple(a->level, a->number.get(), a->goodsId) > std::tuple(b->level, b->number.get(), b->goodsId);
    });
}

void BattleCaDataManager::SetUserHero(int heroId) {
    _usingHeroId = heroId;
    use(_BattleCaSkinData, heroId);
}

void BattleCaDataManager::SetUserEquip(int parachuteId) {
    _usingEquipId = parachuteId;
    use(_BattleCaEqupe, parachuteId);
}

void BattleCaDataManager::SetUserFlag(int flagId) {
    _usingFlagId = flagId;
    use(_BattleCaFlag, flagId);
}

BattleCaItem BattleCaDataManager::getUsingHeroSkin() const { return inUse(_BattleCaSkinData); }

void BattleCaDataManager::Wear(const BattleCaItemData& item) {
    item.goodsType == ItemType::FLAG ? SetUserFlag(item.goodsId) : SetUserEquip(item.goodsId);
    ++_unansweredWears;
    _lastWear = item.goodsId;
    const CG_WEAR_NEW_EQUIPMENTS choice{.newequipment = item.goodsId, .equipType = static_cast<int8_t>(item.goodsType)};
    NetworkManager::sendAsyncMessage(fmt::format("choice of {}", item.goodsType),
                                     [choice] { SendCG_WEAR_NEW_EQUIPMENTS(choice); });
}

bool BattleCaDataManager::OnWorn(const GC_WEAR_NEW_EQUIPMENTS& reply) {
    // Only the reply to the last choice counts: the player may have chosen anew meanwhile.
    if (_unansweredWears > 0 && --_unansweredWears > 0) return true;
    const bool isFlag = reply.equipType == ItemType::FLAG;
    isFlag ? SetUserFlag(reply.newequipment) : SetUserEquip(reply.newequipment);
    if (reply.newequipment == _lastWear) return true;
    const BattleCaItem selected = _selectItemData.get();
    if (selected && selected->goodsType == reply.equipType)
        setSelectItemData(inUse(isFlag ? _BattleCaFlag : _BattleCaEqupe));
    return false;
}

void BattleCaDataManager::setSelectItemDataByIndex() {
    switch (_ViewMode) {
        case ViewMode::BattleCaSkin:
            return setSelectItemData(chooseFrom(_BattleCaSkinData));
        case ViewMode::BattleCaEqupe:
            return setSelectItemData(chooseFrom(_BattleCaEqupe));
        case ViewMode::BattleCaGoods:
            if (_BattleCaFlag.isEmpty())
                return setSelectItemData(_BattleCaGoods.isEmpty() ? nullptr : _BattleCaGoods.at(1));
            const BattleCaItem flag = chooseFrom(_BattleCaFlag);
            Wear(*flag);
            setSelectItemData(flag);
    }
}

std::string BattleCaDataManager::getGoodsAccess(int heroId) const {
    const Goods* row = find(_heroes, heroId);
    if (!row || row->goodsGet.empty()) return "";
    std::string ways;
    for (const std::string& way : splitAll(row->goodsGet, ',')) {
        // The wheel and the shooting range are in the hub, which the first generation's lobby lacks.
        if (Globe::get<classic::MainScene>() && (way == "1" || way == "6")) continue;
        if (!ways.empty()) ways += '/';
        ways += i18n::text("getway" + way);
    }
    return ways;
}

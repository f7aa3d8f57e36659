#include "app/layer/shop/data/ShopDataManager.h"

#include <cmath>

#include "app/events/LinkEvents.h"
#include "app/events/ShopEvents.h"
#include "app/manager/EventManager.h"
#include "app/manager/data/ConfigTables.h"
#include "app/manager/data/DataTables.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "game/Enums.h"

namespace {
namespace Types = ShopDefinition::ItemTypes;
using ShopDefinition::Titles::FirstPackages;

constexpr int GoldPicture = 30303;

ShopItemRow offerOf(const record::ShopItemMsg& offer, const ShopDefinition::Title& title) {
    return {.id = offer.itemId,
            .shopId = offer.id,
            .itemForId = offer.itemForId,
            .count = offer.itemNum,
            .originalPrice = offer.costPrice,
            .price = offer.disPrice,
            .priceType = static_cast<PriceType>(static_cast<int>(offer.costType)),
            .bought = offer.bought,
            .limitBought = offer.limitBought,
            .itemType = offer.itemType,
            .owned = offer.own == 1,
            .orderNum = offer.orderNum,
            .pageType = offer.pageType,
            .independent = title.independent};
}

std::vector<const record::ShopItemMsg*> offersOf(const record::UserShop& page) {
    std::vector<const record::ShopItemMsg*> offers;
    for (const record::SubPageMsg& subpage : page.subpages) {
        for (const record::ShopItemMsg& offer : subpage.shopItems) offers.push_back(&offer);
    }
    return offers;
}

ShopMassiveRow sectionOf(const record::UserShop& page, const ShopDefinition::Title& title) {
    ShopMassiveRow section{.title = &title, .pageType = page.pageType, .sort = page.sort};
    int64_t soonest = 0;
    for (const record::ShopItemMsg* offer : offersOf(page)) {
        section.list.push_back(offerOf(*offer, title));
        if (offer->cdTime > 0 && (soonest == 0 || offer->cdTime < soonest)) soonest = offer->cdTime;
        if (title.number == ShopDefinition::Titles::Deals && offer->costPrice == 0 && offer->bought == 0)
            section.isNew = true;
    }
    section.cutDown = static_cast<int>(soonest / 1000);
    std::ranges::stable_sort(section.list, {}, &ShopItemRow::orderNum);
    return section;
}

template <class Change>
void changeOffers(const BindArray<ShopDataManager::Section>& column, Change change) {
    for (const ShopDataManager::Section& section : column) {
        for (const ShopMassiveData::Item& item : section->getShopDataList()) change(*section, *item);
    }
}

void fillColumn(BindArray<ShopDataManager::Section>& column, const std::vector<ShopMassiveRow>& rows) {
    std::vector<ShopDataManager::Section> sections;
    for (const ShopMassiveRow& row : rows) sections.push_back(std::make_shared<ShopMassiveData>(row));
    column.assign(std::move(sections));
}
} // namespace

ShopDataManager& ShopDataManager::getInstance() { return Modules::get<ShopDataManager>(); }

ShopDataManager::ShopDataManager() {
    _leftData.eventEnabled();
    _rightData.eventEnabled();
    using EventManager::addEventListener;
    _events +=
        addEventListener<UPDATE_SHOP_ITEM>([this](const UPDATE_SHOP_ITEM& event) { updateShopItemData(*event.data); });
    _events += addEventListener<ASK_ANEW>([this] {
        if (!_leftData.isEmpty() || !_rightData.isEmpty()) SendCG_GET_SHOPPING_ITEMS();
    });
    _events += addEventListener<GC_SHOPPING_ITEMS>([this](const GC_SHOPPING_ITEMS& list) {
        for (const record::UserShop& page : list.sales) {
            for (const record::ShopItemMsg* offer : offersOf(page)) renew(*offer);
        }
    });
}

ShopDataManager::Columns ShopDataManager::formatData(const GC_SHOPPING_ITEMS* shopList) {
    Columns columns;
    if (!shopList) return columns;
    for (const record::UserShop& page : shopList->sales) {
        if (page.pageType < 0) continue;
        const ShopDefinition::Title* title = ShopDefinition::titleData(page.pageType);
        if (!title) {
            logError("[ShopDataManager] no section for the page {}", page.pageType);
            continue;
        }
        ShopMassiveRow section = sectionOf(page, *title);
        if (ShopMassiveData(section).IsOver()) continue;
        const bool goesLeft = title->number >= FirstPackages && columns.leftData.empty();
        (goesLeft ? columns.leftData : columns.rightData).push_back(std::move(section));
    }
    std::ranges::stable_sort(columns.rightData, {}, &ShopMassiveRow::sort);
    return columns;
}

void ShopDataManager::initData(const Columns& data) {
    fillColumn(_leftData, data.leftData);
    fillColumn(_rightData, data.rightData);
}

void ShopDataManager::updateShopItemData(const GC_BUY_ITEM& reply) {
    const record::ShopItemMsg& offer = reply.item;
    DataManager::setShopItemBought(offer.pageType, offer.id, offer.bought);
    for (const Section& section : _rightData) {
        if (section->Source().pageType == offer.pageType && offer.bought != 0) section->isNew.set(false);
    }
    renew(offer);
}

void ShopDataManager::renew(const record::ShopItemMsg& offer) {
    for (const auto* column : {&_leftData, &_rightData}) {
        changeOffers(*column, [&](const ShopMassiveData& section, ShopItemData& item) {
            if (section.Source().pageType != offer.pageType || item.Info().shopId != offer.id) return;
            item.bought.set(offer.bought);
            item.owned.set(offer.own == 1);
        });
    }
}

void ShopDataManager::updateShopDataCutDownTime(float dt) {
    for (const auto* column : {&_leftData, &_rightData}) {
        for (const Section& section : *column) {
            if (section->cutDown.get() <= 0) continue;
            section->cutDown.set(static_cast<int>(std::lround(static_cast<float>(section->cutDown.get()) - dt)));
            if (section->cutDown.get() > 0) continue;
            section->visible.set(false);
            SendCG_GET_SHOPPING_ITEMS();
        }
    }
}

void ShopDataManager::own(int itemType, int id) {
    for (const auto* column : {&_leftData, &_rightData}) {
        changeOffers(*column, [&](const ShopMassiveData&, ShopItemData& item) {
            if (item.Info().itemType == itemType && item.Info().id == id) item.owned.set(true);
        });
    }
}

bool ShopDataManager::CheckPackage(const ShopMassiveData& section) {
    return std::ranges::any_of(section.Source().list,
                               [](const ShopItemRow& item) { return item.itemType == Types::Package; });
}

std::vector<ShopItemRow> ShopDataManager::ParsePackage(int salesId) {
    std::vector<ShopItemRow> contents;
    const auto* packages = DataManager::getSalePackagesConfig();
    if (!packages) return contents;
    for (const SalePackageRow& row : *packages) {
        if (row.salesId == salesId) contents.push_back(CreateItem(row));
    }
    return contents;
}

std::vector<ShopItemRow> ShopDataManager::ParsePackage(const ShopMassiveData& section) {
    const auto& offers = section.Source().list;
    return offers.empty() ? std::vector<ShopItemRow>{} : ParsePackage(offers[0].id);
}

ShopItemRow ShopDataManager::CreateItem(const SalePackageRow& row) {
    return {.id = row.item.itemType == ItemType::GOLD ? GoldPicture : row.item.itemId,
            .shopId = row.id,
            .count = row.item.itemCount,
            .price = 1,
            .itemType = row.item.itemType};
}

BindArray<ShopMassiveData::Item> ShopDataManager::CreatePackageItemData(const std::vector<ShopItemRow>& records) {
    BindArray<ShopMassiveData::Item> items;
    for (const ShopItemRow& row : records) items.push(std::make_shared<ShopItemData>(row));
    return items;
}

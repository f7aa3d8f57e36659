#include "app/layer/main/sales/SalesPackagesModule.h"

#include "app/belongings/Belongings.h"
#include "app/events/LinkEvents.h"
#include "app/events/ShopEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/layer/main/sales/SalesPackagesLayers.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/utility/AskServer.h"
#include "app/utility/UserInfo.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Find.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Scheduler.h"
#include "game/debug/Fixtures.h"
#include "game/ui/dialog/RewardDialog.h"

namespace {
using SalesPackagesDefine::PrizeTypes;

constexpr int SalesBoxType = 11;

template <class Message>
std::optional<Message> readFixture(const std::string& file) {
    if (!Files::exists(file)) return std::nullopt;
    return MessageJson::fromJson<Message>(Json::readFile(file).value_or(Json()));
}
} // namespace

// --- A package.

void SalesPackages::renew(const record::SalesPackage& source) {
    _data = source;
    _endTime = static_cast<double>(Clock::nowSeconds()) + source.remainTime * 0.001;
}

void SalesPackages::reset() {
    _tempTime = 0;
    _items.clear();
    _rest = Signal<const Rest&>();
}

void SalesPackages::update() {
    const int64_t now = Clock::nowSeconds();
    if (_endTime <= static_cast<double>(now)) return toEnd();
    if (now - _tempTime >= 1) updateTime(now);
}

void SalesPackages::updateTime(int64_t now) {
    _tempTime = now;
    _rest.emit(timediff(static_cast<int64_t>(_endTime), now));
}

void SalesPackages::toEnd() {
    _rest.emit(std::nullopt);
    if (_endCallFunc) _endCallFunc(getId());
}

std::string SalesPackages::converToLong(const TimeDifference& time) {
    return fmt::format("{:02}:{:02}:{:02}", time.day * 24 + time.hour, time.min, time.sec);
}

std::string SalesPackages::converToShort(const TimeDifference& time) {
    const std::pair<int, const char*> units[] = {
        {time.month * 30 + time.day, "day"}, {time.hour, "hour"}, {time.min, "minute"}, {time.sec, "second"}};
    for (const auto& [count, unit] : units) {
        if (count > 0) return std::to_string(count) + i18n::text(unit);
    }
    return {};
}

void SalesPackages::open() {
    SendCG_SALES_PACKAGE_INFO({getId()});
    if (!GetSalesPackagesInstance().isDebug()) return;
    const auto fixture = readFixture<GC_SALES_PACKAGE_INFO>(fmt::format("weapon/SALES_PACKAGES_INFO{}.json", getId()));
    if (fixture) receiveInfo(*fixture);
}

void SalesPackages::receiveInfo(const GC_SALES_PACKAGE_INFO& data) {
    _items.clear();
    for (const record::BoxItem& item : data.items)
        _items.push_back({item, SalesPackagesDefine::getItemInfo(getId(), item.id)});
    openSalesPackage(shared_from_this());
}

const SalesPackages::Item* SalesPackages::getItemById(int id) const { return findIn(_items, id, &Item::id); }

bool SalesPackages::isOwned() const {
    return std::ranges::any_of(_items, [](const Item& item) { return item.owned == 1; });
}

std::vector<const SalesPackagesDefine::ItemInfo*> SalesPackages::checkOwnItems() const {
    std::vector<const SalesPackagesDefine::ItemInfo*> owned;
    for (const Item& item : _items) {
        if (item.owned == 1 && item.info && item.info->type != PrizeTypes::Gold) owned.push_back(item.info);
    }
    return owned;
}

void SalesPackages::buy(Weak<Control> button) {
    const CG_BUY_SALES_PACKAGE request{.salesId = getId(), .confirm = 1};
    // The manager handles the reply, even a late one.
    if (!askServer<GC_BUY_SALES_PACKAGE>(request, [] {}, {.control = button})) return;
    GetSalesPackagesInstance().awaitPurchase(shared_from_this());
    if (!GetSalesPackagesInstance().isDebug()) return;
    EventManager::dispatchEvent(GC_BUY_SALES_PACKAGE{.salesId = getId(),
                                                     .curGold = static_cast<int>(UserInfo::getUserGold()),
                                                     .curGems = static_cast<int>(UserInfo::getUserGem()),
                                                     .curFungible = static_cast<int>(UserInfo::getUserFungible())});
}

void SalesPackages::sendGetRewardItems() const {
    GC_GET_REWARD reward{.success = 1,
                         .boxType = SalesBoxType,
                         .boxId = 1,
                         .currentGold = UserInfo::getUserGold(),
                         .currentGems = UserInfo::getUserGem(),
                         .currentFungible = UserInfo::getUserFungible()};
    for (const Item& item : _items)
        reward.rewards.push_back({.id = item.id, .itemType = item.itemType, .count = item.count});
    EventManager::dispatchEvent(SHOW_REWARD{&reward});
}

// --- The manager.

SalesPackagesManager::SalesPackagesManager() {
    using EventManager::addEventListener;
    _listeners += addEventListener<GC_SALES_PACKAGES>(this, &SalesPackagesManager::receivePackages);
    _listeners += addEventListener<GC_BUY_SALES_PACKAGE>(this, &SalesPackagesManager::receiveBuy);
    _listeners += addEventListener<GC_SALES_PACKAGE_INFO>(this, &SalesPackagesManager::receiveInfo);
    _listeners += addEventListener<ASK_ANEW>([this] {
        if (_isAsked) SendCG_SALES_PACKAGES({});
    });
}

void SalesPackagesManager::debugCreate() {
    SalesPackagesManager& manager = GetSalesPackagesInstance();
    if (!std::exchange(manager._isDebug, true)) {
        manager._listeners += EventManager::addEventListener<SHOW_REWARD>(
            [&manager](const SHOW_REWARD& event) { manager.receiveGetReward(*event.reward); });
    }
    if (const auto fixture = Fixtures::get<GC_SALES_PACKAGES>("weapon/SALES_PACKAGES.json"))
        manager.receivePackages(*fixture);
}

void SalesPackagesManager::updatePackages() {
    _list.clear();
    _isAsked = true;
    SendCG_SALES_PACKAGES({});
}

void SalesPackagesManager::receivePackages(const GC_SALES_PACKAGES& data) {
    const List before = std::exchange(_list, {});
    for (const record::SalesPackage& source : data.packages) {
        const auto known = std::ranges::find(before, source.id, &SalesPackages::getId);
        const auto package = known == before.end() ? std::make_shared<SalesPackages>() : *known;
        package->renew(source);
        package->registerEndCallFunc([this](int id) { removePackageById(id); });
        _list.push_back(package);
    }
    // These packages are over, or were bought by a request whose reply got lost. Their screens close.
    for (const auto& package : before) {
        if (std::ranges::find(_list, package) == _list.end()) package->toEnd();
    }
    if (!_list.empty() && !_scheduler.connected()) _scheduler = Scheduler::everyFrame([this](float) { update(); });
    EventManager::dispatchEvent(ADD_SALES_PACKAGES_BUTTON{});
}

// Works on a copy, because packages leave the list when they end.
void SalesPackagesManager::update() {
    const List packages = _list;
    for (const auto& package : packages) package->update();
}

void SalesPackagesManager::removePackageById(int id) {
    const auto found = std::ranges::find(_list, id, &SalesPackages::getId);
    if (found == _list.end()) return;
    const auto package = *found;
    _list.erase(found);
    package->reset();
}

void SalesPackagesManager::reset() {
    _scheduler.disconnect();
    _list.clear();
}

std::shared_ptr<SalesPackages> SalesPackagesManager::getPackagesById(int id) const {
    const auto found = std::ranges::find(_list, id, &SalesPackages::getId);
    if (found != _list.end()) return *found;
    logError("not found packages by id: {}", id);
    return nullptr;
}

void SalesPackagesManager::receiveInfo(const GC_SALES_PACKAGE_INFO& data) {
    if (const auto package = getPackagesById(data.salesId)) package->receiveInfo(data);
}

void SalesPackagesManager::receiveBuy(const GC_BUY_SALES_PACKAGE& data) {
    if (data.code != 0) return logError("购买失败 code: {}", data.code);
    const auto awaited = std::exchange(_awaited, nullptr);
    const auto package = awaited && awaited->getId() == data.salesId ? awaited : getPackagesById(data.salesId);
    Belongings::bookReply(data.Name,
                          package ? Belongings::gainsOf(package->getItems()) : std::vector<Belongings::Gain>{},
                          {.gold = data.curGold, .gems = data.curGems, .tokens = data.curFungible});
    if (!package) return;
    package->sendGetRewardItems();
    package->toEnd();
}

// For the developers' lobby, where nothing else shows the purchase.
void SalesPackagesManager::receiveGetReward(const GC_GET_REWARD& data) {
    data.success == 0 ? Toast::show(LocalText(data.msg)) : showRewards(rewardEntries(data.rewards));
}

SalesPackagesManager& GetSalesPackagesInstance() { return Modules::get<SalesPackagesManager>(); }

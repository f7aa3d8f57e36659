// The sales packages: bundles that the server sells for gems for a limited time. The manager keeps the packages on
// offer and their countdowns, opens a package's screen when its contents come, and applies purchases.
//
//     GetSalesPackagesInstance().updatePackages();                       // ADD_SALES_PACKAGES_BUTTON follows
//     for (const auto& package : GetSalesPackagesInstance().getPackages()) {
//         addChild(SalesPackagesButton::create(package));
//     }
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/layer/main/sales/SalesPackagesDefine.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/TimeTexts.h"
#include "engine/Signal.h"
#include "engine/Weak.h"

class Control;
struct GC_GET_REWARD;

class SalesPackages : public std::enable_shared_from_this<SalesPackages> {
public:
    struct Item : record::BoxItem {
        const SalesPackagesDefine::ItemInfo* info = nullptr; // null for an item that the client doesn't know
    };
    // The time left; empty once the package is over.
    using Rest = std::optional<TimeDifference>;

    // Takes the price and the time from the server's record.
    void renew(const record::SalesPackage& source);
    // Drops the listeners and the contents.
    void reset();
    void registerEndCallFunc(std::function<void(int id)> func) { _endCallFunc = std::move(func); }
    // Called once a second.
    Connection registerTimeUpdateFunc(std::function<void(const Rest&)> func) { return _rest.connect(std::move(func)); }
    void update();
    // Calls every listener at once, as a new listener needs it.
    void updateTime(int64_t now);
    void toEnd();
    // "53:07:09", and the largest unit alone, such as "2d".
    static std::string converToLong(const TimeDifference& time);
    static std::string converToShort(const TimeDifference& time);

    // Requests the contents; when they come, the package's screen opens.
    void open();
    void receiveInfo(const GC_SALES_PACKAGE_INFO& data);

    int getId() const { return _data.id; }
    int getPrice() const { return _data.price; }
    const std::vector<Item>& getItems() const { return _items; }
    const Item* getItemById(int id) const;
    bool isOwned() const;
    // The contents that the player already owns, except gold.
    std::vector<const SalesPackagesDefine::ItemInfo*> checkOwnItems() const;

    // The caller must have checked the gems. `button` takes no tap until the reply has come.
    void buy(Weak<Control> button = {});
    void sendGetRewardItems() const;

private:
    record::SalesPackage _data;
    double _endTime = 0; // on the device's clock
    std::vector<Item> _items;
    int64_t _tempTime = 0;
    std::function<void(int id)> _endCallFunc;
    Signal<const Rest&> _rest;
};

class SalesPackagesManager {
public:
    using List = std::vector<std::shared_ptr<SalesPackages>>;

    SalesPackagesManager();

    // From now on the module also simulates the server's answers, from the packaged lists if there are any.
    static void debugCreate();

    bool isDebug() const { return _isDebug; }
    // Asks for a new list.
    void updatePackages();
    void receivePackages(const GC_SALES_PACKAGES& data);
    void removePackageById(int id);
    // The reply may be so late that the package has left the list.
    void awaitPurchase(std::shared_ptr<SalesPackages> package) { _awaited = std::move(package); }
    void reset();
    const List& getPackages() const { return _list; }
    // Null, and a line in the log, for an unknown id.
    std::shared_ptr<SalesPackages> getPackagesById(int id) const;

private:
    void update();
    void receiveInfo(const GC_SALES_PACKAGE_INFO& data);
    void receiveBuy(const GC_BUY_SALES_PACKAGE& data);
    void receiveGetReward(const GC_GET_REWARD& data);

    List _list;
    std::shared_ptr<SalesPackages> _awaited;
    bool _isDebug = false;
    bool _isAsked = false; // a lobby has requested the packages
    Connection _scheduler;
    Connections _listeners;
};

SalesPackagesManager& GetSalesPackagesInstance();

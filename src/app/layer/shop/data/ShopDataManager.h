// The shop's sections, made from the server's list and updated after purchases. Each shop screen makes them anew.
#pragma once

#include "app/layer/shop/data/ShopMassiveData.h"
#include "engine/Signal.h"

struct GC_BUY_ITEM;
struct GC_SHOPPING_ITEMS;
struct SalePackageRow;
namespace record {
struct ShopItemMsg;
}

class ShopDataManager {
public:
    using Section = std::shared_ptr<ShopMassiveData>;
    // The left column has at most one section, of packages.
    struct Columns {
        std::vector<ShopMassiveRow> leftData;
        std::vector<ShopMassiveRow> rightData;
    };

    static ShopDataManager& getInstance();
    ShopDataManager();

    // If `shopList` is null, there are no sections.
    static Columns formatData(const GC_SHOPPING_ITEMS* shopList);
    void initData(const Columns& data);

    const BindArray<Section>& leftData() const { return _leftData; }
    const BindArray<Section>& rightData() const { return _rightData; }

    void updateShopItemData(const GC_BUY_ITEM& reply);
    // Advances all countdowns. For screens that show them without a time bar.
    void updateShopDataCutDownTime(float dt);
    // Marks an item that the player has got outside the shop as owned.
    void own(int itemType, int id);

    // --- Packages.

    static bool CheckPackage(const ShopMassiveData& section);
    static std::vector<ShopItemRow> ParsePackage(int salesId);
    // The contents of the section's first package.
    static std::vector<ShopItemRow> ParsePackage(const ShopMassiveData& section);
    static ShopItemRow CreateItem(const SalePackageRow& row);
    static BindArray<ShopMassiveData::Item> CreatePackageItemData(const std::vector<ShopItemRow>& records);

private:
    // Updates what the player has bought and owns of it.
    void renew(const record::ShopItemMsg& offer);

    BindArray<Section> _leftData;
    BindArray<Section> _rightData;
    Connections _events;
};

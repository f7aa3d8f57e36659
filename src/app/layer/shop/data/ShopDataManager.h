// The sections that the shop shows, made from the server's list, and what purchases change in them. A shop screen
// makes them anew as it opens.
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

    // Without a list there are no sections.
    static Columns formatData(const GC_SHOPPING_ITEMS* shopList);
    void initData(const Columns& data);

    const BindArray<Section>& leftData() const { return _leftData; }
    const BindArray<Section>& rightData() const { return _rightData; }

    void updateShopItemData(const GC_BUY_ITEM& reply);
    // A step of all countdowns; whoever shows them without a time bar calls it.
    void updateShopDataCutDownTime(float dt);
    // Marks what the player has got elsewhere.
    void own(int itemType, int id);

    // --- Packages.

    static bool CheckPackage(const ShopMassiveData& section);
    static std::vector<ShopItemRow> ParsePackage(int salesId);
    // What the section's first package holds.
    static std::vector<ShopItemRow> ParsePackage(const ShopMassiveData& section);
    static ShopItemRow CreateItem(const SalePackageRow& row);
    static BindArray<ShopMassiveData::Item> CreatePackageItemData(const std::vector<ShopItemRow>& records);

private:
    // What the player has of it.
    void renew(const record::ShopItemMsg& offer);

    BindArray<Section> _leftData;
    BindArray<Section> _rightData;
    Connections _events;
};

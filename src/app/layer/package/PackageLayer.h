// The backpack page: what the player keeps there in three tabs, and what can be done with the selected item. It opens
// from the main menu.
#pragma once

#include "app/layer/package/PackageItem.h"
#include "game/ui/main/StackView.h"

class PackageTableViewBoard;
struct GC_BACKPACK;
struct GC_BACKPACK_UPDATE;
struct GC_BOX_DETAIL;

class PackageLayer : public StackView {
public:
    PackageLayer();

private:
    void receivePackageItems(const GC_BACKPACK& reply);
    void receivePackageUpdate(const GC_BACKPACK_UPDATE& change);
    void receiveBoxDetail(const GC_BOX_DETAIL& reply);
    static void cellClickCallback(const PackageItem::Entry& entry);
    void chooseTab(int index);

    std::shared_ptr<UIRadioBoxButtonGroup> _tabs;
    std::shared_ptr<PackageTableViewBoard> _board;
    bool _isFilled = false;
};

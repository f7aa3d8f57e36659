// A cell of the backpack's grid.
#pragma once

#include "app/layer/package/PackageDataManager.h"
#include "varogame/UIRadioBoxButton.h"

class Sprite;

class PackageItem : public UIRadioBoxButton {
public:
    using Entry = PackageDataManager::Entry;
    static constexpr Size CellSize{130, 130};
    static constexpr float IconScale = 0.6f;

    PackageItem();

    void registerOnClickPanelHandler(std::function<void(const Entry&)> handler) { _panelHandler = std::move(handler); }
    // Shows the item, and follows its changes from now on.
    void setData(const Entry& entry);
    void setSelect(bool isSelect);
    void setCount(int count);

private:
    Entry _data;
    std::function<void(const Entry&)> _panelHandler;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<Sprite> _selection;
    std::shared_ptr<UILanguageLabel> _count;
    Connections _links;
};

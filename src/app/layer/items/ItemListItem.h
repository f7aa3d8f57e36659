// A card of the catalog of battle items.
#pragma once

#include "app/layer/items/ItemDataManager.h"
#include "varogame/UIRadioBoxButton.h"

class Sprite;

class ItemListItem : public UIRadioBoxButton {
public:
    using Item = ItemDataManager::Item;
    static constexpr Size CardSize{134, 139};

    ItemListItem();

    void registerOnClickPanelHandler(std::function<void(const Item&)> handler) { _panelHandler = std::move(handler); }
    // Shows the item, and follows its changes from now on.
    void setData(const Item& item);
    void setSelect(bool isSelect);

private:
    Item _data;
    std::function<void(const Item&)> _panelHandler;
    std::shared_ptr<Sprite> _picture;
    std::shared_ptr<Sprite> _selection;
    std::shared_ptr<UILanguageLabel> _name;
    Connection _link;
};

// The backpack page's description of the selected item, with the buttons to use it, sell it or look into it. Positioned
// by its center.
#pragma once

#include "app/layer/BaseLayer.h"
#include "app/layer/package/PackageDataManager.h"

class Sprite;
class UIButton;
class UILanguageLabel;

class PackageDescription : public BaseLayer {
public:
    explicit PackageDescription(Size size);

    // Hides the content without an item.
    void updateUIByData(const PackageDataManager::Entry& entry);
    void updateUICountByData(int count);

private:
    void addTexts();
    void addPrice();
    void addButtons();
    void showPrice(const PackageItemData& item);
    void showButtons(const PackageItemData& item);
    void useSelector();
    void sellSelector();
    void detailsSelector();

    int _itemId = 0;
    std::shared_ptr<Node> _content;
    std::shared_ptr<UILanguageLabel> _hint; // while nothing is chosen
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<UILanguageLabel> _count;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<UILanguageLabel> _description;
    std::shared_ptr<Node> _priceLine;
    std::shared_ptr<UIButton> _use;
    std::shared_ptr<UIButton> _sell;
    std::shared_ptr<UIButton> _details;
    Connection _countLink;
};

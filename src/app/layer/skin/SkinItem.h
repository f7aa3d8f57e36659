// A hero in the list of the roster page.
#pragma once

#include <functional>

#include "app/layer/skin/data/SkinItemData.h"
#include "engine/Node.h"

class Sprite;
class UIButton;
class UILanguageLabel;

class SkinItem : public Node {
public:
    using Hero = std::shared_ptr<SkinItemData>;

    SkinItem();

    void registerOnClickPanelHandler(std::function<void(const Hero&)> handler) { _panelHandler = std::move(handler); }
    // Shows this hero, and follows its changes.
    void setData(const Hero& hero);

private:
    void updateOwned(bool owned);
    void onClickPanel();

    Hero _data;
    std::function<void(const Hero&)> _panelHandler;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<Sprite> _selection;
    std::shared_ptr<Sprite> _lock;
    std::shared_ptr<Sprite> _using;
    std::shared_ptr<class UIBMLabel> _name;
    Connections _links;
};

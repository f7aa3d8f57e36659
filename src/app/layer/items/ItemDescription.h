// The catalog's description of the selected battle item. On a phone a preview video plays above the texts, again and
// again while the page is visible. Positioned by its center.
#pragma once

#include "app/layer/BaseLayer.h"
#include "app/layer/items/ItemDataManager.h"

class Sprite;
class UILanguageLabel;

class ItemDescription : public BaseLayer {
public:
    static constexpr Size PanelSize{730, 560};

    // The video of `showId` plays until an item is selected.
    explicit ItemDescription(int showId);

    static std::string getVideoURL(int itemId);
    void updateDataSource(const ItemDataManager::Item& selection);

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;
    void update(float dt) override;

private:
    void updateUIByData();
    void openPlayer();
    void playAfter(float delay);
    void videoCompleted();

    ItemDataManager::Item _data;
    std::string _videoUrl;
    bool _hasPlayer = false;
    bool _isHidden = false;
    std::shared_ptr<Node> _stage;
    std::shared_ptr<Sprite> _picture;
    std::shared_ptr<UILanguageLabel> _name;
    std::shared_ptr<UILanguageLabel> _description;
};

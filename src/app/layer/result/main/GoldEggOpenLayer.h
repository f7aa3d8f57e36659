// The page that opens a golden egg from the bag: the egg cracks and bursts, and lights carry its contents to two
// pedestals. While the player has more eggs, the next one can be opened from here. The caller credits the rewards.
#pragma once

#include <array>
#include <vector>

#include "app/layer/result/main/MainResultBaseLayer.h"
#include "app/layer/result/main/TreasureItem.h"

class UIButton;

class GoldEggOpenLayer : public MainResultBaseLayer {
public:
    struct Data {
        int curGold = 0;
        int curBoxNum = 0; // eggs left
        std::vector<record::BoxItem> rewards;
    };

    static constexpr int GoldEgg = 30601;

    static std::shared_ptr<GoldEggOpenLayer> create(const Data& data) {
        return std::make_shared<GoldEggOpenLayer>(data);
    }

    explicit GoldEggOpenLayer(const Data& data);

protected:
    void onExit() override;

private:
    void _AddItems();
    void _AddEggsLeft();
    void _Start();
    void _Burst();
    void _SendLight(TreasureItem& item);
    void _ShowNames();
    void _OnOneMore();
    void _OnGoto(const TreasureItem::Info& info);

    const Data _data;
    std::vector<std::shared_ptr<TreasureItem>> _items;
    std::shared_ptr<Node> _numberLabel;
    std::shared_ptr<UIButton> _oneMoreButton;
};

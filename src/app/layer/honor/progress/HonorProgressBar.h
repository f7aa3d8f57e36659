// The bar under the trophy road's cards: how far the player's cups reach, and how far they once did. It is as long as
// the road, so that each card stands on its threshold. Placed by its left end.
#pragma once

#include "app/layer/honor/module/HonorItemList.h"
#include "engine/Node.h"

class NineSlice;

class HonorProgressBar : public Node {
public:
    // Between two cards, and from the bar's ends to the first and the last.
    static constexpr float Step = 370, Margin = 200;

    HonorProgressBar();

    float Width() const { return _width; }
    // The sign with the number of cups.
    const Node& Sign() const;
    // Draws the cups as the reward list has them.
    void SetExp();

private:
    // Where the bar ends for these cups.
    float _EndOf(int cups) const;
    float _PointOf(int index) const;
    void _Fill(NineSlice& bar, int cups, int most) const;
    void _PlaceTag(float end);

    const HonorItemList& _data;
    float _width;
    std::shared_ptr<NineSlice> _heightBar;
    std::shared_ptr<NineSlice> _bar;
    std::shared_ptr<Node> _tag;
    std::shared_ptr<NineSlice> _box;
};

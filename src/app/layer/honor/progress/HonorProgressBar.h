// The bar under the trophy road's cards: the player's cups, and their highest number ever. It is as long as the road,
// so that each card stands at its number of cups. Positioned by its left end.
#pragma once

#include "app/layer/honor/module/HonorItemList.h"
#include "engine/Node.h"

class NineSlice;

class HonorProgressBar : public Node {
public:
    // The distance between two cards, and from the bar's ends to the first and the last card.
    static constexpr float Step = 370, Margin = 200;

    HonorProgressBar();

    float Width() const { return _width; }
    // The sign with the number of cups.
    const Node& Sign() const;
    // Takes the cups from the reward list.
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

// How many cards of a chain are still to come, for the screen's lower right corner: first what is usual, on red, then
// the bonus, on yellow.
#pragma once

#include "engine/Node.h"

class BitmapLabel;
class Sprite;
namespace OpenBoxDefined {
struct ItemsData;
}

class BonusesRemaining : public Node {
public:
    BonusesRemaining();

    // The card on the screen is the list's `index`th, from 1.
    void Update(const OpenBoxDefined::ItemsData& data, int index);

private:
    std::shared_ptr<Sprite> _badge;
    std::shared_ptr<BitmapLabel> _number;
};

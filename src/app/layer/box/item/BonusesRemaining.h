// Counts the cards of a chain that are still to come, for the screen's lower right corner: first the usual rewards, on
// red, then the bonus, on yellow.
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

    // `index` is the position in the list of the card on the screen, from 1.
    void Update(const OpenBoxDefined::ItemsData& data, int index);

private:
    std::shared_ptr<Sprite> _badge;
    std::shared_ptr<BitmapLabel> _number;
};

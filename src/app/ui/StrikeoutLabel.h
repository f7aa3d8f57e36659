// A text centered on the node's origin and struck through, except for its first 38 points, where a price has its sign.
// Nothing that runs uses it: Prices.h has the former prices.
#pragma once

#include "engine/text/Label.h"

class StrikeoutLabel : public Node {
public:
    static std::shared_ptr<StrikeoutLabel> create(const Label::Params& params);

    explicit StrikeoutLabel(const Label::Params& params);

    Size getContentSize() const { return _label->size(); }

private:
    std::shared_ptr<Label> _label;
};

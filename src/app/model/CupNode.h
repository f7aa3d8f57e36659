// The first generation's trophy count: a tilted cup and a number, from the node's origin to the right.
#pragma once

#include "engine/Node.h"
#include "varogame/LocalText.h"

class BitmapLabel;

class CupNode : public Node {
public:
    struct Data {
        ReadyText text;
        Color color = Color::hex(0xffe435);
        float maxLineWidth = 0;
    };

    explicit CupNode(const Data& data);

    void setCupNum(const ReadyText& count);
    void setLabelColor(Color color);
    // Uses the number's size before scaling, so the result is wider than the picture. Layouts rely on that.
    Size getContentSize() const;

private:
    Size _iconSize;
    std::shared_ptr<BitmapLabel> _number;
};

namespace CupNodeManager {
std::shared_ptr<CupNode> getCupNodeByNum(const CupNode::Data& data);
}

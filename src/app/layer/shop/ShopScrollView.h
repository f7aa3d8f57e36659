// The shop's column of sections, one below the other.
#pragma once

#include <map>

#include "engine/ui/ScrollView.h"

class ShopScrollView : public ScrollView {
public:
    explicit ShopScrollView(Size viewSize);

    // Below the others. `tag` is for `scrollToTagPos`.
    void addContent(std::shared_ptr<Node> node, int tag = 0);
    void removeContent(Node& node);
    void clear();
    // Nothing moves without such a content.
    void scrollToTagPos(int tag, float duration = 0.4f);

private:
    struct Content {
        std::shared_ptr<Node> node;
        int tag = 0;
    };
    void updateSize();

    std::vector<Content> _contents;
};

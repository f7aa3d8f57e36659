// The shop's column of sections, one below the other.
#pragma once

#include "engine/ui/ScrollView.h"

class ShopScrollView : public ScrollView {
public:
    explicit ShopScrollView(Size viewSize) : ScrollView(viewSize) {}

    // Below the others. `tag` is for `scrollToTagPos`.
    void addContent(std::shared_ptr<Node> node, int tag = 0);
    // These two show the top again if anything has gone.
    void removeContent(const Node& node);
    void removeContentsIf(const std::function<bool(const Node&)>& isOver);
    void clear();
    // Nothing moves without such a content.
    void scrollToTagPos(int tag, float duration = 0.4f);
    // From the top.
    std::vector<int> tags() const;
    // Whose content the player looks at; 0 without any.
    int shownTag() const;

private:
    struct Content {
        std::shared_ptr<Node> node;
        int tag = 0;
    };
    void updateSize();
    float distanceOf(const Content& content) const;

    std::vector<Content> _contents;
};

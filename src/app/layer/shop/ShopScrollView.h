// The shop's column of sections, one below the other.
#pragma once

#include "engine/ui/ScrollView.h"

class ShopScrollView : public ScrollView {
public:
    explicit ShopScrollView(Size viewSize) : ScrollView(viewSize) {}

    // Below the others. `tag` is for `scrollToTagPos`.
    void addContent(std::shared_ptr<Node> node, int tag = 0);
    // What the player reads stays where it is, unless it goes itself: then the top shows again.
    void removeContent(const Node& node);
    void removeContentsIf(const std::function<bool(const Node&)>& isOver);
    void clear();
    // Nothing moves without such a content.
    void scrollToTagPos(int tag, float duration = 0.4f);
    // From the top.
    std::vector<int> tags() const;
    // Whose content the player looks at; 0 without any.
    int shownTag() const;
    // For contents that are made anew: the shown one, and how far the player has read in it.
    struct Place {
        int tag = 0;
        float depth = 0;
    };
    Place place() const;
    // Without such a content the top shows.
    void returnTo(Place place);

private:
    struct Content {
        std::shared_ptr<Node> node;
        int tag = 0;
    };
    void updateSize();
    float startOf(const Content& content) const;
    float distanceOf(const Content& content) const;

    std::vector<Content> _contents;
};

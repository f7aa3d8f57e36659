// The shop's column of sections, one below the other.
#pragma once

#include "engine/ui/ScrollView.h"

class ShopScrollView : public ScrollView {
public:
    explicit ShopScrollView(Size viewSize) : ScrollView(viewSize) {}

    // Below the others. `tag` is for `scrollToTagPos`.
    void addContent(std::shared_ptr<Node> node, int tag = 0);
    // The content that the player is reading stays in place. If it is removed itself, the view returns to the top.
    void removeContent(const Node& node);
    void removeContentsIf(const std::function<bool(const Node&)>& isOver);
    void clear();
    // Does nothing if no content has the tag.
    void scrollToTagPos(int tag, float duration = 0.4f);
    // From top to bottom.
    std::vector<int> tags() const;
    // The tag of the content that the player is looking at; 0 if there is none.
    int shownTag() const;
    // A reading position that outlives a rebuild of the contents: the visible content, and how far it is scrolled.
    struct Place {
        int tag = 0;
        float depth = 0;
    };
    Place place() const;
    // Returns to the top if no content has the tag.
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

// A vertical scroll view for one content node, with a bar at its right edge that shows while there is more to see.
#pragma once

#include "engine/ui/ScrollView.h"

class UIScrollView : public ScrollView {
public:
    // The background, if any, stays in the middle of the view.
    static std::shared_ptr<UIScrollView> create(Size size, std::shared_ptr<Node> background = {});

    explicit UIScrollView(Size size, std::shared_ptr<Node> background = {});

    // Replaces the former content and shows the new one from its top. The size of `content` decides how far it scrolls.
    void addContent(std::shared_ptr<Node> content);

protected:
    void scrolled() override;

private:
    std::shared_ptr<Node> _barBg;
    std::shared_ptr<Node> _bar;
};

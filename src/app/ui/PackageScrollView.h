// A scroll view that lays ready-made nodes out as a grid of equal cells: row by row when it scrolls vertically,
// else column by column.
// Nothing that runs uses it: see `ScrollView` and `BindTableView`.
#pragma once

#include "engine/ui/ScrollView.h"

struct PackageGrid {
    bool autoGap = true; // both gaps follow from the free space across
    float widthGap = 0;  // between the cells and at the edges
    float heightGap = 0;
    bool autoTable = true; // as many cells across as fit, and at least one
    int rowCount = 3;      // across a horizontal view
    int cellCount = 3;     // across a vertical view
    Size itemSize{50, 50};
};

class PackageScrollView : public ScrollView {
public:
    static std::shared_ptr<PackageScrollView> create(Size viewSize, Direction direction = Direction::Vertical);

    using ScrollView::ScrollView;

    // Replaces the content and shows its beginning; an empty list changes nothing. Each node's lower-left corner lies
    // on its cell's.
    void fill(const std::vector<std::shared_ptr<Node>>& nodes, PackageGrid params = {});
    void setToTop() { jumpToTop(); }
    void cleanData() { container().removeAllChildren(); }
};

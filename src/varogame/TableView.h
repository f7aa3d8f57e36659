// A scrolling list or grid of like cells, of which only those in view exist. Screens use `BindTableView`.
#pragma once

#include <map>

#include "engine/ui/ScrollView.h"

struct TableLayout {
    Size viewSize;
    Size cellSize;
    Direction direction = Direction::Vertical;
    int count = 1;       // cells side by side across the direction; more than 1 makes a grid
    float space = 0;     // between the cells of a list, or between the columns of a grid
    float lineSpace = 0; // between the rows of a grid
    // Margins. Across the direction, cells without a margin are centered.
    float top = 0;
    float left = 0;
    float right = 0;
    float bottom = 0;
};

// All three count from 0.
struct CellPlace {
    int index = 0;
    int row = 0;
    int col = 0;
};

class TableView : public ScrollView {
public:
    enum class StateTypes { TOP, MIDDLE, BOTTOM };

    explicit TableView(const TableLayout& layout);

    bool isEmpty() const { return cellCount() == 0; }
    // Fills the cells in view again, for elements that changed without a notice.
    void reloadData() { reloadFrom(0); }
    // Brings that cell (from 0) to the top or left, as far as the content allows.
    void scrollToIndex(int index, float duration = 0);
    // The handler hears when scrolling reaches an end of the content, and when it leaves that end.
    void registerScrollEventHandler(std::function<void(StateTypes)> handler) { _onScrollState = std::move(handler); }

protected:
    virtual int cellCount() const = 0;
    virtual std::shared_ptr<Node> createCell() = 0;
    virtual void refreshCell(Node& cell, CellPlace place) = 0;

    // The elements from this index on have changed.
    void reloadFrom(int index);
    Node* shownCell(int index) const;
    void scrolled() override;
    void animate(float dt) override;
    void forgetPlace() { _distanceBefore.reset(); }

private:
    CellPlace placeOf(int index) const;
    Vec2 pitch() const;
    Size contentSize() const;
    Vec2 centreOf(CellPlace place) const;
    std::pair<int, int> indexesInView() const;
    void resizeContent();
    void showCells(int firstStale);
    Node* takeCell(int index);
    void tellScrollState();

    TableLayout _layout;
    std::map<int, std::shared_ptr<Node>> _shown;
    std::vector<std::shared_ptr<Node>> _spare;
    std::optional<float> _distanceBefore; // this frame's changes, so that a list that is refilled stays in place
    bool _reloading = false;
    std::optional<int> _reloadAgain;
    StateTypes _scrollState = StateTypes::TOP;
    std::function<void(StateTypes)> _onScrollState;
};

// A table view that shows a `BindArray` and follows its notices. Placed by its lower-left corner.
//
//     _table = addChild(BindTableView<Mail, MailCell>::create({.viewSize = {600, 400}, .cellSize = {600, 90}}));
//     _table->init(mails, [] { return MailCell::create(); },
//                  [](MailCell& cell, const Mail& mail, CellPlace) { cell.show(mail); });
//
// A cell is centered in its place; a cell without a size gets the cell size. Cells are reused for other elements.
#pragma once

#include "varogame/BindArray.h"
#include "varogame/TableView.h"

template <class T, class Cell = Node>
class BindTableView : public TableView {
public:
    using Create = std::function<std::shared_ptr<Cell>()>;
    using Refresh = std::function<void(Cell& cell, const T& data, CellPlace place)>;

    static std::shared_ptr<BindTableView> create(const TableLayout& layout) {
        return std::make_shared<BindTableView>(layout);
    }

    using TableView::TableView;

    void init(Create makeCell, Refresh fillCell) {
        _create = std::move(makeCell);
        _refresh = std::move(fillCell);
        reloadData();
    }
    void init(const BindArray<T>& array, Create makeCell, Refresh fillCell) {
        init(std::move(makeCell), std::move(fillCell));
        setDataSource(array);
    }

    // Shows the list from its start or, if it is already shown, from where it was. The view may outlive the list.
    void setDataSource(const BindArray<T>& array) {
        const bool another = _items != array.share();
        _items = array.share();
        _link = array.bind([this](const ArrayChange<T>& change) { reloadFrom(change.getIndex() - 1); });
        reloadData();
        if (!another) return;
        jumpToTop();
        forgetPlace();
    }
    void clearDataSource() { setDataSource(BindArray<T>()); }

    // The cell of that element (from 0), or null while it is out of view.
    Cell* cellAt(int index) const { return static_cast<Cell*>(shownCell(index)); }

private:
    int cellCount() const override { return _items && _create ? static_cast<int>(_items->size()) : 0; }
    std::shared_ptr<Node> createCell() override { return _create(); }
    void refreshCell(Node& cell, CellPlace place) override {
        _refresh(static_cast<Cell&>(cell), (*_items)[place.index], place);
    }

    std::shared_ptr<const std::vector<T>> _items;
    Connection _link;
    Create _create;
    Refresh _refresh;
};

#include "varogame/TableView.h"

#include "engine/Find.h"

#include <climits>

namespace {
constexpr int NoneStale = INT_MAX;
constexpr float EndSlack = 1;
} // namespace

TableView::TableView(const TableLayout& layout) : ScrollView(layout.viewSize, layout.direction), _layout(layout) {
    _layout.count = std::max(_layout.count, 1);
    _layout.cellSize = {std::max(layout.cellSize.width, 1.f), std::max(layout.cellSize.height, 1.f)};
    if (_layout.count == 1) _layout.space = _layout.lineSpace = layout.space != 0 ? layout.space : layout.lineSpace;
}

CellPlace TableView::placeOf(int index) const {
    const int line = index / _layout.count;
    const int across = index % _layout.count;
    return direction() == Direction::Vertical ? CellPlace{index, line, across} : CellPlace{index, across, line};
}

Vec2 TableView::pitch() const {
    return {std::max(_layout.cellSize.width + _layout.space, 1.f),
            std::max(_layout.cellSize.height + _layout.lineSpace, 1.f)};
}

Size TableView::contentSize() const {
    const auto lines = static_cast<float>((cellCount() + _layout.count - 1) / _layout.count);
    if (direction() == Direction::Vertical) {
        return {width(), std::max(0.f, _layout.top + lines * pitch().y - _layout.lineSpace + _layout.bottom)};
    }
    return {std::max(0.f, _layout.left + lines * pitch().x - _layout.space + _layout.right), height()};
}

Vec2 TableView::centreOf(CellPlace place) const {
    const Size cell = _layout.cellSize;
    const auto others = static_cast<float>(_layout.count - 1);
    Vec2 inset{_layout.left, _layout.top};
    if (direction() == Direction::Vertical && inset.x == 0) {
        inset.x = (width() - _layout.right - cell.width - others * pitch().x) / 2;
    } else if (direction() == Direction::Horizontal && inset.y == 0) {
        inset.y = (height() - _layout.bottom - cell.height - others * pitch().y) / 2;
    }
    return {inset.x + cell.width / 2 + static_cast<float>(place.col) * pitch().x,
            container().height() - inset.y - cell.height / 2 - static_cast<float>(place.row) * pitch().y};
}

// The first index in view, and one past the last.
std::pair<int, int> TableView::indexesInView() const {
    const bool vertical = direction() == Direction::Vertical;
    const float start = distance() - (vertical ? _layout.top : _layout.left);
    const float step = vertical ? pitch().y : pitch().x;
    const auto indexOfLine = [&](float line) {
        return std::clamp(static_cast<int>(line) * _layout.count, 0, cellCount());
    };
    return {indexOfLine(std::floor(start / step)),
            indexOfLine(std::ceil((start + (vertical ? height() : width())) / step))};
}

void TableView::scrollToIndex(int index, float duration) {
    const auto line = static_cast<float>(index / _layout.count);
    scrollTo(line * (direction() == Direction::Vertical ? pitch().y : pitch().x), duration);
}

Node* TableView::shownCell(int index) const { return findIn(_shown, index); }

void TableView::reloadFrom(int index) {
    // A cell's handler may change the list again; that reload waits until the current cells are filled.
    _reloadAgain = std::min(std::max(index, 0), _reloadAgain.value_or(NoneStale));
    if (std::exchange(_reloading, true)) return;
    while (_reloadAgain) {
        const int firstStale = *std::exchange(_reloadAgain, std::nullopt);
        if (firstStale != NoneStale) resizeContent();
        showCells(firstStale);
    }
    _reloading = false;
}

void TableView::resizeContent() {
    if (!_distanceBefore) _distanceBefore = distance();
    const Size before = container().size();
    setContainerSize(contentSize());
    if (const float wanted = std::min(*_distanceBefore, maxDistance()); distance() < wanted) scrollTo(wanted);
    // If the content has grown, its end can be reached and reported once more.
    if (container().size() != before && _scrollState == StateTypes::BOTTOM) _scrollState = StateTypes::MIDDLE;
}

void TableView::showCells(int firstStale) {
    const auto [first, end] = indexesInView();
    // From the back, so that a refilled list gets its cells in the same order again.
    for (auto entry = _shown.end(); entry != _shown.begin();) {
        --entry;
        if (entry->first >= first && entry->first < end) continue;
        entry->second->setVisible(false);
        _spare.push_back(std::move(entry->second));
        entry = _shown.erase(entry);
    }
    for (int index = first; index < end && index < cellCount(); ++index) {
        Node* cell = shownCell(index);
        const bool stale = !cell || index >= firstStale;
        if (!cell) cell = takeCell(index);
        if (!cell || index >= cellCount()) continue;
        if (stale) refreshCell(*cell, placeOf(index));
        const Size drawn{cell->width() * cell->scaleX(), cell->height() * cell->scaleY()};
        cell->setPosition(centreOf(placeOf(index)) + drawn.at(cell->anchor() - Anchor::Center));
    }
}

Node* TableView::takeCell(int index) {
    std::shared_ptr<Node> cell;
    if (!_spare.empty()) {
        cell = std::move(_spare.back());
        _spare.pop_back();
        cell->setVisible(true);
    } else if ((cell = createCell())) {
        if (cell->size() == Size{}) cell->setSize(_layout.cellSize);
        container().addChild(cell);
    } else {
        return nullptr;
    }
    return (_shown[index] = std::move(cell)).get();
}

void TableView::scrolled() {
    if (_reloading) return;
    _distanceBefore.reset();
    reloadFrom(NoneStale);
    tellScrollState();
}

void TableView::tellScrollState() {
    const bool atEnd = distance() > EndSlack && distance() >= maxDistance() - EndSlack;
    const StateTypes state = atEnd ? StateTypes::BOTTOM : distance() <= EndSlack ? StateTypes::TOP : StateTypes::MIDDLE;
    if (std::exchange(_scrollState, state) == state) return;
    if (const auto handler = _onScrollState) handler(state);
}

void TableView::animate(float dt) {
    _distanceBefore.reset();
    ScrollView::animate(dt);
}

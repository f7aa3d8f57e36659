#include <numeric>

#include "tests/support/StageTest.h"
#include "varogame/BindTableView.h"
#include "varogame/UIButton.h"
#include "varogame/UIScrollView.h"

namespace {
class TableViewTest : public StageTest {
protected:
    using Table = BindTableView<int, UIButton>;

    // The numbers from 0 on, in cells of 100 x 100 that remove their number when tapped.
    std::shared_ptr<Table> open(int count, TableLayout layout = {}) {
        layout.viewSize = {400, 300};
        layout.cellSize = {100, 100};
        fill(count);
        _numbers.eventEnabled();
        auto table = show(Table::create(layout));
        const auto create = [this] {
            ++_made;
            auto cell = UIButton::create();
            cell->init9SpriteLabel("#pb_btn_01.png", {100, 100}, {});
            return cell;
        };
        table->init(_numbers, create, [this](UIButton& cell, int number, CellPlace place) {
            cell.setMyString(number);
            cell.setName(fmt::format("{}/{}", place.row, place.col));
            cell.registerControlEventHandler([this, number] { _numbers.remove(number); });
        });
        return table;
    }

    void fill(int count) {
        std::vector<int> numbers(count);
        std::iota(numbers.begin(), numbers.end(), 0);
        _numbers.assign(numbers);
    }

    // The rows of a list, from the top.
    std::string rows() const {
        std::string texts;
        for (const float y : {250.f, 150.f, 50.f}) {
            for (const Node* node : nodes()) {
                if (node->isVisibleAll() && !node->shownText().empty() && node->hit({200, y})) {
                    texts += node->shownText() + " ";
                }
            }
        }
        return texts;
    }

    BindArray<int> _numbers;
    int _made = 0;
};

TEST_F(TableViewTest, ALongListReusesAFewCells) {
    const auto table = open(10000);
    EXPECT_EQ(rows(), "0 1 2 ");
    table->scrollToIndex(5000, 0.5f);
    wait(1);
    EXPECT_EQ(rows(), "5000 5001 5002 ");
    EXPECT_LE(_made, 4);
}

TEST_F(TableViewTest, FollowsEveryKindOfChange) {
    open(2);
    _numbers.push(7);
    EXPECT_EQ(rows(), "0 1 7 ");
    _numbers.modify(9, 1);
    _numbers.sort(std::greater<>());
    EXPECT_EQ(rows(), "9 7 1 ");
    tap("7");
    EXPECT_EQ(rows(), "9 1 ");
    _numbers.clear();
    EXPECT_EQ(rows(), "");
}

TEST_F(TableViewTest, ARefilledListStaysInPlaceAndAnotherStartsAtTheTop) {
    const auto table = open(20);
    table->scrollToIndex(10);
    fill(20);
    EXPECT_EQ(rows(), "10 11 12 ");
    fill(5);
    EXPECT_EQ(rows(), "2 3 4 ");
    table->setDataSource(BindArray<int>({4, 5, 6, 7, 8}));
    EXPECT_EQ(rows(), "4 5 6 ");
}

TEST_F(TableViewTest, CellsStandInTheirGridWithItsGapsAndMargins) {
    const struct {
        TableLayout layout;
        const char* fourthsPlace;
        Vec2 fourthsCentre;
        float maxDistance;
    } cases[] = {
        {{.count = 3, .space = 10, .lineSpace = 20, .top = 5}, "1/0", {90, 125}, 45},
        {{.count = 2, .space = 10, .left = 20}, "1/1", {180, 150}, 100},
        {{.direction = Direction::Horizontal, .space = 10, .left = 5, .right = 15}, "0/3", {385, 150}, 380},
    };
    for (const auto& [layout, place, centre, maxDistance] : cases) {
        const auto table = open(7, layout);
        ASSERT_TRUE(table->cellAt(3));
        EXPECT_EQ(table->cellAt(3)->name(), place);
        EXPECT_TRUE(near(table->cellAt(3)->worldBox().center(), centre));
        EXPECT_EQ(table->maxDistance(), maxDistance);
    }
}

TEST_F(TableViewTest, TellsTheBottomOnceForEachPage) {
    const auto table = open(4);
    int pages = 0;
    table->registerScrollEventHandler([&](Table::StateTypes state) {
        if (state == Table::StateTypes::BOTTOM) ++pages;
    });
    drag({200, 20}, {200, 280});
    wait(2);
    EXPECT_EQ(pages, 1);

    _numbers.push(4);
    EXPECT_EQ(rows(), "1 2 3 ");
    table->jumpToBottom();
    EXPECT_EQ(pages, 2);
}

TEST_F(TableViewTest, AScrollBoxShowsTheTopOfItsLatestContent) {
    const auto box = show(UIScrollView::create({200, 300}));
    const auto first = Node::create({200, 900});
    const auto second = Node::create({200, 500});
    box->addContent(first);
    box->jumpToBottom();
    box->addContent(second);
    EXPECT_FALSE(first->parent());
    EXPECT_EQ(second->worldBox().top(), 300);
    EXPECT_EQ(box->maxDistance(), 200);
}
} // namespace

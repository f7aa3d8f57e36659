#include "engine/ui/Arrange.h"

#include "engine/ui/ScrollView.h"
#include "tests/support/StageTest.h"

namespace {
class ArrangeTest : public StageTest {
protected:
    // Anchors and scales differ on purpose: only the boxes count.
    std::shared_ptr<Node> narrow = boxOf({20, 40}, Anchor::TopRight);
    std::shared_ptr<Node> broad = boxOf({30, 5}, Anchor::BottomLeft, 2);

    static std::shared_ptr<Node> boxOf(Size size, Vec2 anchor, float scale = 1) {
        auto node = Node::create(size);
        node->setAnchor(anchor);
        node->setScale(scale);
        return node;
    }
};

TEST_F(ArrangeTest, GroupsAreAsLargeAsTheirContentAndLeaveOutNull) {
    EXPECT_EQ(row({narrow, nullptr, broad}, 10)->size(), (Size{90, 40}));
    EXPECT_EQ(narrow->boundingBox(), (Rect{0, 0, 20, 40}));
    EXPECT_EQ(broad->boundingBox(), (Rect{30, 15, 60, 10}));

    EXPECT_EQ(column({narrow, broad}, 10, Align::Right)->size(), (Size{60, 60}));
    EXPECT_EQ(narrow->boundingBox(), (Rect{40, 20, 20, 40}));
    EXPECT_EQ(broad->boundingBox(), (Rect{0, 0, 60, 10}));
    EXPECT_EQ(row({})->size(), Size{});
}

TEST_F(ArrangeTest, AGridFillsItsRowsFromTheTop) {
    const auto last = boxOf({60, 40}, {});
    EXPECT_EQ(grid({narrow, broad, last}, 2, 10)->size(), (Size{130, 90}));
    EXPECT_EQ(narrow->boundingBox(), (Rect{20, 50, 20, 40}));
    EXPECT_EQ(broad->boundingBox(), (Rect{70, 65, 60, 10}));
    EXPECT_EQ(last->boundingBox(), (Rect{0, 0, 60, 40}));
}

TEST_F(ArrangeTest, PinsLeadInwardsFromTheEdges) {
    const auto parent = show(Node::create({200, 100}));
    const auto boxAt = [&](Vec2 corner) {
        return parent->addChild(narrow, pinTo(*parent, corner, {5, 3}))->boundingBox();
    };
    EXPECT_EQ(boxAt(Anchor::TopRight), (Rect{175, 57, 20, 40}));
    EXPECT_EQ(boxAt(Anchor::BottomLeft), (Rect{5, 3, 20, 40}));
    EXPECT_EQ(boxAt(Anchor::Center), (Rect{95, 33, 20, 40}));
}

TEST_F(ArrangeTest, FitKeepsTheShape) {
    EXPECT_EQ(fit(narrow, {100, 100})->boundingBox().size(), (Size{50, 100}));
    EXPECT_EQ(fit(broad, {15, 100})->scale(), 0.5f);
    EXPECT_EQ(fit(boxOf({}, {}), {10, 10})->scale(), 1);
}

TEST_F(ArrangeTest, AScrollViewRevealsWhatItHolds) {
    Nodes cells;
    for (int i = 0; i < 10; ++i) cells.push_back(Node::create({50, 50}));
    for (const Direction direction : {Direction::Horizontal, Direction::Vertical}) {
        const auto view = show(ScrollView::create({100, 100}, direction));
        view->setContent(direction == Direction::Horizontal ? row(cells) : column(cells), 20);
        EXPECT_EQ(view->maxDistance(), 440);
        EXPECT_EQ(view->distance(), 0);
        view->reveal(*cells[4]);
        EXPECT_TRUE(near(cells[4]->worldBox().center(), {50, 50}));
        view->reveal(*cells[9]);
        EXPECT_EQ(view->distance(), 440);
    }
}
} // namespace

// What the pages of the events page have in common: a list with the event's poster, what it is about, and its rows.
#pragma once

#include <utility>

#include "app/layer/BaseLayer.h"
#include "app/layer/promotion/PromotionRow.h"

class ScrollView;

class PromotionPage : public BaseLayer {
public:
    static constexpr Size PageSize{1000, 490};

protected:
    struct Heading {
        std::string_view poster;
        LocalText name;
        LocalText info;
    };

    PromotionPage(Size size, const Heading& heading);

    // To be called while the rows are requested. If no answer comes, the page says so after a while.
    void showWaiting();
    // Shows a text instead of rows.
    void showNote(const LocalText& text);
    // Draws the row with that number anew, or adds it at the end.
    void setRow(int number, const PromotionRow& row);
    bool hasRow(int number) const { return rowOf(number) != nullptr; }
    void moveToEnd(int number);
    // Scrolls to it, unless it is in view.
    void revealRow(int number);
    void clearRows();

private:
    Node* rowOf(int number) const;
    void arrange();

    std::shared_ptr<ScrollView> _list;
    std::vector<std::shared_ptr<Node>> _heading;
    std::vector<std::pair<int, std::shared_ptr<Node>>> _rows;
    std::shared_ptr<Node> _note;
    ActionId _patience{};
};

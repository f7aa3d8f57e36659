// Six pages that show how the game is played.
#pragma once

#include <array>

#include "app/dialog/BaseDialog.h"

class ScrollView;
class Sprite;

namespace classic {

class GuideDialog : public BaseDialog {
public:
    explicit GuideDialog(DialogData data = {});

private:
    static constexpr int PageCount = 6;

    void addPages();
    std::shared_ptr<UIButton> addArrow(float side);
    void addDots();
    // A drag turns one page at most.
    void settle();
    void turnTo(int page);
    void showPage();

    int _index = 0; // from 0
    int _draggedFrom = 0;
    float _pageWidth = 0;
    std::shared_ptr<ScrollView> _pages;
    std::shared_ptr<UIButton> _left;
    std::shared_ptr<UIButton> _right;
    std::array<std::shared_ptr<Sprite>, PageCount> _dots;
    std::shared_ptr<Sprite> _marker;
};

} // namespace classic

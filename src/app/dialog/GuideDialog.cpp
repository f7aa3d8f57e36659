#include "app/dialog/GuideDialog.h"

#include "app/ui/Layout.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "varogame/UIButton.h"

namespace classic {

namespace {
constexpr Size HelpPicture{648, 432};
constexpr float ArrowDistance = 370;
constexpr float TurnTime = 0.25f;
constexpr int PagesZ = 10;
constexpr int MarkerZ = 40;
} // namespace

GuideDialog::GuideDialog(DialogData data) : BaseDialog(std::move(data)) {
    setBg({920, 564});
    setTitle("guide_help");
    setCloseBtn();
    addPages();
    _left = addArrow(-1);
    _right = addArrow(1);
    addDots();
    showPage();
}

void GuideDialog::addPages() {
    const Size page{getRealCorrdX(HelpPicture.width), getRealCorrdY(HelpPicture.height)};
    _pageWidth = page.width;
    const Vec2 corner = Vec2{_cx, 0.47f * _bgSize.height} - page.center();
    _pages =
        _bg->addChild(ScrollView::create(page, Direction::Horizontal), {.at = corner, .z = PagesZ, .name = "pages"});
    _pages->setContainerSize({PageCount * page.width, page.height});
    for (int i = 0; i < PageCount; ++i) {
        const auto picture = fit(Sprite::create(fmt::format("guide_{}.png", i + 1)), page);
        _pages->container().addChild(picture, Vec2{(static_cast<float>(i) + 0.5f) * page.width, page.height / 2 + 5});
    }
    _pages->jumpToTop();
    keep(_pages->onScrolled([this] {
        const int page = static_cast<int>(std::lround(_pages->distance() / _pageWidth));
        if (std::exchange(_index, page) != page) showPage();
    }));
    keep(_pages->onDrag([this](bool begins) {
        if (begins)
            _draggedFrom = _index;
        else
            settle();
    }));
}

std::shared_ptr<UIButton> GuideDialog::addArrow(float side) {
    const auto turn = [this, side] { turnTo(_index + static_cast<int>(side)); };
    const auto arrow =
        _bg->addChild(UIButton::create(turn),
                      {.at = Vec2{_cx + side * ArrowDistance, _cy}, .z = PagesZ, .name = side < 0 ? "left" : "right"});
    arrow->init9Sprite("#main_ui_sign_help.png", {32, 49});
    arrow->setRotation(side < 0 ? 0 : 180);
    return arrow;
}

void GuideDialog::addDots() {
    for (int i = 0; i < PageCount; ++i) {
        const Vec2 place{_cx - 100 + 40 * static_cast<float>(i), 30};
        _dots[i] = _bg->addChild(Sprite::create("#main_ui_page_n.png"), {.at = place, .scale = 0.7f});
    }
    _marker = _bg->addChild(Sprite::create("#main_ui_page_s.png"), {.scale = 0.8f, .z = MarkerZ, .name = "marker"});
}

void GuideDialog::settle() {
    constexpr float Enough = 0.15f; // of a page
    const float moved = _pages->distance() / _pageWidth - static_cast<float>(_draggedFrom);
    turnTo(_draggedFrom + (moved > Enough) - (moved < -Enough));
}

void GuideDialog::turnTo(int page) {
    _pages->scrollTo(static_cast<float>(std::clamp(page, 0, PageCount - 1)) * _pageWidth, TurnTime);
}

void GuideDialog::showPage() {
    _marker->setPosition(_dots[std::clamp(_index, 0, PageCount - 1)]->position());
    _left->setVisible(_index > 0);
    _right->setVisible(_index < PageCount - 1);
}

} // namespace classic

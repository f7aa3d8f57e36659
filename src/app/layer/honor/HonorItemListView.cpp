#include "app/layer/honor/HonorItemListView.h"

#include "app/layer/honor/progress/HonorProgressBar.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "varogame/UIButton.h"

namespace {
constexpr float CellSpace = 18, EndMargin = 124;
constexpr float BarLeft = EndMargin + HonorItemView::CellSize.width / 2 - HonorProgressBar::Margin;
constexpr float ScrollTime = 0.5f;
constexpr Size CenterButtonSize{121, 90};
} // namespace

HonorItemListView::HonorItemListView(std::function<void(const Item&)> onClaim) : _items(HonorItemListInstance()) {
    const Size view{Director::size().width, HonorItemView::CellSize.height};
    setSize(view);
    _tableView = addChild(BindTableView<Item, HonorItemView>::create({.viewSize = view,
                                                                      .cellSize = HonorItemView::CellSize,
                                                                      .direction = Direction::Horizontal,
                                                                      .space = CellSpace,
                                                                      .left = EndMargin,
                                                                      .right = EndMargin}));
    _bar = _tableView->container().addChild(std::make_shared<HonorProgressBar>(),
                                            {.at = Vec2{BarLeft, HonorItemView::BarY}, .z = -1});
    _tableView->init(
        _items.List(), [onClaim] { return std::make_shared<HonorItemView>(onClaim); },
        [](HonorItemView& card, const Item& item, CellPlace) { card.SetData(item); });

    _centerButton = addChild(UIButton::create([this] { OnClickMoveToCenter(); }), {.z = 1, .name = "center"});
    _centerButton->init9Sprite("#honor_btn_1.png", CenterButtonSize);
    _centerButton->addChild(fit(Sprite::create("#main_honor_trophy.png"), {66, 66}), _centerButton->size().center());
    keep(_items.center.watch([this](const Item& item) { SetCenter(item); }));
    scheduleUpdate([this](float) { _ShowCenterButton(); });
}

float HonorItemListView::_DistanceOf(const Item& item) const {
    const float middle =
        BarLeft + HonorProgressBar::Margin + static_cast<float>(item->Index() - 1) * HonorProgressBar::Step;
    return std::clamp(middle - width() / 2, 0.f, _tableView->maxDistance());
}

void HonorItemListView::SetCenter(const Item& item) {
    if (item) _center = _DistanceOf(item);
}

void HonorItemListView::MoveToItem(const Item& item) {
    if (!item) return logError("HonorItemList:MoveToItem(item); (item == nil)");
    _tableView->scrollTo(_DistanceOf(item), ScrollTime);
}

void HonorItemListView::OnClickMoveToCenter() {
    const bool isLeft = _centerButton->position().x < width() / 2;
    EventDataStatistics::event("clickJumpHonor", Json::object({{"direction", isLeft ? "left" : "right"}}));
    _tableView->scrollTo(_center, ScrollTime);
}

void HonorItemListView::Refresh() {
    _tableView->reloadData();
    _bar->SetExp();
}

// Places the button at the reward's side, and beside the sign if that is in the way.
void HonorItemListView::_ShowCenterButton() {
    constexpr float Near = 10;
    const float off = _tableView->distance() - _center;
    _centerButton->setVisible(std::abs(off) > Near);
    if (off > Near && !std::exchange(_isJumpHonorEnd, true)) EventDataStatistics::event("jumpHonorEnd");
    const Rect room = Director::safeArea();
    constexpr float Gap = 16;
    const float inset = CenterButtonSize.width / 2 + Gap;
    const bool isRight = off < 0;
    _centerButton->setPosition({isRight ? room.right() - inset : room.x + inset, 66});
    const Rect sign = _bar->Sign().worldBox();
    if (_centerButton->worldBox().intersects(sign))
        _centerButton->setX(isRight ? sign.x - inset : sign.right() + inset);
}

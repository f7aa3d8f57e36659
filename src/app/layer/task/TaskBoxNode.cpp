#include "app/layer/task/TaskBoxNode.h"

#include "Settings.h"
#include "app/layer/task/TaskDataManager.h"
#include "app/layer/task/TaskParts.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "varogame/Look.h"
#include "varogame/UIButton.h"

namespace {
constexpr Size BoxSize{92, 92};
constexpr float ShakeTime = 0.1f;
constexpr int PopupZ = 10;

struct BoxLook {
    int active;
    int level; // of the picture
    const char* name;
};
constexpr BoxLook BoxLooks[] = {
    {40, 1, "木质宝箱"},  {60, 2, "青翠宝箱"},  {90, 3, "魅蓝宝箱"},   {120, 4, "红耀宝箱"},
    {150, 5, "至尊宝箱"}, {500, 6, "钻石宝箱"}, {1000, 7, "王者宝箱"},
};

BoxLook lookOf(int active) {
    const auto known = std::ranges::find(BoxLooks, active, &BoxLook::active);
    BoxLook look = known == std::end(BoxLooks) ? BoxLook{active, 1, ""} : *known;
    if (IS_OVERSEAS()) look.name = "supply";
    return look;
}

Action shake() {
    std::vector<Action> moves;
    for (const Vec2 step : {Vec2{2, 2}, {-2, -2}, {-2, 2}, {2, -2}, {0, 0}})
        moves.push_back(Actions::moveBy(ShakeTime, step));
    return Actions::forever(Actions::sequence(std::move(moves)));
}
} // namespace

TaskBoxNode::TaskBoxNode(const record::ActiveBox* box) {
    setSize(BoxSize);
    setAnchor(Anchor::Center);
    if (!box) return;
    _box = *box;
    _picture = fmt::format("#ui_task_day_box_{}", lookOf(_box.active).level);
    _icon = addChild(Sprite::create(), BoxSize.center());
    _tip = addChild(Sprite::create("#ui_task_unreceived.png"), BoxSize.at(Anchor::TopRight) - Vec2{8, 10});
    const auto touch = addChild(UIButton::create([this] { claim(); }), BoxSize.center());
    touch->setSize(BoxSize);
    touch->setName(fmt::format("box{}", _box.id));
    touch->registerBeganEventHandler([this](const Touch&) { showPopup(); });
    touch->registerEndEventHandler([this](const Touch&) { hidePopup(); });
    touch->registerCancelledEventHandler([this](const Touch&) { hidePopup(); });
    const int state = std::exchange(_box.state, -1);
    setState(state);
}

void TaskBoxNode::setState(int state) {
    if (!_icon || std::exchange(_box.state, state) == state) return;
    _icon->stopAllActions();
    _icon->setPosition(BoxSize.center());
    _icon->setPicture(_picture + (state == OVER ? "_open.png" : ".png"));
    _tip->setVisible(state == OK && !IS_OVERSEAS());
    if (state == OK) _icon->runAction(shake());
}

void TaskBoxNode::showPopup() {
    if (_box.state == OK) return;
    Nodes lines;
    const LocalText name = lookOf(_box.active).name;
    if (!name.empty()) lines.push_back(label(name, Style::Body.in(Palette::Gold), 190));
    if (_box.state == OVER) lines.push_back(label("Received", Style::Body, 190));
    // Each item goes above the one before it.
    const size_t title = lines.size();
    for (const record::BoxItem& item : _box.items) {
        const int itemType = item.itemType ? item.itemType : item.id; // a currency may come without a type
        if (_box.state == NOT)
            lines.insert(lines.begin() + title, taskRewardLine(itemType, item.id, item.count, "x{}"));
    }
    const auto text = column(lines, 8);
    const Size size{std::max(170.f, text->width() + 40), text->height() + 36};
    _popup = addChild(NineSlice::create("#main_panel.png", size),
                      {.at = Vec2{BoxSize.width / 2, -6}, .anchor = Anchor::Top, .z = PopupZ, .name = "boxPopup"});
    _popup->addChild(text, pinTo(*_popup, Anchor::Center));
}

void TaskBoxNode::hidePopup() {
    if (_popup) _popup->removeFromParent();
    _popup.reset();
}

void TaskBoxNode::claim() {
    if (_box.state == OK) TaskDataManager::claimBox(_box.id);
}

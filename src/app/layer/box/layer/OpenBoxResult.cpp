#include "app/layer/box/layer/OpenBoxResult.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/box/item/OpenBoxItem.h"
#include "app/layer/guide/GuideManager.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float ResultFrame = 1.f / 60;
constexpr float CellPitch = 132 + 45;
constexpr float CellPause = 0.08f;
constexpr float SideMargin = 40;
constexpr float UsualRow = 105, BonusRow = -215;
constexpr float TitleAboveRow = 135;
constexpr TextStyle UsualTitle{48, {201, 255, 255}, 3, Colors::Black};
constexpr TextStyle BonusTitle{36, {255, 246, 170}, 2, Colors::Black};

void addTitle(Node& parent, const LocalText& text, const TextStyle& style, Vec2 at, float pause) {
    using namespace Actions;
    parent.addChild(label(text, style, 900), {.at = at, .scale = 0})
        ->runAction(sequence({delay(pause), scaleTo(8 * ResultFrame, 1.2f), scaleTo(6 * ResultFrame, 1)}));
}
} // namespace

OpenBoxResult::OpenBoxResult(const OpenBoxDefined::ItemsData& data, std::function<void()> onTap) {
    onBackKey(*this, onTap);
    addChild(ButtonFactory::touchFullScreenButton(std::move(onTap)));
    addChild(OpenBoxDefined::CreateEmitBg({21, 47, 154}));
    addTitle(*this, "您获得了", UsualTitle, {0, UsualRow + TitleAboveRow}, 0);
    _AddGroup(data.normal, UsualRow, 14 * ResultFrame);
    if (data.bonus.empty()) return;
    const float pause = static_cast<float>(data.normal.size()) * CellPause + 0.2f + 0.1f;
    addTitle(*this, "额外奖励", BonusTitle, {0, BonusRow + TitleAboveRow}, pause);
    _AddGroup(data.bonus, BonusRow, pause + 0.2f);
}

void OpenBoxResult::_AddGroup(const std::vector<OpenBoxDefined::RewardItem>& items, float y, float start) {
    using namespace Actions;
    std::vector<std::shared_ptr<Node>> cells;
    for (const OpenBoxDefined::RewardItem& item : items) {
        if (auto cell = createOpenBoxItem(item)) cells.push_back(std::move(cell));
    }
    const float width = static_cast<float>(cells.size()) * CellPitch;
    // Cells that don't fit on the screen are scaled down.
    const auto group = addChild(
        Node::create(), {.at = Vec2{0, y}, .scale = std::min(1.f, (Director::size().width - SideMargin) / width)});
    for (float x = (CellPitch - width) / 2; const auto& cell : cells) {
        group->addChild(cell, {.at = Vec2{x, 0}, .scale = 0});
        cell->runAction(sequence({delay(start), scaleTo(8 * ResultFrame, 1)}));
        x += CellPitch;
        start += CellPause;
    }
}

void OpenBoxResult::onExit() {
    if (GuideManager::NextGuideType() == GuideManager::Types::Shop) EventManager::dispatchEvent(CHECK_GUIDE{});
}

#include "app/layer/task/LevelTaskLayer.h"

#include "app/events/LobbyEvents.h"
#include "app/layer/task/DayTaskLayer.h"
#include "app/layer/task/LevelBoxNode.h"
#include "app/layer/task/LevelItemNode.h"
#include "app/layer/task/LevelState.h"
#include "app/manager/data/DataManager.h"
#include "app/utility/UserInfo.h"
#include "engine/NineSlice.h"
#include "engine/ui/ScrollView.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size MapSize{DayTaskLayer::PageSize.width, 400};
constexpr Size BottomSize{DayTaskLayer::PageSize.width, 228};
constexpr float MapPageWidth = 953;
constexpr size_t LevelsOfPage = 4;
constexpr Vec2 LevelPlaces[2][LevelsOfPage] = {{{200, 320}, {365, 205}, {585, 285}, {810, 205}},
                                               {{140, 300}, {365, 205}, {585, 285}, {810, 205}}};
constexpr float BoxGap = 14;

const std::vector<LevelPromotion>& levelEntries() { return DataManager::promotions().levelPromotionData; }
} // namespace

LevelTaskLayer::LevelTaskLayer() {
    setSize(DayTaskLayer::PageSize);
    _map = addChild(ScrollView::create(MapSize, Direction::Horizontal),
                    {.at = Vec2{0, height() - MapSize.height}, .name = "levelMap"});
    _bottom = addChild(NineSlice::create("#main_panel.png", BottomSize), pinTo(*this, Anchor::Bottom));
    const float headerY = BottomSize.height - 28;
    _bottom->addChild(label("grade_reward", Style::Body, LevelBoxNode::BoxSize.width),
                      {.at = Vec2{28, headerY}, .anchor = Anchor::Left});
    _bottom->addChild(label("hierarchical_task", Style::Body, 500),
                      {.at = Vec2{28 + LevelBoxNode::BoxSize.width + BoxGap, headerY}, .anchor = Anchor::Left});
    addClaimShortcut();
    updateLevelData();
    pushEventListener<UPDATE_LEVEL_DATA>([this] { updateLevelData(); });
}

void LevelTaskLayer::buildMap() {
    Nodes pages;
    const size_t levels = levelEntries().size();
    for (size_t page = 0; page * LevelsOfPage < levels; ++page) pages.push_back(createPage(page));
    if (pages.empty())
        pages.push_back(paragraph("NoTasks", Style::Body.in(Palette::Silver), {600, 200}, Align::Center));
    _map->setContent(row(pages));
    // The player's own level, or the last level if the player has passed them all.
    const auto own = std::find_if(levelEntries().rbegin(), levelEntries().rend(), [](const LevelPromotion& entry) {
        return entry.reward.unlock == 1 && entry.reward.level <= UserInfo::getLevel();
    });
    if (own == levelEntries().rend()) return;
    showLevel(*own);
    scrollToLevel(own->reward.level);
}

void LevelTaskLayer::scrollToLevel(int level) {
    const int page = (level - 1) / int{LevelsOfPage};
    _map->scrollTo(MapPageWidth * static_cast<float>(page));
}

std::shared_ptr<Node> LevelTaskLayer::createPage(size_t page) {
    const auto ground = Sprite::create(fmt::format("#ui_task_level_map_{}.png", page % 2));
    for (size_t place = 0; place < LevelsOfPage; ++place) {
        const size_t index = page * LevelsOfPage + place;
        if (index >= levelEntries().size()) break;
        const auto node = std::make_shared<LevelItemNode>(
            levelEntries()[index], [this](LevelItemNode& chosen) { selectLevel(chosen.level()); });
        _nodes[node->level()] = ground->addChild(node, LevelPlaces[page % 2][place]);
    }
    return ground;
}

void LevelTaskLayer::addClaimShortcut() {
    _shortcut = addChild(Sprite::create("#ui_task_level_go.png"), pinTo(*this, Anchor::TopRight, {14, 12}));
    const Vec2 middle = _shortcut->size().center();
    _shortcut->addChild(label("go_get_task", Style::Body, 96), {.at = middle + Vec2{22, 2}, .anchor = Anchor::Center});
    _shortcut->addChild(Sprite::create("#ui_task_level_tip.png"), Vec2{36, middle.y + 2});
    _shortcut->addChild(ButtonFactory::touchButton(_shortcut->size(),
                                                   [this] {
                                                       scrollToLevel(_claimLevel);
                                                       selectLevel(_claimLevel);
                                                   }),
                        {.at = middle, .name = "claimShortcut"});
}

// The map is drawn once there are levels to show.
void LevelTaskLayer::updateLevelData() {
    if (_nodes.empty()) buildMap();
    for (const LevelPromotion& entry : levelEntries()) {
        const auto node = _nodes.find(entry.reward.level);
        if (node != _nodes.end()) node->second->setState(LevelItemNode::stateOf(entry));
        if (entry.reward.level == _selected) showLevel(entry);
    }
    updateShortcut();
}

void LevelTaskLayer::updateShortcut() {
    const auto target = std::ranges::find_if(levelEntries(), LevelState::isClaimable);
    _claimLevel = target == levelEntries().end() ? 0 : target->reward.level;
    _shortcut->setVisible(_claimLevel > 0);
}

void LevelTaskLayer::selectLevel(int level) {
    for (const auto& [each, node] : _nodes) node->setTouchState(each == level);
    if (level >= 1 && level <= static_cast<int>(levelEntries().size())) showLevel(levelEntries()[level - 1]);
}

void LevelTaskLayer::showLevel(const LevelPromotion& entry) {
    if (_boxes) _boxes->removeFromParent();
    _selected = entry.reward.level;
    Nodes boxes{std::make_shared<LevelBoxNode>(entry.reward, true)};
    for (const record::Promotion& task : entry.promotion) boxes.push_back(std::make_shared<LevelBoxNode>(task, false));
    const auto line = row(boxes, BoxGap);
    const float room = BottomSize.width - 40;
    if (line->width() > room) scaleToFit(*line, {room, line->height()});
    _boxes = _bottom->addChild(line, {.at = Vec2{20, 96}, .anchor = Anchor::Left});
}

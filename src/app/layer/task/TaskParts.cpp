#include "app/layer/task/TaskParts.h"

#include <fmt/format.h>

#include "app/i18n/i18n.h"
#include "app/layer/weapon/view/WeaponMainView.h"
#include "app/scenes/MainScene.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/Enums.h"
#include "game/ui/ViewRoute.h"
#include "varogame/Globe.h"
#include "varogame/Look.h"

namespace {
constexpr Size RewardIcon{38, 38};

std::string rewardPicture(int itemType, int id) {
    switch (itemType) {
        case ItemType::GEM:
            return "#main_gem.png";
        case ItemType::GOLD:
            return "#main_gold.png";
        case ItemType::ORE:
            return "#prop_icon_32.png";
        case ItemType::ACTIVITY: // activity points, or an item with its own id
            return fmt::format("#prop_icon_{}.png", std::max(id, ItemType::ACTIVITY));
        case ItemType::EXP:
            return "#prop_icon_7.png";
        case ItemType::FUNGIBLE:
            return "#prop_icon_8.png";
        default:
            return {};
    }
}
} // namespace

ItemTextInfo taskTexts(int taskId) { return i18n::getTaskInfo(taskId, Globe::get<classic::MainScene>() != nullptr); }

std::shared_ptr<Node> createTaskRow(int taskId, Size size, float textRoom) {
    const auto row = NineSlice::create("#ui_task_row.png", size);
    const ItemTextInfo texts = taskTexts(taskId);
    row->addChild(Sprite::create(fmt::format("#ui_task_logo_{}.png", taskId)), Vec2{56, size.height / 2});
    row->addChild(column({label(ReadyText(texts.name), Style::Heading.in(Palette::Gold), textRoom),
                          label(ReadyText(texts.description), Style::Note, textRoom)},
                         4, Align::Left),
                  {.at = Vec2{112, size.height / 2}, .anchor = Anchor::Left});
    return row;
}

std::shared_ptr<Node> taskRewardLine(int itemType, int id, int count, std::string_view format) {
    const std::string picture = rewardPicture(itemType, id);
    return row({picture.empty() ? nullptr : fit(Sprite::create(picture), RewardIcon),
                label(ReadyText(fmt::format(fmt::runtime(format), count)), Style::Body, 110)},
               6);
}

void openWeapons() {
    if (Globe::get<classic::MainScene>()) {
        WeaponMainView::Create();
    } else {
        ViewRoute::current().GoTo("SkinLayer");
    }
}

#include "app/layer/main/InviteFriendsLayer.h"

#include "app/layer/main/InviteFriendsCell.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "engine/ColorRect.h"
#include "engine/NineSlice.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {
constexpr Size PanelSize{832, 562};
constexpr Size FieldSize{813, 480};
constexpr Size TableSize{720, 414};
} // namespace

InviteFriendsLayer::InviteFriendsLayer() {
    setSize({});
    addChild(ButtonFactory::shade(120, [this] { hide(); }));
    onBackKey(*this, [this] {
        if (!isVisibleAll()) return false;
        hide();
        return true;
    });
    addPanel();
    _table = addChild(BindTableView<FriendData, InviteFriendsCell>::create(
                          {.viewSize = TableSize, .cellSize = InviteFriendsCell::CellSize}),
                      Vec2{-360, -217});
    _table->init(
        _friends, [] { return std::make_shared<InviteFriendsCell>(); },
        [](InviteFriendsCell& cell, const FriendData& friendData, CellPlace) { cell.show(friendData); });
}

void InviteFriendsLayer::addPanel() {
    addChild(NineSlice::create("#dialog_bg.png", PanelSize));
    addChild(ButtonFactory::touchButton(PanelSize));
    addChild(ColorRect::create({23, 75, 182}, FieldSize), {.at = Vec2{0, -32}, .anchor = Anchor::Center});
    _noFriends = addChild(label("暂无好友", Style::Heading.in({200, 200, 200}), 600));
    addChild(NineSlice::create("#dialog_title_bg.png", {818, 75}), Vec2{0, 237});
    addChild(label("邀请好友", {30, Colors::White, 3}, 600), Vec2{0, 238});
    const auto close = addChild(ButtonFactory::pictureButton("#main_close.png", [this] { hide(); }),
                                {.at = Vec2{372, 238}, .name = "close"});
}

void InviteFriendsLayer::reloadTableView() {
    _friends.assign(DataManager::getOrderFriendsData());
    _noFriends->setVisible(_friends.isEmpty());
    _table->reloadData();
}

} // namespace classic

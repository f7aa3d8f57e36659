#include "app/layer/main/InviteFriendsLayer.h"

#include "app/layer/main/InviteFriendsCell.h"
#include "app/manager/data/DataManager.h"
#include "app/manager/data/FriendRecords.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"

namespace classic {
namespace {
constexpr Size PanelSize{832, 562};
constexpr Size TableSize{720, 414};
} // namespace

InviteFriendsLayer::InviteFriendsLayer() {
    setSize({});
    addChild(ButtonFactory::shade(0.47f, [this] { hide(); }));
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
    addChild(ButtonFactory::touchButton(PanelSize));
    const auto card = addChild(DialogFrame::create(PanelSize));
    DialogFrame::addBlueField(*card, {813, 442});
    DialogFrame::addBar(*card, "邀请好友", {818, 75}, 237, 3, 7);
    DialogFrame::addClose(*card, {372, 238}, [this] { hide(); });
    _noFriends = addChild(label("暂无好友", Style::Heading.in({200, 200, 200}), 300));
}

void InviteFriendsLayer::reloadTableView() {
    _friends.assign(DataManager::getOrderFriendsData());
    _noFriends->setVisible(_friends.isEmpty());
    _table->reloadData();
}

} // namespace classic

#include "app/layer/friends/SearchFriendsLayer.h"

#include "app/manager/NetworkManager.h"
#include "app/sdk/EventDataStatistics.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/ui/Arrange.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {

constexpr Size PanelSize{818, 206};
constexpr Size TitleSize{818, 70};
constexpr Size TableSize{709, 106};
constexpr Size RowSize{709, 96};
constexpr Size AddSize{165, 67};
constexpr Color Present{137, 209, 255};

struct Presence {
    const char* text;
    Color color;
};
// By the state of the player.
constexpr Presence Presences[] = {{"Offline", {122, 122, 122}}, {"InGame", Present}, {"Matching", Present}, {"", {}}};

void askForFriendship(UIButton& button, int64_t userId) {
    button.setMyString("申请已发送");
    button.setEnabled(false);
    button.setSpriteFrame("#main_btn_gray.png");
    NetworkManager::sendEachMessage(CG_ADD_FRIEND{userId});
    EventDataStatistics::event("searchAddFriend");
}

void showRow(Node& cell, const record::Friend& player) {
    cell.removeAllChildren();
    const float middle = RowSize.height / 2;
    cell.addChild(NineSlice::create("#friend_bg1.png", {RowSize.width, 92}), Vec2{RowSize.width / 2, middle});
    const auto head = cell.addChild(G_PhotoCache::CreateHead(player.photo, 78), Vec2{RowSize.width * 0.07f, middle});
    head->EnableGray(player.state == 0);
    cell.addChild(label(ReadyText(player.friendName), {24}, 280),
                  {.at = Vec2{RowSize.width * 0.14f, middle}, .anchor = Anchor::Left});
    const Presence& presence = Presences[std::clamp(player.state, 0, 3)];
    cell.addChild(label(presence.text, {24, presence.color}, 115),
                  {.at = Vec2{RowSize.width * 0.55f, middle}, .anchor = Anchor::Left});
    const auto ask = [userId = player.friendId](UIButton& button) { askForFriendship(button, userId); };
    cell.addChild(ButtonFactory::createNormalYellowLabelButton(AddSize, "添加", ask, 24),
                  {.at = Vec2{RowSize.width * 0.84f, middle}, .name = "addFriend"});
}

} // namespace

SearchFriendsLayer::SearchFriendsLayer() {
    setVisible(false);
    const Vec2 centre = Director::center();
    addChild(ButtonFactory::shade(0.47f), centre);
    addChild(NineSlice::create("#friend_bg3.png", PanelSize), centre);
    addChild(ButtonFactory::touchButton(PanelSize), centre);

    const auto title = addChild(NineSlice::create("#friend_bg2.png", TitleSize), centre + Vec2{0, 128});
    title->addChild(label("find_result_title", {30, Colors::White, 3, Colors::Black}, 600), TitleSize.center());
    title->addChild(ButtonFactory::pictureButton("#main_close.png", [this] { close(); }),
                    pinTo(*title, Anchor::Right, {8, 0}, "closeSearch"));

    noBody = addChild(paragraph("无法搜索到该玩家", Style::Heading, {300, 0}, Align::Center), centre);
    noBody->setVisible(false);
    inviteFriendsTableView =
        addChild(BindTableView<record::Friend>::create({.viewSize = TableSize, .cellSize = RowSize}),
                 centre - Vec2{TableSize.width / 2, TableSize.height / 2 - 10});
    inviteFriendsTableView->init(
        _data, [] { return Node::create(RowSize); },
        [](Node& cell, const record::Friend& player, CellPlace) { showRow(cell, player); });
    _loadSign = addChild(Sprite::create("#pb_load.png"), {.at = centre, .name = "loadSign"});
    _loadSign->runAction(Actions::forever(Actions::rotateBy(1, 360)));

    onBackKey(*this, [this] {
        if (!isVisible()) return false;
        close();
        return true;
    });
}

void SearchFriendsLayer::open() {
    emptyTableView();
    _loadSign->setVisible(true);
    setVisible(true);
}

void SearchFriendsLayer::reloadTableView(const std::vector<record::Friend>& rows) {
    _loadSign->setVisible(false);
    _data = BindArray<record::Friend>(rows);
    inviteFriendsTableView->setDataSource(_data);
    noBody->setVisible(rows.empty());
}

void SearchFriendsLayer::emptyTableView() {
    reloadTableView({});
    noBody->setVisible(false);
}
